namespace Velmora.Data;

/// <summary>Something that happened and that missions may count. What is 0 says nothing.</summary>
/// <param name="GoalCount">How often it happened, or what a mission that doesn't add takes over.</param>
public readonly record struct QuestCondition(
    GoalType GoalType,
    int GoalCount = 1,
    GoalSubType SubType = GoalSubType.GST_NONE,
    int GoalValue = 0,
    int GoalId = 0,
    int GoalGrade = 0
)
{
    /// <summary>Everything else is part of the tale while a story runs.</summary>
    public bool CountsInStory => GoalType is GoalType.GT_CLEAR_EPISODE or GoalType.GT_PLAYER_LEVEL;
}

/// <summary>Which missions count an event, and how. Game and server count alike.</summary>
public static class QuestGoalExtensions
{
    /// <summary>By which songs and stars of an element are told apart; null for those who only help others.</summary>
    public static GoalSubType? GetGoalSubType(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => GoalSubType.GST_VOCAL,
            ElementType.EL_DANCE => GoalSubType.GST_DANCE,
            ElementType.EL_SESSION => GoalSubType.GST_SESSION,
            _ => null,
        };

    /// <summary>
    /// What a lesson counts as; <see cref="GoalSubType.GST_NONE"/> for one that no mission tells apart.
    /// </summary>
    public static GoalSubType GetGoalSubType(this StaffExpType lesson) =>
        lesson switch
        {
            StaffExpType.EXP => GoalSubType.GST_LEVEL_EXP,
            StaffExpType.VOCAL_EXP or StaffExpType.DANCER_EXP or StaffExpType.SESSION_EXP =>
                GoalSubType.GST_ATTRIBUTE_EXP,
            StaffExpType.SKILL_EXP => GoalSubType.GST_SKILL_EXP,
            _ => GoalSubType.GST_NONE,
        };

    public static bool MatchedQuest(this QuestGoal? goal, in QuestCondition condition) =>
        goal.MatchedQuest(condition, out _);

    /// <summary>A goal that names no id, grade or value takes any.</summary>
    /// <param name="matchedExceptValue">True also when the event is the right one, only not enough.</param>
    public static bool MatchedQuest(this QuestGoal? goal, in QuestCondition condition, out bool matchedExceptValue)
    {
        matchedExceptValue =
            goal != null
            && condition.GoalType == goal.goalType
            && condition.SubType == goal.goalSubType
            && (
                goal.GoalId == 0
                || condition.GoalId == goal.GoalId
                || goal.goalType == GoalType.GT_QUICK_SONG_MISSION_100
            )
            && (goal.GoalGrade == 0 || condition.GoalGrade == goal.GoalGrade);
        return matchedExceptValue && (goal!.GoalValue == 0 || condition.GoalValue >= goal.GoalValue);
    }

    /// <summary>The new count of a mission of the day, a song's mission or an achievement.</summary>
    public static int GetUpdatedCount(this GoalCountMethod method, int count, in QuestCondition condition) =>
        method switch
        {
            GoalCountMethod.GCM_ADD => count + condition.GoalCount,
            GoalCountMethod.GCM_ASSIGN => Math.Max(count, condition.GoalCount),
            _ => count, // a maximum is the server's to find
        };

    /// <summary>The new count of a mission of a play event. Some count the points of a score.</summary>
    public static int GetUpdatedPlayEventCount(this QuestGoal goal, int count, in QuestCondition condition)
    {
        var added = goal.goalSubType == GoalSubType.GST_SCORE_ACCUM ? condition.GoalValue : condition.GoalCount;
        return goal.GoalCountMethod switch
        {
            GoalCountMethod.GCM_ASSIGN => Math.Max(count, added),
            GoalCountMethod.GCM_MAX when added < 0 && goal.GoalCount > 0 => Math.Min(count - added, goal.GoalCount),
            _ => count + added,
        };
    }
}
