using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Shared by all types of missions: completing a mission, and badges for rewards that can be collected.
partial class VLUQuestManager
{
    /// <summary>Identifies a mission in the badge tree, with a key such as "DailyMission$12".</summary>
    sealed record QuestTickerTerminal(QuestType Type, int Id) : ITickerTerminal
    {
        public string TickerKey => $"{Type}${Id}";
    }

    /// <summary>
    /// Returns whether an action has just completed a mission. The record must already contain the new count.
    /// </summary>
    bool TryComplete(QuestCondition condition, QuestBase mission, IUserQuestRecord record)
    {
        bool isCompleted = ReachesGoal(condition, mission, record);
        record.BeforeCount = record.Count;
        return isCompleted;
    }

    /// <summary>
    /// Returns whether an action has just completed a mission, without preparing the record for the next action. This
    /// allows checking several steps that share a record. For two types of goals the current state is checked, not the
    /// count.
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

    /// <summary>
    /// Returns whether the last action has reached the required count. If not, the listeners will be notified of the
    /// progress.
    /// </summary>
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
