namespace Velmora.Data;

/// <summary>The goal of a mission: what is counted, and up to which number.</summary>
public sealed class QuestGoal
{
    // csharpier-ignore-start
    [CsvCompoundElement("goal_type")] public GoalType goalType { get; set; }
    [CsvCompoundElement("goal_sub_type")] public GoalSubType goalSubType { get; set; }
    [CsvCompoundElement("goal_grade")] public int GoalGrade { get; set; }
    [CsvCompoundElement("goal_id")] public int GoalId { get; set; }
    [CsvCompoundElement("goal_value")] public int GoalValue { get; set; }
    [CsvCompoundElement("goal_count")] public int GoalCount { get; set; }
    [CsvCompoundElement("goal_count_method")] public GoalCountMethod GoalCountMethod { get; set; }
    // csharpier-ignore-end

    public QuestGoal Clone() => (QuestGoal)MemberwiseClone();

    /// <summary>Creates a goal that is not from a table.</summary>
    public static QuestGoal CreateDummy(
        GoalType goalType,
        GoalSubType goalSubType,
        int goalGrade,
        int goalId,
        int goalValue,
        int goalCount,
        GoalCountMethod goalCountMethod
    ) =>
        new()
        {
            goalType = goalType,
            goalSubType = goalSubType,
            GoalGrade = goalGrade,
            GoalId = goalId,
            GoalValue = goalValue,
            GoalCount = goalCount,
            GoalCountMethod = goalCountMethod,
        };

    /// <summary>
    /// Creates the goal of an event's mission. Both the game and the server use this method, so that they count alike.
    /// </summary>
    public static QuestGoal CreateForEvent(GoalType type, GoalSubType subType, int value, int count) =>
        CreateDummy(type, subType, goalGrade: 0, goalId: 0, value, count, GoalCountMethod.GCM_MAX);

    public static QuestGoal CreateDummy(GoalType type, int value) => new() { goalType = type, GoalValue = value };
}

// csharpier-ignore-start
/// <summary>A reward of a record that has only one.</summary>
public sealed class RewardBase
{
    [CsvCompoundElement("reward_type")] public RewardType RewardType { get; set; }
    [CsvCompoundElement("reward_id")] public int RewardId { get; set; }
    [CsvCompoundElement("reward_value")] public int RewardValue { get; set; }
}

/// <summary>One of several rewards of a record. Unused ones have the type <see cref="RewardType.RT_NONE"/>.</summary>
public sealed class RewardBaseList
{
    [CsvCompoundListElement("reward_type_")] public RewardType RewardType { get; set; }
    [CsvCompoundListElement("reward_id_")] public int Id { get; set; }
    [CsvCompoundListElement("reward_value_")] public int Value { get; set; }
}

/// <summary>One of several rewards of a record, with a random amount.</summary>
public sealed class RewardBaseListRangeValue
{
    [CsvCompoundListElement("reward_type_")] public RewardType RewardType { get; set; }
    [CsvCompoundListElement("reward_id_")] public int Id { get; set; }
    [CsvCompoundListElement("reward_value_min_")] public int ValueMin { get; set; }
    [CsvCompoundListElement("reward_value_max_")] public int ValueMax { get; set; }
}
// csharpier-ignore-end
