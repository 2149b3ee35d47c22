using Orrik.Foundation;

namespace Velmora.Data;

partial class AchievementDetail
{
    /// <summary>Adds this step to the end of an achievement, and sets the values that depend on it.</summary>
    internal void Init(QuestType targetType, Achievement parent)
    {
        TargetType = targetType;
        ParentAchievement = parent;
        PrevDetail = parent.DetailList.LastOrDefault();
        PrevDetail?.NextDetail = this;
        parent.DetailList.Add(this);

        Goal = parent.Goal.Clone();
        Goal.GoalCount = GoalCount;

        // All adventure steps with the same goal share their texts, which differ only in the numbers.
        if (targetType == QuestType.AdventureMission)
        {
            Name = $"AD_{Goal.goalType}_TITLE".UiLocalize(SequenceOfParent);
            Content = $"AD_{Goal.goalType}_CONTENT".UiLocalize(GoalCount);
        }
        else
        {
            Name = NameId.UiLocalize();
            Content = DescriptionId.UiLocalize();
        }
    }
}
