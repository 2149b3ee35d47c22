using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>What a tour brings, what it costs, and the way on.</summary>
public sealed class AwakeTourSceneView : Shape
{
    const float PanelWidth = 494;
    const float PanelHeight = 714;
    const float Side = 32;
    const float Inner = PanelWidth - 2 * Side;
    const float BoxWidth = (Inner - 2 * 14) / 3;
    const float BoxHeight = 108;
    const float FactWidth = (Inner - 12) / 2;
    const float FactHeight = 76;
    const float PercentSize = 76;
    const string Unknown = "?";

    static readonly float[] stoneSizes = [60, 74, 88];

    readonly Label day = Text("", 40);
    readonly Label performance = Text("", PercentSize, Theme.Stars.Becomes);
    readonly Label time = Text("", Theme.Text.Message);
    readonly Label gold = Text("", Theme.Text.Message);
    readonly Label stamina = Text("", Theme.Text.Message);
    readonly Label exp = Text("", Theme.Text.Message);
    readonly Mark element = Chip("star", "", Theme.Elements.None);
    readonly Mark bonus = Chip("heart", "", Theme.Good);
    readonly Image[] stones = [.. stoneSizes.Select(static size => Sprite("", size, size))];
    readonly VL2ButtonDirection startButton;
    int shownSeconds = -1;

    public AwakeTourSceneView(Action start)
        : base(PanelWidth, PanelHeight, SKColors.White, Theme.Popups.Radius)
    {
        Shadows = [Theme.Popups.SheetShadow];
        startButton = new VL2ButtonDirection("TOUR_START".UiLocalize(), Look.Go, Inner, 110)
        {
            Label = { Size = 46, Italic = true },
        }
            .Sounding(eSoundList.SFX_Com_Ok)
            .Then(start);
        this.With(
            new Column { Gap = 18 }
                .With(
                    Row(0, day, element).Spread(Inner),
                    Row(
                        14,
                        [
                            .. stones.Select(static stone =>
                                new Shape(BoxWidth, BoxHeight, Theme.Box, Theme.Cards.Radius).With(stone)
                            ),
                        ]
                    ),
                    Row(0, Column(0, Small("TOUR_PERFORMANCE".UiLocalize()), performance).AlignStart(), bonus)
                        .Spread(Inner),
                    Grid(
                        2,
                        12,
                        Fact(new Icon("clock", 40, Theme.Stars.Was), time),
                        Fact(Dot("G", Theme.Gold), gold),
                        Fact(Dot("bolt", Theme.Good), stamina),
                        Fact(new Icon("up", 40, Theme.Violet), exp, Small("exp"))
                    )
                )
                .Inside(top: 30),
            startButton.Inside(bottom: 38)
        );
    }

    /// <summary>Null when there is none to show.</summary>
    public void UpdateTourSet(IAwakeTourSet? tour)
    {
        day.Text = tour is { Weekday: >= 1 and <= 7 } ? WeekdayOf(tour.Weekday) : "";
        var kind = tour?.Element ?? ElementType.EL_NONE;
        element.Object.Active = kind is ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION;
        element.Change(kind.Icon(), CharacterBaseExtension.NameOf(kind), kind.Color());
        var names = TourStones.NamesOf(kind);
        for (int i = 0; i < stones.Length; i++)
            stones[i].SpriteName = names.Count > i ? names[i] : "";
    }

    public void UpdatePromise(TourPromise promise)
    {
        performance.Text = $"{promise.Performance}%";
        bonus.Object.Active = promise.Bonus != 0;
        bonus.Change(
            promise.Bonus > 0 ? "heart" : "bolt",
            $"BONUS {promise.Bonus:+#;-#}%",
            promise.Bonus > 0 ? Theme.Good : Theme.SoftInk
        );
        (stamina.Text, exp.Text) = ($"{promise.Stamina}", $"+{promise.Exp:N0}");
        gold.Text = promise.Tier is { } tier ? $"{tier.Gold:N0}" : Unknown;
        shownSeconds = -1;
        if (promise.Tier == null)
            time.Text = Unknown;
        else
            UpdateTimer(promise.Tier.Seconds());
    }

    public void UpdateTimer(int seconds)
    {
        if (seconds == shownSeconds)
            return;
        time.Text = TimeExtension.SecondsToTotalHMSString(shownSeconds = seconds);
    }

    public void SetCanStart(bool value) => startButton.SetEnabled(value);

    public static string WeekdayOf(int weekday) =>
        (
            (string[])
                [
                    "",
                    "AWAKETOUR_MONDAY",
                    "AWAKETOUR_TUESDAY",
                    "AWAKETOUR_WEDNESDAY",
                    "AWAKETOUR_THURSDAY",
                    "AWAKETOUR_FRIDAY",
                    "AWAKETOUR_SATURDAY",
                    "AWAKETOUR_SUNDAY",
                ]
        )[weekday]
            .UiLocalize();

    static Row Fact(params ReadOnlySpan<Component> contents) =>
        new Row { Gap = 14, Along = Align.Start }
            .Padded(16, 0)
            .Sized(FactWidth, FactHeight)
            .On(new(0, 0, Theme.Box, Theme.Text.Input))
            .With(contents);
}
