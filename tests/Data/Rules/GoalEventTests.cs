/*
 * Checks how a quest goal decides whether an event concerns it and how the event changes its
 * count. MatchedQuest compares type, subtype and the values that the goal specifies.
 * GetUpdatedCount and GetUpdatedPlayEventCount then calculate the new count, and they treat the
 * same counting method differently. The goals come from CreateGoal, so a test names only the
 * values it depends on.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class GoalEventTests
{
    /// <summary>
    /// The zeros mean "not specified". CreateDummy takes its arguments in another order, with
    /// subtype and grade before the ID, so a mix-up of these integers would still compile.
    /// </summary>
    static QuestGoal CreateGoal(
        GoalType type = GoalType.GT_SCORE,
        int id = 0,
        int grade = 0,
        int value = 0,
        int count = 10,
        GoalCountMethod method = GoalCountMethod.GCM_ADD,
        GoalSubType subType = default
    ) => QuestGoal.CreateDummy(type, subType, grade, id, value, count, method);

    /// <summary>
    /// The out value tells whether everything but the value agrees. With a goal value of 900, an
    /// event with 899 does not match, yet matchesExceptValue is true. A wrong ID or grade makes
    /// both false.
    /// </summary>
    [Theory]
    [InlineData(900, 0, 0, 900, 7, 3, true, true)] // Unspecified values match anything.
    [InlineData(900, 0, 0, 899, 7, 3, false, true)]
    [InlineData(0, 5, 0, 0, 5, 3, true, true)]
    [InlineData(0, 5, 0, 0, 6, 3, false, false)]
    [InlineData(0, 0, 4, 0, 5, 3, false, false)]
    public void Events_match_a_goal_if_all_specified_values_agree(
        int value,
        int id,
        int grade,
        int eventValue,
        int eventId,
        int eventGrade,
        bool matched,
        bool exceptValue
    )
    {
        var goal = CreateGoal(id: id, grade: grade, value: value);
        var condition = new QuestCondition(
            GoalType.GT_SCORE,
            GoalValue: eventValue,
            GoalId: eventId,
            GoalGrade: eventGrade
        );
        bool matches = goal.MatchedQuest(condition, out bool matchesExceptValue);
        Assert.Equal((matched, exceptValue), (matches, matchesExceptValue));
    }

    [Fact]
    public void Events_of_another_type_never_match_and_only_song_missions_ignore_the_ID()
    {
        Assert.False(CreateGoal().MatchedQuest(new(GoalType.GT_COMBO)));
        // The goal has the default subtype, so an event with another subtype does not match even
        // though the type is the same.
        Assert.False(CreateGoal().MatchedQuest(new(GoalType.GT_SCORE, SubType: GoalSubType.GST_CASH)));
        Assert.True(
            CreateGoal(GoalType.GT_QUICK_SONG_MISSION_100, id: 5)
                .MatchedQuest(new(GoalType.GT_QUICK_SONG_MISSION_100, GoalId: 6))
        );
        // A null goal matches nothing and does not throw, so callers need no check of their own.
        Assert.False(((QuestGoal?)null).MatchedQuest(new(GoalType.GT_SCORE)));
    }

    /// <summary>
    /// GCM_ASSIGN keeps the highest count: 4, 12 and 3 give 12, as the later 3 does not lower it.
    /// GCM_MAX leaves the count unchanged here.
    /// </summary>
    [Theory]
    [InlineData(GoalCountMethod.GCM_ADD, 19)]
    [InlineData(GoalCountMethod.GCM_ASSIGN, 12)]
    [InlineData(GoalCountMethod.GCM_MAX, 0)]
    public void Counts_are_added_or_replaced_depending_on_the_method(GoalCountMethod method, int expected) =>
        Assert.Equal(
            expected,
            ((int[])[4, 12, 3]).Aggregate(
                0,
                (count, gained) => method.GetUpdatedCount(count, new(GoalType.GT_SCORE, gained))
            )
        );

    /// <summary>
    /// All cases start from a count of 2 and a goal of 10. GST_SCORE_ACCUM adds the event's value
    /// instead of the gained count, 2 + 900 = 902, without stopping at 10. GCM_ASSIGN keeps 2
    /// because 1 is lower. GCM_MAX adds the amount without its sign, so 3 and -3 both give 5, and
    /// -300 stops at 10.
    /// </summary>
    [Theory]
    [InlineData(GoalCountMethod.GCM_ADD, GoalSubType.GST_NONE, 3, 5)]
    [InlineData(GoalCountMethod.GCM_ADD, GoalSubType.GST_SCORE_ACCUM, 3, 902)]
    [InlineData(GoalCountMethod.GCM_ASSIGN, GoalSubType.GST_NONE, 1, 2)]
    [InlineData(GoalCountMethod.GCM_MAX, GoalSubType.GST_NONE, 3, 5)]
    [InlineData(GoalCountMethod.GCM_MAX, GoalSubType.GST_NONE, -3, 5)]
    [InlineData(GoalCountMethod.GCM_MAX, GoalSubType.GST_NONE, -300, 10)]
    public void Missions_of_play_events_have_their_own_counting_rules(
        GoalCountMethod method,
        GoalSubType subType,
        int gained,
        int expected
    ) =>
        Assert.Equal(
            expected,
            CreateGoal(method: method, subType: subType)
                .GetUpdatedPlayEventCount(2, new(GoalType.GT_SCORE, gained, subType, GoalValue: 900))
        );
}
