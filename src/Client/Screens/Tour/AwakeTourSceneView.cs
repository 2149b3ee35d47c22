/*
 * Lays out the panel once in the constructor and afterwards changes only texts, icons and
 * visibility. UpdateTourSet fills the part that depends on the tour, and UpdateForecast the part
 * that depends on the line-up, including the duration of the tour. While a tour is running, the
 * screen calls UpdateTimer in each frame, which replaces that duration with the remaining time.
 * UpdateForecast and UpdateTimer share displayedSeconds, which tells whether the time text is
 * still current.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the rewards and the costs of a tour, and the button that starts it.</summary>
public sealed class AwakeTourSceneView : Shape
{
    const float PanelWidth = 494;
    const float PanelHeight = 714;
    const float Padding = 32;
    const float InnerWidth = PanelWidth - 2 * Padding;
    /// <summary>
    /// Three boxes with two gaps: (430 - 28) / 3 = 134. The 14 has to match the gap of the row of
    /// stones in the constructor, or the row no longer fills InnerWidth.
    /// </summary>
    const float BoxWidth = (InnerWidth - 2 * 14) / 3;
    const float BoxHeight = 108;
    /// <summary>
    /// Two columns with one gap: (430 - 12) / 2 = 209. The 12 has to match the gap passed to the
    /// grid.
    /// </summary>
    const float FactWidth = (InnerWidth - 12) / 2;
    const float FactHeight = 76;
    const float FactRadius = 26;
    const float PercentSize = 76;
    const string UnknownText = "?";

    /// <summary>
    /// The number of sizes also sets the number of boxes, and BoxWidth is calculated for three. The
    /// largest, 88, still fits into BoxHeight.
    /// </summary>
    static readonly float[] stoneSizes = [60, 74, 88];

    /// <summary>Keys of the names of the weekdays, which are numbered from 1.</summary>
    static readonly string[] weekdayKeys =
    [
        "",
        "AWAKETOUR_MONDAY",
        "AWAKETOUR_TUESDAY",
        "AWAKETOUR_WEDNESDAY",
        "AWAKETOUR_THURSDAY",
        "AWAKETOUR_FRIDAY",
        "AWAKETOUR_SATURDAY",
        "AWAKETOUR_SUNDAY",
    ];

    readonly Label day = Text("", 40);
    readonly Label performance = Text("", PercentSize, Theme.Stars.NewValueColor);
    readonly Label time = Text("", Theme.FontSizes.Message);
    readonly Label gold = Text("", Theme.FontSizes.Message);
    readonly Label stamina = Text("", Theme.FontSizes.Message);
    readonly Label exp = Text("", Theme.FontSizes.Message);
    readonly IconLabel element = Chip("star", "", Theme.Elements.None);
    readonly IconLabel bonus = Chip("heart", "", Theme.SuccessColor);
    readonly Image[] stoneIcons = [.. stoneSizes.Select(static size => Sprite("", size, size))];
    readonly VL2ButtonDirection startButton;
    /// <summary>
    /// The seconds that the time label shows, or -1 if the next call of UpdateTimer has to write
    /// the text in any case.
    /// </summary>
    int displayedSeconds = -1;

    public AwakeTourSceneView(Action start)
        : base(PanelWidth, PanelHeight, SKColors.White, Theme.Popups.Radius)
    {
        Shadows = [Theme.Popups.SheetShadow];
        startButton = new VL2ButtonDirection("TOUR_START".UiLocalize(), ButtonStyles.Primary, InnerWidth, 110)
        {
            Label = { Size = 46, Italic = true },
        }
            .WithSound(eSoundList.SFX_Com_Ok)
            .OnClick(start);
        this.With(
            new Column { Gap = 18 }
                .With(
                    Row(0, day, element).Spread(InnerWidth),
                    Row(
                        14,
                        [
                            .. stoneIcons.Select(static stone =>
                                new Shape(BoxWidth, BoxHeight, Theme.BoxColor, Theme.Cards.Radius).With(stone)
                            ),
                        ]
                    ),
                    Row(0, Column(0, SmallText("TOUR_PERFORMANCE".UiLocalize()), performance).AlignStart(), bonus)
                        .Spread(InnerWidth),
                    Grid(
                        2,
                        12,
                        CreateFact(new Icon("clock", 40, Theme.Stars.OldValueColor), time),
                        CreateFact(RoundIcon("G", Theme.Gold), gold),
                        CreateFact(RoundIcon("bolt", Theme.SuccessColor), stamina),
                        CreateFact(new Icon("up", 40, Theme.Violet), exp, SmallText("exp"))
                    )
                )
                .AnchoredInParent(top: 30),
            startButton.AnchoredInParent(bottom: 38)
        );
    }

    /// <summary>Shows the weekday, the element and the rewards of a tour, or nothing if it is null.</summary>
    public void UpdateTourSet(IAwakeTourSet? tour)
    {
        // The range check keeps GetWeekdayName from reading outside its array, for example for
        // weekday 8.
        day.Text = tour is { Weekday: >= 1 and <= 7 } ? GetWeekdayName(tour.Weekday) : "";
        // No tour counts as no element, which hides the chip below.
        var elementType = tour?.Element ?? ElementType.EL_NONE;
        element.Object.Active = elementType is ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION;
        element.SetContent(
            elementType.GetIcon(),
            CharacterBaseExtension.GetDisplayName(elementType),
            elementType.GetColor()
        );
        var names = TourStoneIcons.GetSpriteNames(elementType);
        // Icons without a name are cleared, so that none remain from the previous tour. With two
        // names, the third icon becomes empty.
        for (int i = 0; i < stoneIcons.Length; i++)
            stoneIcons[i].SpriteName = names.Count > i ? names[i] : "";
    }

    public void UpdateForecast(TourForecast forecast)
    {
        performance.Text = $"{forecast.Performance}%";
        // The chip is hidden at 0, for which the format below would give a plus sign without a
        // number.
        bonus.Object.Active = forecast.Bonus != 0;
        // The format has one section for positive and one for negative numbers: 15 becomes "BONUS
        // +15%", and -10 becomes "BONUS -10%".
        bonus.SetContent(
            forecast.Bonus > 0 ? "heart" : "bolt",
            $"BONUS {forecast.Bonus:+#;-#}%",
            forecast.Bonus > 0 ? Theme.SuccessColor : Theme.SecondaryTextColor
        );
        stamina.Text = $"{forecast.Stamina}";
        exp.Text = $"+{forecast.Exp:N0}";
        gold.Text = forecast.Tier is { } tier ? $"{tier.Gold:N0}" : UnknownText;
        // Forces UpdateTimer to write. Otherwise, going from 3600 seconds to no tier and back to
        // 3600 would leave the question mark, because the number seems unchanged.
        displayedSeconds = -1;
        if (forecast.Tier == null)
            time.Text = UnknownText;
        else
            UpdateTimer(forecast.Tier.GetDurationSeconds());
    }

    public void UpdateTimer(int seconds)
    {
        // The screen calls this in each frame, but the text changes only once per second, so
        // formatting is skipped in between.
        if (seconds == displayedSeconds)
            return;
        displayedSeconds = seconds;
        time.Text = TimeExtension.SecondsToTotalHMSString(seconds);
    }

    public void SetCanStart(bool value) => startButton.SetEnabled(value);

    /// <param name="weekday">Number of the weekday, from 1 (Monday) to 7.</param>
    public static string GetWeekdayName(int weekday) => weekdayKeys[weekday].UiLocalize();

    /// <summary>
    /// Creates a cell of fixed size for the grid, with its contents lined up from the start.
    /// FactWidth makes two of them fill a row.
    /// </summary>
    static Row CreateFact(params ReadOnlySpan<Component> contents) =>
        new Row { Gap = 14, MainAlign = Align.Start }
            .Padded(16, 0)
            .Sized(FactWidth, FactHeight)
            .WithBackground(new(0, 0, Theme.BoxColor, FactRadius))
            .With(contents);
}
