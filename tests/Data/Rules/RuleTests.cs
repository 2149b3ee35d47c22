/*
 * Checks three small calculations: balances that recharge over time, the class a score reaches,
 * and account levels gained from experience. The recharge cases use a fixed time, so no result
 * depends on the clock. The level cases share AccountLevels, a tiny table of three levels, and
 * also check that two separate calculations of the remaining experience agree.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class RuleTests
{
    static readonly DateTime now = new(2026, 1, 1, 12, 0, 0);

    /// <summary>
    /// With 600 seconds between charges, a charge due 1250 seconds ago means charges at -1250, -650
    /// and -50, so the next is due at +550. That rhythm is kept even if the balance becomes full. A
    /// balance that was already full or above the maximum stays as it is, and its next charge is
    /// 600 seconds from now.
    /// </summary>
    [Theory]
    [InlineData(3, 5, -1250, 5, 550)] // Three charges were due, but the maximum allows only two.
    [InlineData(3, 10, -30, 4, 570)]
    [InlineData(3, 10, 30, 3, 30)]
    [InlineData(10, 10, -30, 10, 600)] // A full balance waits for a whole interval.
    [InlineData(12, 10, -30, 12, 600)]
    public void Balances_recharge_over_time(
        int value,
        int max,
        int secondsUntilCharge,
        int expectedValue,
        int expectedSeconds
    ) =>
        Assert.Equal(
            (expectedValue, now.AddSeconds(expectedSeconds)),
            Recharge.Calculate(value, max, now.AddSeconds(secondsUntilCharge), now, intervalSeconds: 600, amount: 1)
        );

    /// <summary>
    /// A limit belongs to the higher class, so 200 is already ClassB. There is nothing below
    /// ClassC: a score of 0 gets it too, although its limit is 100.
    /// </summary>
    [Theory]
    [InlineData(0, ClassType.ClassC)]
    [InlineData(199, ClassType.ClassC)]
    [InlineData(200, ClassType.ClassB)]
    [InlineData(300, ClassType.ClassA)]
    [InlineData(399, ClassType.ClassA)]
    [InlineData(400, ClassType.ClassS)]
    [InlineData(500, ClassType.ClassSS)]
    public void Scores_reach_the_highest_class_they_are_sufficient_for(int score, ClassType reached) =>
        Assert.Equal(
            reached,
            new SongPatternBase
            {
                scoreBaseForC = 100,
                scoreBaseForB = 200,
                scoreBaseForA = 300,
                scoreBaseForS = 400,
                scoreBaseForSS = 500,
            }.GetClassType(score)
        );

    /// <summary>Level 1 requires 100 experience, level 2 requires 200, and level 3 is the highest.</summary>
    [Theory]
    [InlineData(1, 0, 99, 1, 99)]
    [InlineData(1, 50, 50, 2, 0)]
    [InlineData(1, 0, 310, 3, 10)]
    [InlineData(3, 10, 500, 3, 510)]
    public void Accounts_gain_levels_and_keep_the_remaining_experience(
        int level,
        int exp,
        int gained,
        int newLevel,
        int newExp
    ) => Assert.Equal((newLevel, newExp), new AccountLevels().AddUserExp(level, exp, gained));

    /// <summary>The server sends only the new level, and the game calculates the remaining experience.</summary>
    [Theory]
    [InlineData(50)]
    [InlineData(260)]
    [InlineData(900)]
    public void Game_and_server_calculate_the_same_remaining_experience(int gained)
    {
        // The start is 50 experience at level 1. Gaining 260 makes 310, which pays 100 and 200 for
        // two levels and leaves 10 at level 3.
        var (level, remaining) = new AccountLevels().AddUserExp(1, 50, gained);

        // The last argument is the experience counted from the old level, before the cost of any
        // level is taken off.
        Assert.Equal(remaining, new AccountLevels().GetExpAfterLevelUp(1, level, 50 + gained));
    }

    sealed class AccountLevels : IUserExpMapper
    {
        /// <summary>
        /// The experience needed to leave a level. The highest level has 0, so the calculation must
        /// stop there instead of paying 0 forever.
        /// </summary>
        public int GetUserExp(int level) => level < 3 ? level * 100 : 0;

        public int GetMaxLevel() => 3;

        /// <summary>
        /// This and the members below throw, so a test fails if the calculation begins to depend on
        /// them.
        /// </summary>
        public int GetUserLevel(int exp) => throw new NotSupportedException();

        public bool IsUserLevelChanged(int level, int newExp) => throw new NotSupportedException();

        public float GetUserExpRatio(int level, int exp) => throw new NotSupportedException();

        public int GetRemainExp(int level, int exp) => throw new NotSupportedException();
    }
}
