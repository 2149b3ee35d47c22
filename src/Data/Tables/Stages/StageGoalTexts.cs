using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Finds the descriptions of goals among the UI strings, such as "STAGE_GOAL_SCORE_MORE".</summary>
public sealed class StageGoalTexts : IStageGoalDescMapper
{
    public string GetGoalDesc(StageGoal.StageGoalType goalType, int goalValue) =>
        $"STAGE_GOAL_{TableTexts<StageGoal.StageGoalType>.Format(goalType)}".UiLocalize(goalValue);
}
