/*
 * Tests the widget with the level, experience and name of a player. The constructor wires four
 * controls to the component by hand and shows them for an account at level 2. One test changes the
 * account and expects the controls to follow. The other one hands the component a gain, plays its
 * animation and records the callbacks.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class UserStatusTests : IDisposable
{
    static readonly IUserExpMapper levels = PlayerFixture.Tables.UserExpLoader;
    static readonly int maxLevel = levels.GetMaxLevel();

    readonly FrameFixture fixture = new();
    readonly Label level = new();
    readonly Label exp = new();
    readonly Label name = new();
    readonly Bar bar = new();
    readonly UserStatusComponent status;

    public UserStatusTests()
    {
        // Set before the widget is shown, so its first frame already finds this account.
        fixture.Player.User.SetUserAsset(new() { Level = 2, NickName = "Lumi" });
        var widget = new Widget().With(level, exp, name, bar);
        status = widget.Object.Add<UserStatusComponent>();
        status.UserLevelLabel = level;
        status.UserExpLabel = exp;
        status.UserNameLabel = name;
        status.UserExpGaugeProgressBar = bar;
        fixture.Show(widget);
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void The_widget_is_updated_when_the_account_changes()
    {
        Assert.Equal(("02", "00", "Lumi"), (level.Text, exp.Text, name.Text));
        fixture.Player.User.SetUserAsset(
            new()
            {
                Level = 3,
                Exp = levels.GetUserExp(3) / 2,
                NickName = "Theo",
            }
        );
        // Half of the experience for level 3 fills half of the bar. Rounding absorbs a small
        // remainder lost by the division.
        Assert.Equal(("03", 0.5f, "Theo"), (level.Text, MathF.Round(bar.Value, 2), name.Text));
    }

    /// <summary>
    /// The first level, the number of gained levels, the experience points in the last one, and the expected progress.
    /// Levels are relative to the highest one, because the tables may change.
    /// </summary>
    public static TheoryData<int, int, int, float> Gains =>
        new()
        {
            { 1, 2, 5, levels.GetUserExpRatio(3, 5) },
            { 1, 1, 0, 0 },
            { maxLevel - 1, 1, 10, 1 },
            { maxLevel, 0, 10, 0 },
        };

    [Theory, MemberData(nameof(Gains))]
    public void A_gain_is_animated_level_by_level(int firstLevel, int levelCount, int extraExp, float progress)
    {
        List<int> reachedLevels = [];
        int endCount = 0;
        int newLevel = firstLevel + levelCount;
        // For a gain from level 1 to 3, this is the experience of levels 1 and 2. The 5 extra
        // points are added below and count toward level 3.
        int gainedLevelsExp = Enumerable.Range(firstLevel, levelCount).Sum(levels.GetUserExp);
        status.InitForAnimationData(
            new(firstLevel, 0, newLevel, extraExp, gainedLevelsExp + extraExp, levels.GetUserExp(newLevel))
        );
        status.SetLevelUpAction(reachedLevels.Add);
        status.SetExpAniEndAction(() => endCount++);
        status.StartExpAni();
        // 600 frames of 1/60 s give the animation ten seconds to end.
        for (int i = 0; i < 600; i++)
            fixture.Advance();
        // Each gained level is reported once and in order: 2 and 3 for a start at 1. A gain at the
        // highest level reports none, but the end is still reported once.
        Assert.Equal(Enumerable.Range(firstLevel + 1, levelCount), reachedLevels);
        Assert.Equal((1, $"{newLevel:D2}", progress), (endCount, level.Text, bar.Value));
    }
}
