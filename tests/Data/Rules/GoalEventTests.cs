using Velmora.Data;

namespace Velmora.Tests;

public sealed class GoalEventTests
{
    static QuestGoal Goal(
        GoalType type = GoalType.GT_SCORE,
        int id = 0,
        int grade = 0,
        int value = 0,
        int count = 10,
        GoalCountMethod method = GoalCountMethod.GCM_ADD,
        GoalSubType sub = default
    ) => QuestGoal.CreateDummy(type, sub, grade, id, value, count, method);

    [Theory]
    [InlineData(900, 0, 0, 900, 7, 3, true, true)] // what the goal leaves out, it doesn't ask for
    [InlineData(900, 0, 0, 899, 7, 3, false, true)]
    [InlineData(0, 5, 0, 0, 5, 3, true, true)]
    [InlineData(0, 5, 0, 0, 6, 3, false, false)]
    [InlineData(0, 0, 4, 0, 5, 3, false, false)]
    public void A_goal_asks_for_what_it_names(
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
        var goal = Goal(id: id, grade: grade, value: value);
        Assert.Equal(
            (matched, exceptValue),
            (goal.MatchedQuest(new(GoalType.GT_SCORE, 1, default, eventValue, eventId, eventGrade), out var near), near)
        );
    }

    [Fact]
    public void Kinds_must_agree_and_only_song_missions_ignore_the_song()
    {
        Assert.False(Goal().MatchedQuest(new(GoalType.GT_COMBO)));
        Assert.False(Goal().MatchedQuest(new(GoalType.GT_SCORE, SubType: GoalSubType.GST_CASH)));
        Assert.True(
            Goal(GoalType.GT_QUICK_SONG_MISSION_100, id: 5)
                .MatchedQuest(new(GoalType.GT_QUICK_SONG_MISSION_100, GoalId: 6))
        );
        Assert.False(((QuestGoal?)null).MatchedQuest(new(GoalType.GT_SCORE)));
    }

    [Theory]
    [InlineData(GoalCountMethod.GCM_ADD, 19)]
    [InlineData(GoalCountMethod.GCM_ASSIGN, 12)]
    [InlineData(GoalCountMethod.GCM_MAX, 0)]
    public void Events_add_up_or_replace(GoalCountMethod method, int expected) =>
        Assert.Equal(
            expected,
            ((int[])[4, 12, 3]).Aggregate(0, (count, gained) => method.Count(count, new(GoalType.GT_SCORE, gained)))
        );

    [Theory]
    [InlineData(GoalCountMethod.GCM_ADD, GoalSubType.GST_NONE, 3, 5)]
    [InlineData(GoalCountMethod.GCM_ADD, GoalSubType.GST_SCORE_ACCUM, 3, 902)]
    [InlineData(GoalCountMethod.GCM_ASSIGN, GoalSubType.GST_NONE, 1, 2)]
    [InlineData(GoalCountMethod.GCM_MAX, GoalSubType.GST_NONE, 3, 5)]
    [InlineData(GoalCountMethod.GCM_MAX, GoalSubType.GST_NONE, -3, 5)]
    [InlineData(GoalCountMethod.GCM_MAX, GoalSubType.GST_NONE, -300, 10)]
    public void Missions_of_events_count_in_their_own_way(
        GoalCountMethod method,
        GoalSubType sub,
        int gained,
        int expected
    ) =>
        Assert.Equal(
            expected,
            Goal(method: method, sub: sub).CountForPlayEvent(2, new(GoalType.GT_SCORE, gained, sub, 900))
        );
}
