using Orrik.Foundation;

namespace Velmora.Data;

partial class AchievementDetail
{
    /// <summary>Makes this the achievement's next step.</summary>
    internal void Init(QuestType targetType, Achievement parent)
    {
        (TargetType, ParentAchievement, PrevDetail) = (targetType, parent, parent.DetailList.LastOrDefault());
        PrevDetail?.NextDetail = this;
        parent.DetailList.Add(this);

        Goal = parent.Goal.Clone();
        Goal.GoalCount = GoalCount;

        // Steps of the adventure share their texts: they only differ in their numbers.
        (Name, Content) =
            targetType == QuestType.AdventureMission
                ? (
                    $"AD_{Goal.goalType}_TITLE".UiLocalize(SequenceOfParent),
                    $"AD_{Goal.goalType}_CONTENT".UiLocalize(GoalCount)
                )
                : (NameId.UiLocalize(), DescriptionId.UiLocalize());
    }
}
