using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class InGameDisplayTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests(width: 480, height: 270);

    public void Dispose() => host.Dispose();

    /// <summary>Up to the score of the lowest class, its letter is shown transparently.</summary>
    [Theory]
    [InlineData(new[] { 100 }, "C 0.25")]
    [InlineData(new[] { 101 }, "C 1")]
    [InlineData(new[] { 200 }, "C 1")]
    [InlineData(new[] { 401 }, "S 1")]
    [InlineData(new[] { 401, 555 }, "SS 1")]
    public void A_class_is_reached_when_the_score_exceeds_its_limit(int[] scores, string expected)
    {
        var display = Template.Create<UIInGame_Score>(host.UiRoot);
        display.InitializeScoreData([100, 200, 300, 400, 500], 0);
        foreach (int score in scores)
            display.SetScore(score);
        var letter = display.Object.FindAllInChildren<Label>(includeInactive: true).First(static label => label.Italic);
        Assert.Equal(expected, FormattableString.Invariant($"{letter.Text} {letter.Alpha:0.##}"));
    }

    [Fact]
    public void Lost_HP_stays_visible_for_a_moment()
    {
        var display = Template.Create<UIInGame_HP>(host.UiRoot);
        display.SetHP(100, 100);
        // The first bar shows the lost HP behind the second one, which shows the remaining HP.
        var bars = display.Object.FindAllInChildren<Bar>(includeInactive: true).ToList();
        Assert.Equal(2, bars.Count);
        string FormatBars() => FormattableString.Invariant($"{bars[0].Value:0.0} {bars[1].Value:0.0}");

        display.SetHP(50, 100);
        Assert.Equal("1.0 0.5", FormatBars());
        Advance(0.15);
        Assert.Equal("1.0 0.5", FormatBars());
        Advance(0.3); // Half of the animation.
        Assert.Equal("0.8 0.5", FormatBars());
        display.SetHP(90, 100);
        Advance(0.6); // The bar for the lost HP follows in the other direction.
        Assert.Equal("0.9 0.9", FormatBars());
    }

    [Theory]
    [InlineData(99_999, 0)]
    [InlineData(100_000, 1)]
    [InlineData(800_000, 3)]
    public void A_star_lights_up_when_the_score_reaches_its_limit(int score, int stars)
    {
        var display = Template.Create<UIInGame_Adventure>(host.UiRoot);
        display.InitializeScoreData([100_000, 400_000, 800_000], 0);
        display.SetScore(score);
        Assert.Equal(stars, display.Object.FindAllInChildren<Icon>().Count(static star => star.Color == Theme.Gold));
    }

    /// <summary>
    /// The opponent's score grows until the end of the song. The hand leans towards the leading player, by the same
    /// angle at any frame rate.
    /// </summary>
    [Theory]
    [InlineData(400_000, 100, 90_000, 400_000, -1)]
    [InlineData(400_000, 40, 300_000, 217_732, 1)]
    [InlineData(0, 50, 0, 0, 0)]
    public void A_duel_shows_who_leads(int opponentFinalScore, int tick, int score, int opponentScore, int leader)
    {
        double[] frameDurations = [0.005, 0.04];
        var angles = frameDurations
            .Select(frameSeconds =>
            {
                var display = Template.Create<UIInGame_PVPScore>(host.UiRoot);
                display.SetRivalScoreMax(opponentFinalScore);
                display.InitializeScoreData([], 0);
                display.SetTime(tick, 100);
                display.SetScore(score);
                Assert.Contains(
                    $"{opponentScore:N0}",
                    display.Object.FindAllInChildren<Label>().Select(static label => label.Text)
                );
                for (double passed = 0; passed < 2; passed += frameSeconds)
                    host.Step(frameSeconds);
                float angle = display
                    .Object.FindAllInChildren<Widget>()
                    .Select(static widget => widget.Object.EulerAngles.Z)
                    .MaxBy(MathF.Abs);
                display.Object.DestroyNow();
                return angle;
            })
            .ToList();
        Assert.Equal(leader, Math.Abs(angles[0]) < 0.5f ? 0 : Math.Sign(angles[0]));
        Assert.Equal(angles[0], angles[1], 0.5f);
    }

    [Fact]
    public void A_skill_that_is_used_again_while_its_caption_fades_stays_visible()
    {
        var caption = new UIInGame_SkillTypo(0);
        host.UiRoot.With(caption);
        caption.OnExecuteSkill();
        Advance(1);
        caption.OnDismissSkill();
        Advance(0.3);
        caption.OnExecuteSkill();
        Advance(1);
        Assert.True(caption.IsActivated);
        caption.OnDismissSkill();
        Advance(0.6);
        Assert.False(caption.IsActivated);
    }

    /// <summary>
    /// The ring of the leader, who is the first star, is always full. The ring of another star stays full while her
    /// skill is active.
    /// </summary>
    [Fact]
    public void A_ring_charges_until_its_skill_is_used()
    {
        var skills = Template.Create<UIInGame_SkillSystem>(host.UiRoot);
        skills.SetLeaderIdx(0);
        for (int slot = 0; slot < 2; slot++)
            skills.SetSkillType(slot, null, null, isOneTime: false);
        var rings = skills
            .Object.FindAllInChildren<UIInGame_SkillGauge>()
            .Take(2)
            .Select(static gauge => gauge.Object.FindAllInChildren<RingBar>().ElementAt(1))
            .ToList();
        string FormatRings() => FormattableString.Invariant($"{rings[0].Value:0.0} {rings[1].Value:0.0}");

        foreach (int slot in (int[])[0, 1])
            skills.SetSkillGauge(slot, 0.5f);
        Assert.Equal("1.0 0.5", FormatRings());
        skills.OnActiveNormalSkill(1, "", "", null);
        skills.SetSkillGauge(1, 0.2f);
        Assert.Equal("1.0 1.0", FormatRings());
        int dismissed = -1;
        skills.DeactiveNormalSkillEffect(1, 2, slot => dismissed = slot);
        Advance(1.9);
        Assert.Equal((-1, "1.0 1.0"), (dismissed, FormatRings()));
        Advance(0.2);
        Assert.Equal((1, "1.0 0.0"), (dismissed, FormatRings()));
    }

    [Theory]
    [InlineData(50, 0, "0.5 0")]
    [InlineData(100, 0, "0 0")] // A full charge is used at once.
    [InlineData(0, 25, "0 0.25")]
    public void The_ring_of_the_leader_shows_the_charge_and_the_active_skill(float charge, float boost, string expected)
    {
        var display = Template.Create<UIInGame_LeaderSkillGauge_Circle>(host.UiRoot);
        display.SetLeaderSkillGauge(charge, boost, 100);
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                display
                    .Object.FindAllInChildren<RingBar>()
                    .Skip(1)
                    .Select(static ring => FormattableString.Invariant($"{ring.Value}"))
            )
        );
        display.SetLeaderSkillGauge(charge, boost, 0);
        Assert.All(display.Object.FindAllInChildren<RingBar>().Skip(1), static ring => Assert.Equal(0, ring.Value));
    }

    [Fact]
    public void The_icon_of_a_shield_stays_until_the_last_shield_has_ended()
    {
        var icons = Template.Create<UIInGame_Buff>(host.UiRoot);
        int CountIcons() => icons.Object.FindAllInChildren<Image>().Count();
        icons.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        icons.ActiveLeaderSkillIcon(SkillInvokeObjectType.GoodShield);
        icons.InactiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        Assert.Equal(1, CountIcons());
        icons.InactiveLeaderSkillIcon(SkillInvokeObjectType.GoodShield);
        icons.InactiveLeaderSkillIcon(SkillInvokeObjectType.Shield); // Must not count below zero.
        Assert.Equal(0, CountIcons());
        icons.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        Assert.Equal(1, CountIcons());
        icons.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        icons.UpdateBuffEffect(SkillInvokeObjectType.Gold, 12);
        icons.OnReset();
        Assert.Equal(0, CountIcons());
        icons.ActiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        icons.InactiveLeaderSkillIcon(SkillInvokeObjectType.Shield);
        Assert.Equal(0, CountIcons()); // The reset has also ended the shields from before.
    }

    void Advance(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.01)
            host.Step(0.01);
    }
}
