using Orrik.Foundation;

namespace Velmora.Data;

partial class AchievementDetail
{
    /// <summary>Adds this step to the end of an achievement, and sets the values that depend on it.</summary>
    internal void Init(QuestType targetType, Achievement parent)
    {
        (TargetType, ParentAchievement, PrevDetail) = (targetType, parent, parent.DetailList.LastOrDefault());
        PrevDetail?.NextDetail = this;
        parent.DetailList.Add(this);

        Goal = parent.Goal.Clone();
        Goal.GoalCount = GoalCount;
        (Name, Content) =
            targetType == QuestType.AdventureMission
                ? (
                    $"AD_{Goal.goalType}_TITLE".UiLocalize(SequenceOfParent),
                    $"AD_{Goal.goalType}_CONTENT".UiLocalize(GoalCount)
                )
                : (NameId.UiLocalize(), DescriptionId.UiLocalize());
    }
}
