using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class InGameDisplayTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests(width: 480, height: 270);

    public void Dispose() => host.Dispose();

    /// <summary>The grades lie at 100 to 500 of 555; before the first one there is a pale C.</summary>
    [Theory]
    [InlineData(new[] { 100 }, "C 0.25")]
    [InlineData(new[] { 101 }, "C 1")]
    [InlineData(new[] { 200 }, "C 1")]
    [InlineData(new[] { 401 }, "S 1")]
    [InlineData(new[] { 401, 555 }, "SS 1")]
    public void A_grade_is_reached_above_its_points(int[] scores, string expected)
    {
        var display = Template.Create<UIInGame_Score>(host.Ui);
        display.InitializeScoreData([100, 200, 300, 400, 500], 0);
        foreach (int score in scores)
            display.SetScore(score);
        var letter = display.Object.AllBelow<Label>(inactive: true).First(static label => label.Italic);
        Assert.Equal(expected, FormattableString.Invariant($"{letter.Text} {letter.Alpha:0.##}"));
    }

    [Fact]
    public void Lost_HP_stays_visible_for_a_moment()
    {
        var display = Template.Create<UIInGame_HP>(host.Ui);
        display.SetHP(100, 100);
        var (lost, left) = display.Object.AllBelow<Bar>(inactive: true) is [var first, var second]
            ? (first, second)
            : default;
        string Bars() => FormattableString.Invariant($"{lost.Value:0.0} {left.Value:0.0}");

        display.SetHP(50, 100);
        Assert.Equal("1.0 0.5", Bars());
        Pass(0.15);
        Assert.Equal("1.0 0.5", Bars());
        Pass(0.3); // half of the way
        Assert.Equal("0.8 0.5", Bars());
        display.SetHP(90, 100);
        Pass(0.6); // it turns at once
        Assert.Equal("0.9 0.9", Bars());
    }

    [Theory]
    [InlineData(99_999, 0)]
    [InlineData(100_000, 1)]
    [InlineData(800_000, 3)]
    public void A_star_is_reached_at_its_points(int score, int stars)
    {
        var display = Template.Create<UIInGame_Adventure>(host.Ui);
        display.InitializeScoreData([100_000, 400_000, 800_000], 0);
        display.SetScore(score);
        Assert.Equal(stars, display.Object.AllBelow<Icon>().Count(static star => star.Color == Theme.Gold));
    }

    /// <summary>
    /// The rival has all of her points with the last note. The hand leans to whoever leads, however fast the machine
    /// draws.
    /// </summary>
    [Theory]
    [InlineData(400_000, 100, 90_000, 400_000, -1)]
    [InlineData(400_000, 40, 300_000, 217_732, 1)]
    [InlineData(0, 50, 0, 0, 0)]
    public void A_duel_shows_who_leads(int rivalEnd, int tick, int score, int rival, int leader)
    {
        double[] frames = [0.005, 0.04];
        var angles = frames
            .Select(frame =>
            {
                var display = Template.Create<UIInGame_PVPScore>(host.Ui);
                display.SetRivalScoreMax(rivalEnd);
                display.InitializeScoreData([], 0);
                display.SetTime(tick, 100);
                display.SetScore(score);
                Assert.Contains($"{rival:N0}", display.Object.AllBelow<Label>().Select(static label => label.Text));
                for (double passed = 0; passed < 2; passed += frame)
                    host.Step(frame);
                float angle = display
                    .Object.AllBelow<Widget>()
                    .Select(static widget => widget.Object.Angles.Z)
                    .MaxBy(MathF.Abs);
                display.Object.DestroyNow();
                return angle;
            })
            .ToList();
        Assert.Equal(leader, Math.Abs(angles[0]) < 0.5f ? 0 : Math.Sign(angles[0]));
        Assert.Equal(angles[0], angles[1], 0.5f);
    }

    [Fact]
    public void A_skill_that_fires_again_while_it_fades_stays()
    {
        var caption = new UIInGame_SkillTypo(0);
        host.Ui.With(caption);
        caption.OnExecuteSkill();
        Pass(1);
        caption.OnDismissSkill();
        Pass(0.3);
        caption.OnExecuteSkill();
        Pass(1);
        Assert.True(caption.IsActivated);
        caption.OnDismissSkill();
        Pass(0.6);
        Assert.False(caption.IsActivated);
    }

    /// <summary>
    /// The rings of the first two stars: the leader's stays full, the other one stands still while her skill runs.
    /// </summary>
    [Fact]
    public void A_ring_charges_until_its_skill_fires()
    {
        var skills = Template.Create<UIInGame_SkillSystem>(host.Ui);
        skills.SetLeaderIdx(0);
        for (int slot = 0; slot < 2; slot++)
            skills.SetSkillType(slot, null, null, isOneTime: false);
        var rings = skills
            .Object.AllBelow<UIInGame_SkillGauge>()
            .Take(2)
            .Select(static gauge => gauge.Object.AllBelow<CircleGauge>().ElementAt(1))
            .ToList();
        string Rings() => FormattableString.Invariant($"{rings[0].Value:0.0} {rings[1].Value:0.0}");

        foreach (int slot in (int[])[0, 1])
            skills.SetSkillGauge(slot, 0.5f);
        Assert.Equal("1.0 0.5", Rings());
        skills.OnActiveNormalSkill(1, "", "", null);
        skills.SetSkillGauge(1, 0.2f);
        Assert.Equal("1.0 1.0", Rings());
        int dismissed = -1;
        skills.DeactiveNormalSkillEffect(1, 2, slot => dismissed = slot);
        Pass(1.9);
        Assert.Equal((-1, "1.0 1.0"), (dismissed, Rings()));
        Pass(0.2);
        Assert.Equal((1, "1.0 0.0"), (dismissed, Rings()));
    }

    [Theory]
    [InlineData(50, 0, "0.5 0")]
    [InlineData(100, 0, "0 0")] // used up at once
    [InlineData(0, 25, "0 0.25")]
    public void The_leader_s_ring_charges_and_empties(float charge, float boost, string rings)
    {
        var display = Template.Create<UIInGame_LeaderSkillGauge_Circle>(host.Ui);
        display.SetLeaderSkillGauge(charge, boost, 100);
        Assert.Equal(
            rings,
            string.Join(
                ' ',
                display
                    .Object.AllBelow<CircleGauge>()
                    .Skip(1)
                    .Select(static ring => FormattableString.Invariant($"{ring.Value}"))
            )
        );
        display.SetLeaderSkillGauge(charge, boost, 0);
        Assert.All(display.Object.AllBelow<CircleGauge>().Skip(1), static ring => Assert.Equal(0, ring.Value));
    }

    [Fact]
    public void A_shield_stays_until_the_last_one_is_gone()
    {
        var marks = Template.Create<UIInGame_Buff>(host.Ui);
        int Shown() => marks.Object.AllBelow<Image>().Count();
        marks.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        marks.ActiveLeaderSkillIcon(SkillInvokeObjectType.GoodShield);
        marks.InactiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        Assert.Equal(1, Shown());
        marks.InactiveLeaderSkillIcon(SkillInvokeObjectType.GoodShield);
        marks.InactiveLeaderSkillIcon(SkillInvokeObjectType.Shield); // one too many
        Assert.Equal(0, Shown());
        marks.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        Assert.Equal(1, Shown());
        marks.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        marks.UpdateBuffEffect(SkillInvokeObjectType.Gold, 12);
        marks.OnReset();
        Assert.Equal(0, Shown());
        marks.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        marks.InactiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        Assert.Equal(0, Shown()); // a song that began again forgot those before
    }

    void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.01)
            host.Step(0.01);
    }
}
