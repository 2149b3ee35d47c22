using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class ActionPointExchangePopup
{
    const float BarWidth = 640;
    const float BarHeight = 44;
    const float ShineWidth = 150;
    const float GainedLabelRise = 90;
    const float BarSeconds = 0.3f;

    readonly Label popupText = Message("", ContentWidth);
    readonly Label progressLabel = Text("", Theme.FontSizes.Tab);
    readonly Row tickets = Row(Theme.Gap);
    readonly Bar progressBar = ProgressBar(BarWidth, 0);
    readonly Label gainedLabel = new()
    {
        Size = 90,
        Italic = true,
        Color = Theme.Gold,
        Outline = (Theme.Rgb(0x5a23c4), 12),
        Alpha = 0,
        IsTouchable = false,
    };
    readonly Shape shine = new(
        ShineWidth,
        BarHeight,
        new Gradient(90, (0, Theme.White(0)), (0.5f, Theme.White(0xf0)), (1, Theme.White(0))),
        Shape.Round
    )
    {
        Alpha = 0,
        IsTouchable = false,
    };
    readonly VL2ButtonDirection exchangeButton = Button("", ButtonStyles.Primary, BarWidth);
    readonly SceneHostDynamicSlot<APExchangeData, ActionPointExchangeSlot>.Grid grid;
    AnimationPlayer exchangeAnimation = null!;

    public ActionPointExchangePopup() => grid = new(CreateSlot, static slot => slot.Object.Destroy());

    protected override void Build()
    {
        progressBar.Height = BarHeight;
        progressBar.Track = new Shape(0, BarHeight, Theme.BadgeStyles.TrackColor, Shape.Round);
        progressBar.Fill = new Shape(0, BarHeight, Theme.ProgressGradient, Shape.Round);
        var window = PopupCard(
            "foot",
            Title("ADVENTURE_TRADE_TITLE".UiLocalize()),
            popupText,
            tickets,
            new Widget().Sized(BarWidth, BarHeight).With(progressBar, progressLabel, shine, gainedLabel),
            exchangeButton.OnClick(OnClickExchange)
        );
        window.Gap = TextGap;
        CloseButton(window).OnClick(Close);
        SetContent(window);

        // This needs an object of its own: the popup's animation player is used when the popup opens and closes.
        exchangeAnimation = gainedLabel.Object.Add<AnimationPlayer>();
        float distance = (BarWidth - ShineWidth) / 2;
        exchangeAnimation.Add(
            new Clip("Exchange", 1.3)
                .Move(shine, new(-distance, 0, 0), new(distance, 0, 0), Ease.InOutSine, (0, 0.5))
                .Fade(shine, 0, 1, during: (0, 0.1))
                .Fade(shine, 1, 0, during: (0.4, 0.5))
                .Move(gainedLabel, default, new(0, GainedLabelRise, 0), Ease.OutBack, (0.4, 0.8))
                .Fade(gainedLabel, 0, 1, during: (0.4, 0.5))
                .Fade(gainedLabel, 1, 0, during: (1.1, 1.3))
                .AtEnd(EndEvent, Object)
        );
    }

    void UpdateProgress()
    {
        int value = GetCurrentAPValue();
        float progress = Init.MaxAPValue > 0 ? (float)value / Init.MaxAPValue : 0;
        progressLabel.Text = $"{value} / {Init.MaxAPValue}";
        WidgetTweenProgressBar.Begin(progressBar.Object, BarSeconds, progress);
        exchangeButton.Text = "ADVENTURE_STAFF_EXCHANGE_BUTTON".UiLocalize(RemainCount, Init.MaxExchangeCount);
        exchangeButton.SetEnabled(RemainCount >= 1 && !CanSelectMore());
    }

    /// <summary>
    /// Animates the gained action points. Input is locked meanwhile, because the tickets are updated at the end.
    /// </summary>
    IEnumerator<object?> PlayExchange()
    {
        using var locked = InputLock.Acquire(this);
        gainedLabel.Text = $"+{Init.TargetAPValue}";
        yield return exchangeAnimation.Play();
    }

    ActionPointExchangeSlot CreateSlot(APExchangeData data)
    {
        var slot = new ActionPointExchangeSlot(OnClickAddStaffTicket);
        tickets.With(slot);
        slot.SetData(data);
        return slot;
    }
}

/// <summary>A kind of ticket, with buttons for the player to choose how many of them to exchange.</summary>
public sealed class ActionPointExchangeSlot : SceneHostDynamicSlot<APExchangeData, ActionPointExchangeSlot>
{
    const float Width = 250;
    const float IconSize = 104;
    const float StepSize = 60;

    readonly Image ticketIcon = new() { Width = IconSize, Height = IconSize };
    readonly IconLabel ticketCount = CountBadge("");
    readonly Label staffType = SmallText("");
    readonly Label selected = Text("", 40);
    readonly VL2ButtonDirection minus;
    readonly VL2ButtonDirection plus;

    public ActionPointExchangeSlot(Action<APExchangeData, bool> ticketSelectChangeEvent)
    {
        minus = new VL2ButtonDirection("", ButtonStyles.Plain, StepSize, StepSize, "minus", 28)
            .WithSound(eSoundList.SFX_Com_Btn)
            .OnClick(() => ticketSelectChangeEvent(GetData(), false));
        plus = new VL2ButtonDirection("", ButtonStyles.Plain, StepSize, StepSize, "plus", 28)
            .WithSound(eSoundList.SFX_Com_Btn)
            .OnClick(() => ticketSelectChangeEvent(GetData(), true));
        var number = new Widget().Sized(70, StepSize).With(selected);
        staffType.MaxWidth = Width - 20;
        var column = Column(
                12,
                new Widget().Sized(IconSize, IconSize).With(ticketIcon).WithBadge(ticketCount),
                staffType,
                Row(8, minus, number, plus)
            )
            .Padded(14, 18)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius));
        column.Width = Width;
        Object.Add<Stack>().With(column);
    }

    public override void OnSetData(APExchangeData data)
    {
        var row = data.CurrentGachaData.GachaUI;
        string atlas = row.TicketAtlasName == "" ? "Atlas_Staffticket" : row.TicketAtlasName;
        string sprite = row.AssetSpriteName == "" ? row.TicketSpriteName : row.AssetSpriteName.ToLowerInvariant();
        ticketIcon.ApplySprite($"Atlases/{atlas}", sprite);
        ticketCount.Text = $"{data.Count:N0}";
        staffType.Text = row.Name.UiLocalize();
        selected.Text = $"{data.SelectedCount:N0}";
        plus.SetEnabled(data.SelectedCount < data.Count && data.CanSelectMoreFunc());
        minus.SetEnabled(data.SelectedCount > 0);
    }
}
