using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Exp that runs through three levels and back, numbers that count, a ring of parts, and bars that dance.
/// </summary>
sealed class GaugesPage : Page
{
    static readonly int[] needs = [0, 300, 500, 800];
    static readonly (string Name, SKColor Color, int Count)[] parts =
    [
        ("Vocal", Theme.Elements.Vocal, 30),
        ("Dance", Theme.Elements.Dance, 18),
        ("Session", Theme.Elements.Session, 12),
        ("Support", Theme.Elements.Support, 4),
    ];

    readonly Label level = Title("Lv. 1");
    readonly Label percent = Text("");
    readonly Label rest = Small("");
    readonly Label gold = Text("12000");
    readonly VL2NumberScrollDirection score = Text("000000", 64).Counting("{0:000000}");
    readonly Bar exp = Progress(560, 0);
    readonly Bar inverted = Progress(560, 0, Theme.Cool);
    readonly Guage guage = new();
    readonly VL2GaugeTextInverter inverter;
    readonly OrdinalNumberComponent rank = new()
    {
        Number = Title(""),
        OrdinalText = Text("", color: Theme.SoftInk),
        FullString = Text("", color: Theme.SoftInk),
    };
    bool isFull;

    public GaugesPage() => inverter = new() { progressBar = inverted };

    protected internal override double Seconds => 1.2;

    protected override void Build()
    {
        (guage.GuageBar, guage.Percent) = (exp, percent);
        guage.SetRemainExpDelegate(missing => rest.Text = missing > 0 ? $"{missing:N0} to the next level" : "");
        var frame = gold.Object.Add<NumberFrame>();
        frame.format = "{0:N0}";
        gold.Object.Need<ClipPlayer>()
            .Add(new Clip("Count", 1).Number(ratio => frame.animatedRatio = ratio, 0, 1, Ease.OutQuad)); // without its sound
        score.EnableZeroNumberColorCode = true;
        Object.With(
            guage,
            Card(
                    660,
                    466,
                    Row(0, level, percent).Spread(560),
                    exp,
                    rest,
                    Button("Train", Look.Go).Then(() => guage.AddExp(isFull ? -1300 : 1300)),
                    Inverted()
                )
                .Padded(50, 40)
                .At(-582, 245),
            Card(
                    660,
                    466,
                    Small("Score, gold, rank"),
                    score,
                    Row(12, Dot("G", Theme.Gold), gold),
                    Row(8, rank.Number!, rank.OrdinalText!, rank.FullString!),
                    rank
                )
                .Padded(50, 40)
                .At(-582, -245),
            new Sheet("60 more exp", 560, 466).At(52, 245).With(Ring(60).At(0, -20)),
            new Sheet("400 more exp", 560, 466).At(52, -245).With(Ring(400).At(0, -20)),
            new Sheet("A deck in parts", 556, 466).At(634, 245).With(Parts().At(0, -24)),
            new Shape(556, 466, Theme.Cool, Theme.Cards.LargeRadius)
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
        guage.SetEndAniGaugeEvent(() => isFull = guage.curLevel > 1);
        guage.OnStart(120, 0, 1, 4, Carry, Guage.AniSpeed.Slow);
        guage.AddExp(1300);
        score.Play(84_219);
        gold.Object.Get<NumberFrame>()!.UpdateUI(12_000, 9_500);
        WidgetAnimatedProgressBar.Begin(inverted, 0.55f, 5);
        rank.UpdateUI(1_202);
    }

    int Carry(int lv, ref float exp, ref float max)
    {
        for (; lv < 4 && exp >= needs[lv]; lv++)
            exp -= needs[lv];
        for (; lv > 1 && exp < 0; lv--)
            exp += needs[lv - 1];
        max = lv < 4 ? needs[lv] : 0;
        level.Text = $"Lv. {lv}";
        return lv;
    }

    /// <summary>The same words in white over the filled part.</summary>
    Widget Inverted()
    {
        const float height = 48;
        foreach (var part in (ReadOnlySpan<Widget?>)[inverted, inverted.Track, inverted.Fill])
            part!.Height = height;
        return inverted.With(
            Words(Theme.Ink),
            inverter.With(Words(SKColors.White).At(inverted.Width / 2, 0)).At(-inverted.Width / 2, 0)
        );

        static Label Words(SKColor color) => Text("Season pass", Theme.Text.Small, color);
    }

    /// <summary>A star with 90 of 200 exp in level 7, and what more of it would bring.</summary>
    static Stack Ring(int more)
    {
        const float size = 330;
        SKColor soon = new(0xffffb3d6);
        var ring = new CircleGuage
        {
            OriginalExp = Circle(Theme.Pink),
            FullExp = Circle(soon),
            UnderExpectGuage = Circle(soon),
            GuageBar = Circle(Theme.Good),
        };
        var tables = new VLMCharacterManager().With(
            ("character/vl2_bt_character_level", "grade,level\n3,20\n"),
            ("character/vl2_bt_character_level_up_exp", "level,exp\n7,200\n8,500\n")
        );
        var level = Text("", 72);
        ring.Init(
            tables,
            new()
            {
                UserCharacter = new UserCharacter { CharacterInvenId = 1, Grade = 3 },
            },
            StaffExpType.EXP,
            level
        );
        ring.OnStart(90, 0, 7, 20, more, Guage.AniSpeed.Normal);
        var track = Circle(Theme.Marks.Track);
        track.Value = 1;
        return Stack(
                track,
                ring.FullExp,
                ring.UnderExpectGuage,
                ring.GuageBar,
                ring.OriginalExp,
                Column(0, Small("Level"), level)
            )
            .With(ring);

        static CircleGauge Circle(SKColor color) => new(size, color, isAlone: false);
    }

    Widget Parts()
    {
        var whole = new Stack();
        var graph = whole.Object.Add<ZQ2_MultiGraph>();
        var words = Grid(2, 12);
        foreach (var (name, color, _) in parts)
        {
            var (segment, share) = (
                new CircleGauge(260, color, isAlone: false) { HasStraightEnds = true },
                Text("", Theme.Text.Tab)
            );
            graph.graphData.Add(new(segment, color, share));
            whole.With(segment);
            words.With(Row(10, Text(name, Theme.Text.Tab), share));
        }
        graph.TotalVal = Title("");
        (graph.FactionVal, graph.FactionTotalVal) = (
            [.. parts.Select(static part => part.Count)],
            parts.Sum(static part => part.Count)
        );
        return Column(20, whole.With(graph.TotalVal), words);
    }
}
