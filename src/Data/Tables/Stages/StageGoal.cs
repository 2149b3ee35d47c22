namespace Velmora.Data;

/// <summary>What a play must reach.</summary>
public sealed partial class StageGoal
{
    /// <summary>For stages that only have to be played through.</summary>
    public static readonly StageGoal[] ClearOnly = [new(StageGoalType.GL_CLEAR, 0)];

    public StageGoal() { }

    public StageGoal(StageGoalType type, int value) => (GoalType, GoalValue) = (type, value);

    [CsvCompoundListElement("goal_type_")]
    public StageGoalType GoalType { get; set; }

    [CsvCompoundListElement("goal_value_")]
    public int GoalValue { get; set; }
}
