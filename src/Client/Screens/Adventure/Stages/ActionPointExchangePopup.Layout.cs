using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class ActionPointExchangePopup
{
    const float BarWidth = 640;
    const float BarHeight = 44;
    const float LightWidth = 150;
    const float SpringUp = 90;
    const double BarSeconds = 0.3;

    readonly Label popupText = Message("", InnerWidth);
    readonly Label progressLabel = Text("", Theme.Text.Tab);
    readonly Row tickets = Row(Theme.Gap);
    readonly Bar progressBar = Progress(BarWidth, 0);
    readonly Label gained = new()
    {
        Size = 90,
        Italic = true,
        Color = Theme.Gold,
        Outline = (Theme.Rgb(0x5a23c4), 12),
        Alpha = 0,
        Touchable = false,
    };
    readonly Shape light = new(
        LightWidth,
        BarHeight,
        new Gradient(90, (0, Theme.White(0)), (0.5f, Theme.White(0xf0)), (1, Theme.White(0))),
        Shape.Round
    )
    {
        Alpha = 0,
        Touchable = false,
    };
    readonly VL2ButtonDirection exchangeButton = Button("", Look.Go, BarWidth);
    readonly SceneHostDynamicSlot<APExchangeData, ActionPointExchangeSlot>.Grid grid;
    ClipPlayer progressEffect = null!;

    public ActionPointExchangePopup() => grid = new(CreateSlot, static slot => slot.Object.Destroy());

    protected override void Build()
    {
        progressBar.Height = BarHeight;
        progressBar.Track = new Shape(0, BarHeight, Theme.Marks.Track, Shape.Round);
        progressBar.Fill = new Shape(0, BarHeight, Theme.Progress, Shape.Round);
        var window = PopupCard(
            "foot",
            Title("ADVENTURE_TRADE_TITLE".UiLocalize()),
            popupText,
            tickets,
            new Widget().Sized(BarWidth, BarHeight).With(progressBar, progressLabel, light, gained),
            exchangeButton.Then(OnClickExchange)
        );
        window.Gap = TextDown;
        CloseButton(window).Then(Close);
        Dress(window);

        // On an object of its own: the popup's player shows how it comes and goes.
        progressEffect = gained.Object.Add<ClipPlayer>();
        float way = (BarWidth - LightWidth) / 2;
        progressEffect.Add(
            new Clip("Exchange", 1.3)
                .Move(light, new(-way, 0, 0), new(way, 0, 0), Ease.InOutSine, (0, 0.5))
                .Fade(light, 0, 1, during: (0, 0.1))
                .Fade(light, 1, 0, during: (0.4, 0.5))
                .Move(gained, default, new(0, SpringUp, 0), Ease.OutBack, (0.4, 0.8))
                .Fade(gained, 0, 1, during: (0.4, 0.5))
                .Fade(gained, 1, 0, during: (1.1, 1.3))
                .AtEnd(EndEvent, Object)
        );
    }

    void UpdateProgress()
    {
        int value = GetCurrentAPValue();
        progressLabel.Text = $"{value} / {Init.MaxAPValue}";
        WidgetTweenProgressBar.Begin(
            progressBar.Object,
            (float)BarSeconds,
            Init.MaxAPValue > 0 ? (float)value / Init.MaxAPValue : 0
        );
        exchangeButton.Text = "ADVENTURE_STAFF_EXCHANGE_BUTTON".UiLocalize(RemainCount, Init.MaxExchangeCount);
        exchangeButton.SetEnabled(RemainCount >= 1 && !CanSelectMore());
    }

    /// <summary>Nothing can be chosen until the tickets are counted anew.</summary>
    IEnumerator<object?> PlayExchange()
    {
        using var locked = InputLock.Take(this);
        gained.Text = $"+{Init.TargetAPValue}";
        yield return progressEffect.Play();
    }

    ActionPointExchangeSlot CreateSlot(APExchangeData data)
    {
        var slot = new ActionPointExchangeSlot(OnClickAddStaffTicket);
        tickets.With(slot);
        slot.SetData(data);
        return slot;
    }
}

/// <summary>A kind of ticket: how many the player has, and how many of them she gives.</summary>
public sealed class ActionPointExchangeSlot : SceneHostDynamicSlot<APExchangeData, ActionPointExchangeSlot>
{
    const float Width = 250;
    const float IconSize = 104;
    const float StepSize = 60;

    readonly Image ticketIcon = new() { Width = IconSize, Height = IconSize };
    readonly Mark ticketCount = Count("");
    readonly Label staffType = Small("");
    readonly Label selected = Text("", 40);
    readonly VL2ButtonDirection minus;
    readonly VL2ButtonDirection plus;

    public ActionPointExchangeSlot(Action<APExchangeData, bool> ticketSelectChangeEvent)
    {
        minus = new VL2ButtonDirection("", Look.Plain, StepSize, StepSize, "minus", 28)
            .Sounding(eSoundList.SFX_Com_Btn)
            .Then(() => ticketSelectChangeEvent(GetData(), false));
        plus = new VL2ButtonDirection("", Look.Plain, StepSize, StepSize, "plus", 28)
            .Sounding(eSoundList.SFX_Com_Btn)
            .Then(() => ticketSelectChangeEvent(GetData(), true));
        var number = new Widget().Sized(70, StepSize).With(selected);
        staffType.MaxWidth = Width - 20;
        var column = Column(
                12,
                new Widget().Sized(IconSize, IconSize).With(ticketIcon).Badged(ticketCount),
                staffType,
                Row(8, minus, number, plus)
            )
            .Padded(14, 18)
            .On(new(0, 0, Theme.Box, Theme.Cards.BoxRadius));
        column.Width = Width;
        Object.Add<Stack>().With(column);
    }

    public override void OnSetData(APExchangeData data)
    {
        var look = data.CurrentGachaData.GachaUI;
        ticketIcon.ApplySprite(
            $"Atlases/{(look.TicketAtlasName == "" ? "Atlas_Staffticket" : look.TicketAtlasName)}",
            look.AssetSpriteName != "" ? look.AssetSpriteName.ToLowerInvariant() : look.TicketSpriteName
        );
        ticketCount.Text = $"{data.Count:N0}";
        staffType.Text = look.Name.UiLocalize();
        selected.Text = $"{data.SelectedCount:N0}";
        plus.SetEnabled(data.SelectedCount < data.Count && data.CanSelectMoreFunc());
        minus.SetEnabled(data.SelectedCount > 0);
    }
}
