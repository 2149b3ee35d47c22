using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Card for a casting. It shows the possible grades and how many castings the player can pay for, and has buttons for
/// one and for ten castings. If only stars of one element can appear, it shows the best of them.
/// </summary>
public sealed class CastingSlot : SceneHostDynamicSlot<GachaData, CastingSlot>
{
    public const float CardWidth = 444;

    const float Height = Theme.ContentBottom - Theme.ContentTop;
    const float HeaderHeight = 464;
    const float HeaderHeightWithExchange = 330;
    const float ImageSize = 260;
    const float ImageSizeWithExchange = 200;
    const float FigureWidth = 400;
    const float FigureHeight = 430; // From head to hips.
    const float ElementIconSize = 52;
    const float ButtonWidth = CardWidth - 2 * Theme.Cards.Padding;
    const float ButtonGap = 16;

    readonly Shape header;
    readonly Image image = new();
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        SourceRect = SKRect.Create(1, FigureHeight / (FigureWidth * StarPortrait.HeightToWidth)),
        Pivot = Pivot.Bottom,
    };
    readonly Icon elementIcon = new("", ElementIconSize);
    readonly Label name = Title("");
    readonly Label countLabel = SmallText("");
    readonly GradeRange grades = new();
    readonly IconLabel betterChancesChip = Chip("up", "CASTING_BETTER".UiLocalize(), Theme.SuccessColor);
    readonly CastingButton oneCastingButton = new(1, ButtonWidth);
    readonly CastingButton tenCastingButton = new(10, ButtonWidth);
    readonly StaffTicketExchangeButton? exchangeButton;
    GachaProbUpEvent? gachaProbUpEventInfo;

    /// <param name="performGacha">Called with the casting and how many times to do it.</param>
    /// <param name="showProbabilities">Called to show how likely each grade is.</param>
    /// <param name="exchange">
    /// Called to exchange the tickets of this casting for better ones. If null, the card has no button for it.
    /// </param>
    public CastingSlot(
        Action<GachaData, int> performGacha,
        Action<GachaData> showProbabilities,
        Action<GachaData>? exchange = null
    )
    {
        var probabilityButton = SubtleButton("chart")
            .OnClick(() => showProbabilities(GetData()))
            .AnchoredInParent(right: Theme.Cards.Padding / 2, top: Theme.Cards.Padding / 2);
        oneCastingButton.OnClick(() => performGacha(GetData(), 1));
        tenCastingButton.OnClick(() => performGacha(GetData(), 10));
        if (exchange != null)
            exchangeButton = new StaffTicketExchangeButton(ButtonWidth, () => exchange(GetData()));
        name.MaxWidth = ButtonWidth - ElementIconSize - Theme.ListGap;
        bool hasExchange = exchange != null;
        float headerHeight = hasExchange ? HeaderHeightWithExchange : HeaderHeight;
        header = new(CardWidth, headerHeight, Theme.SecondaryGradient, Theme.Cards.Radius)
        {
            RoundedCorners = Corners.Top,
        };
        image.Width = image.Height = hasExchange ? ImageSizeWithExchange : ImageSize;

        var buttons = Column(ButtonGap);
        if (exchangeButton != null)
            buttons.With(exchangeButton);
        buttons.With(oneCastingButton, tenCastingButton);
        Object
            .Add<Widget>()
            .Sized(CardWidth, Height)
            .With(
                new Shape(CardWidth, Height, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] },
                header
                    .WithGlow()
                    .With(
                        image,
                        figure.At(0, -headerHeight / 2),
                        betterChancesChip.AnchoredInParent(left: Theme.Cards.Padding, top: Theme.Cards.Padding),
                        probabilityButton
                    )
                    .At(0, (Height - headerHeight) / 2),
                Column(Theme.ListGap, Row(Theme.ListGap, elementIcon, name), grades, countLabel)
                    .AnchoredInParent(left: 0, right: 0, top: headerHeight + Theme.Gap),
                buttons.AnchoredInParent(left: Theme.Cards.Padding, bottom: Theme.Cards.Padding + 8)
            );
    }

    public override void OnSetData(GachaData data)
    {
        var entry = data.GachaUI;
        var casting = data.GachaBase;
        bool isForElement = casting.GachaElementType != ElementType.EL_NONE;
        header.Fill = isForElement ? casting.GachaElementType.GetColor() : entry.GachaGradeType.GetColor();
        image.Object.Active = !isForElement;
        figure.Object.Active = elementIcon.Object.Active = isForElement;
        elementIcon.Name = casting.GachaElementType.GetIcon();
        elementIcon.Color = casting.GachaElementType.GetColor();
        if (isForElement)
            ShowBestStar(casting.GachaElementType, entry.HighGrade);
        else
        {
            string spriteName =
                entry.AssetSpriteName != "" ? entry.AssetSpriteName.ToLowerInvariant() : entry.TicketSpriteName;
            image.ApplySprite($"Atlases/{entry.TicketAtlasName}", spriteName);
        }
        name.Text = entry.Name.UiLocalize();
        grades.Show(entry);
        countLabel.Text = "CASTING_AFFORDABLE".UiLocalize($"{VLUGachaManager.CountAffordableDraws(data):N0}");
        oneCastingButton.UpdateUI(data);
        tenCastingButton.UpdateUI(data);
        exchangeButton?.UpdateUI(ScreenMappers.ItemMapper?.GetItemExchange(casting.Cost[0].Id));
        gachaProbUpEventInfo = VL2Util.User.GachaManager.GetGachaProbUpEvent(casting.Id);
        UpdateBetterChances();
    }

    protected override void Frame() => UpdateBetterChances();

    void ShowBestStar(ElementType element, int highestGrade)
    {
        var stars = VL2Util.Tables.CharacterManager.GetReadOnlyUseCharacterBaseList();
        var best = stars
            .Where(star => star.Element == element && star.DefaultGrade <= highestGrade)
            .MaxBy(static star => star.DefaultGrade);
        if (best != null)
            VL2Util.SetCharacterFullImage(figure, best.SpriteName, costume: null);
    }

    void UpdateBetterChances() => betterChancesChip.Object.Active = gachaProbUpEventInfo is { IsOpen: true };
}
