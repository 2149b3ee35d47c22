using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A casting on a white card: who can come, how often the player can pay for it, and the buttons for one and for ten.
/// </summary>
public sealed class CastingSlot : SceneHostDynamicSlot<GachaData, CastingSlot>
{
    public const float CardWidth = 444;

    const float UsualHeight = 706;
    const float TradeHeight = 80;
    const float HeadHeight = 216;
    const float Picture = 132;
    const float ButtonWidth = CardWidth - 2 * Theme.Cards.Padding;
    const float ButtonGap = 16;

    readonly Shape head = new(CardWidth, HeadHeight, Theme.Cool, Theme.Cards.Radius) { Rounded = Corners.Top };
    readonly Image picture = new() { Width = Picture, Height = Picture };
    readonly Icon element = new("", Picture);
    readonly Label name = Title("");
    readonly Label countLabel = Small("");
    readonly GradeRange grades = new();
    readonly Mark better = Chip("up", "CASTING_BETTER".UiLocalize(), Theme.Good);
    readonly CastingButton oneCastingButton = new(1, ButtonWidth);
    readonly CastingButton tenCastingButton = new(10, ButtonWidth);
    readonly StaffTicketExchangeButton? exchangeButton;
    GachaProbUpEvent? gachaProbUpEventInfo;

    /// <param name="tellChances">Shows how likely each grade is.</param>
    /// <param name="exchange">
    /// Trades what this casting takes for something better, where the tables have such a trade.
    /// </param>
    public CastingSlot(
        Action<GachaData, int> performGacha,
        Action<GachaData> tellChances,
        Action<GachaData>? exchange = null
    )
    {
        var chances = QuietButton("chart")
            .Then(() => tellChances(GetData()))
            .Inside(right: Theme.Cards.Padding / 2, top: Theme.Cards.Padding / 2);
        oneCastingButton.Then(() => performGacha(GetData(), 1));
        tenCastingButton.Then(() => performGacha(GetData(), 10));
        if (exchange != null)
            exchangeButton = new StaffTicketExchangeButton(ButtonWidth, () => exchange(GetData()));
        name.MaxWidth = ButtonWidth;
        float height = exchange == null ? UsualHeight : UsualHeight + TradeHeight;

        var buttons = Column(ButtonGap);
        if (exchangeButton != null)
            buttons.With(exchangeButton);
        buttons.With(oneCastingButton, tenCastingButton);
        Object
            .Add<Widget>()
            .Sized(CardWidth, height)
            .With(
                new Shape(CardWidth, height, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] },
                head.Lit()
                    .With(picture, element, better.Inside(left: Theme.Cards.Padding, top: Theme.Cards.Padding), chances)
                    .At(0, (height - HeadHeight) / 2),
                Column(Theme.ListGap, name, grades, countLabel).Inside(left: 0, right: 0, top: HeadHeight + Theme.Gap),
                buttons.Inside(left: Theme.Cards.Padding, bottom: Theme.Cards.Padding + 8)
            );
    }

    public override void OnSetData(GachaData data)
    {
        var (entry, casting) = (data.GachaUI, data.GachaBase);
        bool isForElement = casting.GachaElementType != ElementType.EL_NONE;
        head.Fill = isForElement ? casting.GachaElementType.Color() : entry.GachaGradeType.Color();
        picture.Object.Active = !isForElement;
        element.Object.Active = isForElement;
        element.Name = casting.GachaElementType.Icon();
        if (!isForElement)
            picture.ApplySprite(
                $"Atlases/{entry.TicketAtlasName}",
                entry.AssetSpriteName != "" ? entry.AssetSpriteName.ToLowerInvariant() : entry.TicketSpriteName
            );
        name.Text = entry.Name.UiLocalize();
        grades.Show(entry);
        countLabel.Text = "CASTING_AFFORDABLE".UiLocalize($"{VLUGachaManager.CountPayable(data):N0}");
        oneCastingButton.UpdateUI(data);
        tenCastingButton.UpdateUI(data);
        exchangeButton?.UpdateUI(ScreenMappers.ItemMapper?.GetItemExchange(casting.Cost[0].Id));
        gachaProbUpEventInfo = VL2Util.User.GachaManager.GetGachaProbUpEvent(casting.Id);
        ShowWhetherBetter();
    }

    protected override void Frame() => ShowWhetherBetter();

    void ShowWhetherBetter() => better.Object.Active = gachaProbUpEventInfo is { IsOpen: true };
}
