namespace Velmora.Data;

/// <summary>A goal of a stage.</summary>
public sealed partial class StageGoal
{
    /// <summary>The goals of stages in which the player only has to complete the song.</summary>
    public static readonly StageGoal[] ClearOnly = [new(StageGoalType.GL_CLEAR, 0)];

    public StageGoal() { }

    public StageGoal(StageGoalType type, int value)
    {
        GoalType = type;
        GoalValue = value;
    }

    [CsvCompoundListElement("goal_type_")]
    public StageGoalType GoalType { get; set; }

    [CsvCompoundListElement("goal_value_")]
    public int GoalValue { get; set; }
}
