namespace Velmora.Data;

/// <summary>An event that missions may count. Values of 0 are unspecified.</summary>
/// <param name="GoalCount">
/// How often it happened. Missions that do not add up their events keep the highest value instead. It is 0 if a mission
/// counts nothing, but is completed by a state, such as the completion of all stages.
/// </param>
public readonly record struct QuestCondition(
    GoalType GoalType,
    int GoalCount = 1,
    GoalSubType SubType = GoalSubType.GST_NONE,
    int GoalValue = 0,
    int GoalId = 0,
    int GoalGrade = 0
)
{
    /// <summary>
    /// Whether missions count the event while a story is playing. Most events are then only a part of the story.
    /// </summary>
    public bool CountsInStory => GoalType is GoalType.GT_CLEAR_EPISODE or GoalType.GT_PLAYER_LEVEL;
}

/// <summary>Determines which missions count an event, and how. Shared by the game and the server.</summary>
public static class QuestGoalExtensions
{
    /// <summary>
    /// Returns the goal for songs and stars of an element, or null for stars that only support others.
    /// </summary>
    public static GoalSubType? GetGoalSubType(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => GoalSubType.GST_VOCAL,
            ElementType.EL_DANCE => GoalSubType.GST_DANCE,
            ElementType.EL_SESSION => GoalSubType.GST_SESSION,
            _ => null,
        };

    /// <summary>
    /// Returns the goal for a kind of lesson, or <see cref="GoalSubType.GST_NONE"/> if missions do not distinguish it.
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

    /// <summary>Whether an event counts for a goal. If the goal has no ID, grade or value, any one matches.</summary>
    /// <param name="matchedExceptValue">Whether everything except the value matches.</param>
    public static bool MatchedQuest(this QuestGoal? goal, in QuestCondition condition, out bool matchedExceptValue)
    {
        matchedExceptValue = false;
        if (goal == null || condition.GoalType != goal.goalType || condition.SubType != goal.goalSubType)
            return false;

        // GT_QUICK_SONG_MISSION_100 ignores the ID here: the quest managers of the game and the server check its song.
        bool matchesId =
            goal.GoalId == 0 || condition.GoalId == goal.GoalId || goal.goalType == GoalType.GT_QUICK_SONG_MISSION_100;
        bool matchesGrade = goal.GoalGrade == 0 || condition.GoalGrade == goal.GoalGrade;
        matchedExceptValue = matchesId && matchesGrade;
        return matchedExceptValue && (goal.GoalValue == 0 || condition.GoalValue >= goal.GoalValue);
    }

    /// <summary>Returns the new count of a daily mission, a mission of a song or an achievement.</summary>
    public static int GetUpdatedCount(this GoalCountMethod method, int count, in QuestCondition condition) =>
        method switch
        {
            GoalCountMethod.GCM_ADD => count + condition.GoalCount,
            GoalCountMethod.GCM_ASSIGN => Math.Max(count, condition.GoalCount),
            // Only missions of play events use GCM_MAX, and GetUpdatedPlayEventCount() handles them.
            _ => count,
        };

    /// <summary>
    /// Returns the new count of a mission of a play event. Some of these missions add up the points of scores.
    /// </summary>
    public static int GetUpdatedPlayEventCount(this QuestGoal goal, int count, in QuestCondition condition)
    {
        var added = goal.goalSubType == GoalSubType.GST_SCORE_ACCUM ? condition.GoalValue : condition.GoalCount;
        return goal.GoalCountMethod switch
        {
            GoalCountMethod.GCM_ASSIGN => Math.Max(count, added),
            // A negative value counts as progress, too, but not beyond the goal.
            GoalCountMethod.GCM_MAX when added < 0 && goal.GoalCount > 0 => Math.Min(count - added, goal.GoalCount),
            _ => count + added,
        };
    }
}
