using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lists the general achievements, or those of the current adventure season. Each one consists of several steps, and
/// the next one appears when the reward of the current one was claimed.
/// </summary>
public sealed class AchievementPage(QuestType questType) : QuestPageBase(questType, "MISSION_ACHIEVEMENTS".UiLocalize())
{
    public override string? BadgeKey => "ACHIEVEMENT";

    public override void OnOpen(QuestPopup parent, QuestPopupInitData initData)
    {
        base.OnOpen(parent, initData);
        if (PageType != QuestType.AdventureMission)
            return;
        int seasonId = initData.Player.AdventureManager.GetCurrentSeasonId();
        if (initData.Tables.AdventureManager.GetAdventureUI(seasonId) is { } season)
            Header.Text = "ADVENTURE_ACHIEVEMENT_TITLE".UiLocalize(season.StageName);
    }

    protected override IEnumerable<QuestDataBase> CreateDataList() =>
        Data.Player.QuestManager.CreateAchievementDataList(PageType);

    /// <summary>
    /// Returns the season of an achievement. Those of adventures store its ID as the ID of their goal.
    /// </summary>
    protected override int GetSeasonId(QuestDataBase mission) =>
        mission is AchievementData { QuestType: QuestType.AdventureMission } step
            ? step.AchievementDetail.Goal.GoalId
            : 0;

    /// <summary>
    /// Replaces the claimed step with the next one, and moves the claimed step to the end of the list.
    /// </summary>
    protected override void OnShouldChangeSlotState(QuestDataListItem item)
    {
        var step = ((AchievementData)item.Data).AchievementDetail;
        if (step.GoogleCode != "")
            GPGSAchievementBridge.CompleteAchievement(step.GoogleCode);
        cachedQuestDataList[item.Index] = CreateItem(step.NextDetail ?? step);
        if (step.NextDetail != null)
            cachedQuestDataList.Add(CreateItem(step));
        QuestGrid.Grid.ChangeItem([.. cachedQuestDataList]);
    }

    QuestDataListItem CreateItem(AchievementDetail step) =>
        new(Data.Player.QuestManager.CreateAchievementData(PageType, step));
}
