using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Gauges that fill over several levels, counting numbers, and moving bars.</summary>
public sealed class GaugeTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly (bool, IUIStringMapper) original = (StringAccessor.IsOpened, StringAccessor.UI);

    public GaugeTests()
    {
        StringAccessor.IsOpened = true;
        StringAccessor.UI = new KeyStrings();
    }

    public void Dispose()
    {
        (StringAccessor.IsOpened, StringAccessor.UI) = original;
        host.Dispose();
    }

    static readonly VLMCharacterManager tables = new VLMCharacterManager().With(
        ("character/vl2_bt_character_level", "grade,level\n3,4\n"),
        ("character/vl2_bt_character_level_up_exp", "level,exp\n1,100\n2,200\n3,400\n4,800\n"),
        ("character/vl2_bt_character_skill_exp", "level,exp\n1,10\n2,20\n")
    );

    CircleGuage CreateRing(StaffExpType type, out Label level)
    {
        var ring = new CircleGuage
        {
            OriginalExp = new(),
            FullExp = new(),
            GuageBar = new(),
            UnderExpectGuage = new(),
            Percent = new(),
            PointCenter = new(),
            UnderPointCenter = new(),
        };
        ring.Init(
            tables,
            new()
            {
                UserCharacter = new UserCharacter { CharacterInvenId = 1, Grade = 3 },
            },
            type,
            level = new Label()
        );
        host.UiRoot.With(ring.With(ring.OriginalExp, ring.FullExp, ring.GuageBar, ring.UnderExpectGuage));
        return ring;
    }

    static void Start(CircleGuage ring, int exp, int level = 1, int maxLevel = 4, int addedExp = 0) =>
        ring.OnStart(exp, maxLvExp: 0, level, maxLevel, addedExp, Guage.AniSpeed.Normal);

    [Theory]
    [InlineData(1, 50, 25, 1, 0.75f, "01")] // Within a level.
    [InlineData(1, 50, 50, 2, 0, "02")] // Exactly to the next level.
    [InlineData(1, 50, 350, 3, 0.25f, "03")] // Over two levels.
    [InlineData(1, 50, 5000, 4, 1, "MAX")]
    [InlineData(4, 10, 5, 4, 1, "MAX")]
    [InlineData(3, 100, -150, 2, 0.75f, "02")]
    [InlineData(2, 10, -500, 1, 0.1f, "01")] // There is no level below the first.
    public void Experience_fills_the_gauge_level_by_level(
        int level,
        int exp,
        int addedExp,
        int expectedLevel,
        float expectedShare,
        string text
    )
    {
        var ring = CreateRing(StaffExpType.EXP, out var label);
        int endCount = 0;
        int missingExp = -1;
        List<float> reportedValues = [];
        ring.SetEndAniGaugeEvent(() => endCount++);
        ring.SetRemainExpDelegate(missing => missingExp = missing);
        Start(ring, exp, level);
        ring.SetOnChangeValueEvent((_, now, _, _) => reportedValues.Add(now));
        ring.AddExp(addedExp);
        Assert.Equal(0, endCount);
        host.Run(1.1);
        Assert.Equal((expectedLevel, text, 1), (ring.curLevel, label.Text, endCount));
        Assert.Equal(expectedShare, ring.GuageBar!.Value, 0.001f);
        Assert.InRange(reportedValues.Count, 20, 21);
        Assert.Equal(expectedLevel == 4, ring.Percent!.Text == "MAX" && missingExp == 0);
    }

    [Theory]
    [InlineData(0, "original", 0, "01")]
    [InlineData(20, "original under", 0, "01")]
    [InlineData(90, "original gauge", 1, "02")]
    public void A_ring_previews_the_experience_to_add(
        int addedExp,
        string expectedBars,
        float expectedFullExp,
        string text
    )
    {
        var ring = CreateRing(StaffExpType.EXP, out var label);
        List<int> levels = [];
        ring.SetCallbackLevelupEvent(levels.Add);
        Start(ring, exp: 30, addedExp: addedExp);
        (string Name, Bar Bar)[] bars =
        [
            ("original", ring.OriginalExp),
            ("under", ring.UnderExpectGuage!),
            ("gauge", ring.GuageBar!),
        ];
        Assert.Equal(
            expectedBars,
            string.Join(' ', bars.Where(static bar => bar.Bar.Object.Active).Select(static bar => bar.Name))
        );
        Assert.Equal((0.3f, expectedFullExp, text), (ring.OriginalExp.Value, ring.FullExp.Value, label.Text));
        Assert.Equal(addedExp == 90 ? [1, 2] : [1], levels);
    }

    [Fact]
    public void A_full_ring_is_no_longer_full_after_experience_was_removed()
    {
        var ring = CreateRing(StaffExpType.EXP, out _);
        Start(ring, exp: 30, addedExp: 90);
        ring.AddExp(-90);
        host.Run(1);
        Assert.Equal((1, 0, true), (ring.curLevel, ring.FullExp.Value, ring.OriginalExp.Object.Active));
    }

    /// <summary>A hidden animation does not run, so code that waits for its end would wait forever.</summary>
    [Theory]
    [InlineData("gauge"), InlineData("bar"), InlineData("number"), InlineData("frame"), InlineData("list")]
    public void Hidden_animations_end_at_once(string animation)
    {
        var hidden = new Widget();
        var label = new Label("0");
        var bar = new Bar();
        int endCount = 0;
        void CountEnd() => endCount++;
        hidden.Object.Active = false;
        host.UiRoot.With(hidden.With(label, bar));
        var ring = CreateRing(StaffExpType.EXP, out _);
        ring.Object.Parent = hidden.Object;
        Start(ring, exp: 0);
        ring.SetEndAniGaugeEvent(CountEnd);
        switch (animation)
        {
            case "gauge":
                ring.AddExp(150);
                Assert.Equal((2, 0.25f), (ring.curLevel, ring.GuageBar!.Value));
                break;
            case "bar":
                WidgetAnimatedProgressBar.Begin(bar, 0.8f, 15, CountEnd);
                Assert.Equal(0.8f, bar.Value);
                break;
            case "number":
                label.Counting("{0:N0}").Play(1200, CountEnd);
                Assert.Equal("1,200", label.Text);
                break;
            case "frame":
                label.Object.Add<NumberFrame>().UpdateUI(7, CountEnd);
                Assert.Equal("7", label.Text);
                break;
            case "list":
                var optimizer = new ListOptimizer { clippingPanel = new(), container = hidden.Object };
                hidden.With(optimizer);
                optimizer.Lock(CountEnd);
                break;
        }
        Assert.Equal(1, endCount);
    }

    [Fact]
    public void A_gauge_continues_when_it_is_shown_again()
    {
        var ring = CreateRing(StaffExpType.EXP, out _);
        int endCount = 0;
        ring.SetEndAniGaugeEvent(() => endCount++);
        Start(ring, exp: 0);
        ring.AddExp(50);
        host.Run(0.2);
        ring.Object.Active = false;
        host.Run(2);
        Assert.Equal(0, endCount);
        ring.Object.Active = true;
        host.Run(2);
        Assert.Equal((1, 0.5f), (endCount, MathF.Round(ring.GuageBar!.Value, 3)));
    }

    [Fact]
    public void Adding_no_experience_ends_the_animation_at_once()
    {
        var ring = CreateRing(StaffExpType.SKILL_EXP, out _);
        int endCount = 0;
        Start(ring, exp: 5, maxLevel: 2);
        ring.SetEndAniGaugeEvent(() => endCount++);
        ring.AddExp(0);
        Assert.Equal((1, "50.0%"), (endCount, ring.Percent!.Text));
    }

    [Fact]
    public void A_number_counts_to_its_target_with_gray_leading_zeros()
    {
        var label = new Label();
        var number = label.Object.Add<VL2NumberScrollDirection>();
        number.Format = "{0:000000}";
        number.EnableZeroNumberColorCode = true;
        host.UiRoot.With(label);
        int endCount = 0;
        List<int> reportedValues = [];
        number.SetUpdateEvent(reportedValues.Add);
        number.SetValue(0);
        host.Step(0);
        number.Play(1000, () => endCount++);
        host.Step(0.25);
        Assert.Equal("[8b8b8b]000[-]250", label.Text);
        host.Step(0.25);
        host.Step(0.6);
        host.Step(0.6);
        Assert.Equal(("[8b8b8b]00[-]1000", 1), (label.Text, endCount));
        Assert.Equal([250, 500, 1000], reportedValues);
        number.Play(1000, () => endCount++);
        host.Run(2);
        Assert.Equal(1, endCount);
        number.Play(-2_000_000_000);
        host.Step(0.5);
        number.SetValue(0);
        Assert.Equal("000000", label.Text);
        number.Play(0);
        Assert.Equal("[8b8b8b]00000[-]0", label.Text);
    }

    [Theory]
    [InlineData(1200, 1000, "1100"), InlineData(0, 101, "50")]
    public void A_number_frame_follows_its_animation(int begin, int end, string textAtHalf)
    {
        var label = new Label();
        var clips = label.Object.Add<AnimationPlayer>();
        var frame = label.Object.Add<NumberFrame>();
        clips.Add(new Clip("Count", 1).Animate(ratio => frame.animatedRatio = ratio, 0, 1));
        host.UiRoot.With(label);
        host.Step(0);
        int endCount = 0;
        frame.UpdateUI(begin, end, () => endCount++);
        Assert.Equal($"{begin}", label.Text);
        host.Run(0.5);
        Assert.Equal((textAtHalf, 0), (label.Text, endCount));
        host.Run(0.6);
        Assert.Equal(($"{end}", 1), (label.Text, endCount));
        frame.UpdateUI(500, 500, () => endCount++);
        Assert.Equal(("500", 2), (label.Text, endCount));
        frame.UpdateUI(0, 90, () => endCount++);
        host.Run(0.5);
        label.Object.Active = false; // Ends the animation.
        Assert.Equal(("90", 3), (label.Text, endCount));
    }

    [Theory]
    [InlineData(0, "-", "")]
    [InlineData(1, "1", "ST"), InlineData(3, "3", "RD"), InlineData(11, "11", "TH"), InlineData(13, "13", "TH")]
    [InlineData(21, "21", "ST"), InlineData(112, "112", "TH"), InlineData(1202, "1,202", "ND")]
    public void Ranks_have_ordinal_suffixes(int rank, string number, string suffix)
    {
        var ordinal = new OrdinalNumberComponent
        {
            Number = new(),
            OrdinalText = new(),
            FullString = new(),
        };
        ordinal.UpdateUI(rank);
        Assert.Equal(
            (number, suffix == "" ? "" : $"RANKINGBOARD_LABEL_{suffix}", $"No. {rank:N0}"),
            (ordinal.Number.Text, ordinal.OrdinalText.Text, ordinal.FullString.Text)
        );
    }

    sealed class KeyStrings : IUIStringMapper
    {
        public string GetText(string id) => id == "RANKINGBOARD_LABEL_NO" ? "No. {0}" : id;
    }

    [Fact]
    public void A_bar_moves_to_its_target_with_a_spring_or_a_tween()
    {
        var bar = new Bar { Value = 0.2f };
        host.UiRoot.With(bar);
        WidgetAnimatedProgressBar? finishedBar = null;
        var moving = WidgetAnimatedProgressBar.Begin(
            bar,
            0.8f,
            15,
            () => finishedBar = WidgetAnimatedProgressBar.current
        );
        host.Run(0.15);
        Assert.InRange(bar.Value, 0.5f, 0.79f);
        host.Run(0.6);
        Assert.Equal(
            (0.8f, moving, false, null),
            (bar.Value, finishedBar, moving.IsEnabled, WidgetAnimatedProgressBar.current)
        );

        WidgetTweenProgressBar.Begin(bar.Object, 1, 0.4f, delay: 0.5f);
        host.Run(1);
        Assert.Equal(0.6f, bar.Value, 0.001f);
        WidgetTweenProgressBar.Begin(bar.Object, 0, 1, delay: 0.5f);
        Assert.Equal(1, bar.Value);
    }

    [Theory]
    [InlineData(0, -400), InlineData(0.25f, -300), InlineData(1, 0)]
    public void The_inverted_text_covers_the_filled_part(float value, float offset)
    {
        var bar = new Bar { Width = 400, Height = 40 };
        var inverter = new VL2GaugeTextInverter { progressBar = bar };
        host.UiRoot.With(bar.With(inverter));
        bar.Value = value;
        var region = inverter.Object.Get<Panel>()!.Region;
        Assert.Equal((offset, 400 + offset), (region.Left, region.Right));
    }

    [Fact]
    public void The_parts_of_a_ring_chart_follow_each_other()
    {
        var chart = new Widget();
        var graph = chart.Object.Add<ZQ2_MultiGraph>();
        graph.TotalVal = new();
        graph.FactionTotalVal = 40;
        graph.FactionVal = [30, 10, 0];
        for (int i = 0; i < 3; i++)
            graph.graphData.Add(new(new Bar(), Theme.Pink, new()));
        host.UiRoot.With(chart);
        host.Run(3);
        Assert.Equal(["75.0%", "25.0%", ""], graph.graphData.Select(static part => part.FactionLabel!.Text));
        Assert.Equal([0.75f, 0.25f, 0f], graph.graphData.Select(static part => MathF.Round(part.Graph.Value, 3)));
        Assert.Equal(90, graph.graphData[1].Graph.Object.EulerAngles.Z, 0.1f);
        graph.FactionTotalVal = 0;
        host.Run(0.1);
        Assert.All(graph.graphData, static part => Assert.Equal((0, ""), (part.Graph.Value, part.FactionLabel!.Text)));
    }

    [Fact]
    public void A_result_bar_empties_before_it_shrinks()
    {
        var gauge = new Bar { Value = 0.95f };
        var first = new Widget();
        var second = new Widget { Width = 200 };
        var label = new SceneObject();
        host.UiRoot.With(
            gauge,
            new ZQ2_ResultJudgSizeActor
            {
                u_Guage = gauge,
                f_EndVaule = 0.3f,
                u_sprite = first,
                u_DummySpr = second,
                i_width0 = 100,
                i_width1 = 50,
                o_LabelObj = label,
                f_LabelPos = 80,
            }
        );
        host.Run(0.3);
        Assert.Equal((0.3f, 100), (gauge.Value, first.Width));
        host.Run(1.5);
        Assert.Equal((46, 146), (first.Width, second.Width));
    }
}
