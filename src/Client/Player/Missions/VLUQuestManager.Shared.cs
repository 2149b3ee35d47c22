using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What the families share: when a deed completes a mission, and the badge of a reward that waits.
partial class VLUQuestManager
{
    /// <summary>A mission as the tree of badges knows it, such as "DailyMission$12".</summary>
    sealed record QuestTickerTerminal(QuestType Type, int Id) : ITickerTerminal
    {
        public string TickerKey => $"{Type}${Id}";
    }

    /// <summary>
    /// Whether the mission is completed just now. The record has counted the deed already, and the next one goes on
    /// from there.
    /// </summary>
    bool TryComplete(QuestCondition condition, QuestBase mission, IUserQuestRecord record)
    {
        var isCompleted = ReachesGoal(condition, mission, record);
        record.BeforeCount = record.Count;
        return isCompleted;
    }

    /// <summary>
    /// The same for one of several steps that share the record. Two kinds ask how things stand instead of counting.
    /// </summary>
    bool ReachesGoal(QuestCondition condition, QuestBase mission, IUserQuestRecord record) =>
        mission.Goal.MatchedQuest(condition)
        && mission.Goal.goalType switch
        {
            GoalType.GT_QUICK_SONG_MISSION_100 => TryCompleteByState(
                mission,
                record,
                userQuickPlayMapper?.IsAllCompleteQuickPlayMission(condition.GoalId) == true
            ),
            GoalType.GT_ADV_CLEAR_STAGE_ALL => TryCompleteByState(
                mission,
                record,
                userAdventureMapper?.CheckCurrentSeasonStageAllClear() == true
            ),
            _ => ReachesGoalCount(mission, record),
        };

    static bool TryCompleteByState(QuestBase mission, IUserQuestRecord record, bool isDone)
    {
        if (!isDone || record.Count >= mission.Goal.GoalCount)
            return false;
        record.Count = mission.Goal.GoalCount;
        return true;
    }

    bool ReachesGoalCount(QuestBase mission, IUserQuestRecord record)
    {
        if (record.BeforeCount >= mission.Goal.GoalCount)
        {
            Debug.Log($"Already completed Quest {mission.QuestType} : {mission.Content}");
            return false;
        }
        Debug.Log($"Update Quest {mission.QuestType} : {mission.Content} : {record.BeforeCount} -> {record.Count}");
        if (record.Count >= mission.Goal.GoalCount)
            return true;
        questBaselistForListener.Add(mission);
        return false;
    }

    void AddCompleted(QuestBase mission, List<QuestBase> completed)
    {
        completed.Add(mission);
        questBaselistForListener.Add(mission);
    }

    bool IsOpen(string menu) => userMenuContentsMapper?.GetMenuContentsState(menu) == MenuState.ST_UNLOCK;

    static bool CanClaim(QuestDataBase entry, string key) =>
        entry.CanClaim && new QuestTickerTerminal(entry.QuestType, entry.Id).TickerKey == key;

    static void ShowToast(string title, QuestBase mission) =>
        WebRequest2.UI.ShowBottomToast(title.UiLocalize(), mission.Content);

    static TickerNode FindNode(string key) => TickerManager.Instance.FindNode(key);
}
