using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Gauges: experience that runs through several levels and back, counting numbers, rings with a preview, a ring chart,
/// and an equalizer.
/// </summary>
sealed class GaugesPage : Page
{
    static readonly int[] requiredExp = [0, 300, 500, 800];
    static readonly (string Name, SKColor Color, int Count)[] parts =
    [
        ("Vocal", Theme.Elements.Vocal, 30),
        ("Dance", Theme.Elements.Dance, 18),
        ("Session", Theme.Elements.Session, 12),
        ("Support", Theme.Elements.Support, 4),
    ];

    readonly Label level = Title("Lv. 1");
    readonly Label percent = Text("");
    readonly Label remaining = SmallText("");
    readonly Label gold = Text("12000");
    readonly VL2NumberScrollDirection score = Text("000000", 64).Counting("{0:000000}");
    readonly Bar exp = ProgressBar(560, 0);
    readonly Bar inverted = ProgressBar(560, 0, Theme.SecondaryGradient);
    readonly Guage gauge = new();
    readonly VL2GaugeTextInverter inverter;
    readonly OrdinalNumberComponent rank = new()
    {
        Number = Title(""),
        OrdinalText = Text("", color: Theme.SecondaryTextColor),
        FullString = Text("", color: Theme.SecondaryTextColor),
    };
    bool isFull;

    public GaugesPage() => inverter = new() { progressBar = inverted };

    protected internal override double SecondsBeforeScreenshot => 1.2;

    protected override void Build()
    {
        gauge.GuageBar = exp;
        gauge.Percent = percent;
        gauge.SetRemainExpDelegate(missing => remaining.Text = missing > 0 ? $"{missing:N0} to the next level" : "");
        var frame = gold.Object.Add<NumberFrame>();
        frame.format = "{0:N0}";
        // The clip of the game, but without its sound.
        gold.Object.GetOrAdd<AnimationPlayer>()
            .Add(new Clip("Count", 1).Animate(ratio => frame.animatedRatio = ratio, 0, 1, Ease.OutQuad));
        score.EnableZeroNumberColorCode = true;
        Object.With(
            gauge,
            Card(
                    660,
                    466,
                    Row(0, level, percent).Spread(560),
                    exp,
                    remaining,
                    Button("Train", ButtonStyles.Primary).OnClick(() => gauge.AddExp(isFull ? -1300 : 1300)),
                    InvertedBar()
                )
                .Padded(50, 40)
                .At(-582, 245),
            Card(
                    660,
                    466,
                    SmallText("Score, gold, rank"),
                    score,
                    Row(12, RoundIcon("G", Theme.Gold), gold),
                    Row(8, rank.Number!, rank.OrdinalText!, rank.FullString!),
                    rank
                )
                .Padded(50, 40)
                .At(-582, -245),
            new TitledCard("60 more exp", 560, 466).At(52, 245).With(PreviewRing(60).At(0, -20)),
            new TitledCard("400 more exp", 560, 466).At(52, -245).With(PreviewRing(400).At(0, -20)),
            new TitledCard("A deck in parts", 556, 466).At(634, 245).With(RingChart().At(0, -24)),
            new Shape(556, 466, Theme.SecondaryGradient, Theme.Cards.LargeRadius)
                .At(634, -245)
                .With(
                    Column(
                        26,
                        Equalizer(31, 130, SKColors.White),
                        Title("Saturn Sugar", SKColors.White),
                        Text("BPM 148", color: SKColors.White)
                    )
                )
        );
    }

    protected override void Started()
    {
        gauge.SetEndAniGaugeEvent(() => isFull = gauge.curLevel > 1);
        gauge.OnStart(120, 0, 1, 4, Carry, Guage.AniSpeed.Slow);
        gauge.AddExp(1300);
        score.Play(84_219);
        gold.Object.Get<NumberFrame>()!.UpdateUI(12_000, 9_500);
        WidgetAnimatedProgressBar.Begin(inverted, 0.55f, 5);
        rank.UpdateUI(1_202);
    }

    /// <summary>
    /// Converts experience beyond the limits of a level to the levels above or below it, and returns the new level.
    /// </summary>
    int Carry(int newLevel, ref float newExp, ref float max)
    {
        for (; newLevel < 4 && newExp >= requiredExp[newLevel]; newLevel++)
            newExp -= requiredExp[newLevel];
        for (; newLevel > 1 && newExp < 0; newLevel--)
            newExp += requiredExp[newLevel - 1];
        max = newLevel < 4 ? requiredExp[newLevel] : 0;
        level.Text = $"Lv. {newLevel}";
        return newLevel;
    }

    /// <summary>Adds a text to the bar. It is dark, and white over the filled part.</summary>
    Widget InvertedBar()
    {
        const float height = 48;
        inverted.Height = height;
        inverted.Track!.Height = height;
        inverted.Fill!.Height = height;
        return inverted.With(
            Caption(Theme.TextColor),
            inverter.With(Caption(SKColors.White).At(inverted.Width / 2, 0)).At(-inverted.Width / 2, 0)
        );

        static Label Caption(SKColor color) => Text("Season pass", Theme.FontSizes.Small, color);
    }

    /// <summary>
    /// Creates a ring for a star in level 7 who has 90 of 200 experience points, with a preview of additional ones.
    /// </summary>
    static Stack PreviewRing(int additionalExp)
    {
        const float size = 330;
        SKColor previewColor = new(0xffffb3d6);
        var ring = new CircleGuage
        {
            OriginalExp = Circle(Theme.Pink),
            FullExp = Circle(previewColor),
            UnderExpectGuage = Circle(previewColor),
            GuageBar = Circle(Theme.SuccessColor),
        };
        var tables = new VLMCharacterManager().With(
            ("character/vl2_bt_character_level", "grade,level\n3,20\n"),
            ("character/vl2_bt_character_level_up_exp", "level,exp\n7,200\n8,500\n")
        );
        var ringLevel = Text("", 72);
        ring.Init(
            tables,
            new()
            {
                UserCharacter = new UserCharacter { CharacterInvenId = 1, Grade = 3 },
            },
            StaffExpType.EXP,
            ringLevel
        );
        ring.OnStart(90, 0, 7, 20, additionalExp, Guage.AniSpeed.Normal);
        var track = Circle(Theme.BadgeStyles.TrackColor);
        track.Value = 1;
        return Stack(
                track,
                ring.FullExp,
                ring.UnderExpectGuage,
                ring.GuageBar,
                ring.OriginalExp,
                Column(0, SmallText("Level"), ringLevel)
            )
            .With(ring);

        static RingBar Circle(SKColor color) => new(size, color, isStandalone: false);
    }

    Widget RingChart()
    {
        var chart = new Stack();
        var graph = chart.Object.Add<ZQ2_MultiGraph>();
        var legend = Grid(2, 12);
        foreach (var (name, color, _) in parts)
        {
            var segment = new RingBar(260, color, isStandalone: false) { HasStraightEnds = true };
            var label = Text("", Theme.FontSizes.Tab);
            graph.graphData.Add(new(segment, color, label));
            chart.With(segment);
            legend.With(Row(10, Text(name, Theme.FontSizes.Tab), label));
        }
        graph.TotalVal = Title("");
        graph.FactionVal = [.. parts.Select(static part => part.Count)];
        graph.FactionTotalVal = parts.Sum(static part => part.Count);
        return Column(20, chart.With(graph.TotalVal), legend);
    }
}
