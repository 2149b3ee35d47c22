using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The texts of goals on screens, such as "STAGE_GOAL_SCORE_MORE" with the score.</summary>
public sealed class StageGoalTexts : IStageGoalDescMapper
{
    public string GetGoalDesc(StageGoal.StageGoalType goalType, int goalValue) =>
        $"STAGE_GOAL_{TableTexts<StageGoal.StageGoalType>.Format(goalType)}".UiLocalize(goalValue);
}
