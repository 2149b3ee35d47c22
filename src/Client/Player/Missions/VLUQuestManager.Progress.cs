/*
 * Turns an action of the player into conditions and runs each through the checks for daily
 * missions, song unlocks, achievements, adventures, collections and events. A check first raises
 * the count of a record, then compares the old BeforeCount and the new Count with the goal, and
 * only then sets BeforeCount to Count. This order is what makes a mission complete once. Completed
 * missions gather in one list that Check returns, while questBaselistForListener also takes
 * missions that have only advanced.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What the player does, and what it completes.
partial class VLUQuestManager
{
    /// <summary>
    /// While a story runs, only cleared episodes and player levels count. Null means that the
    /// action was not checked, an empty list that it completed nothing.
    /// </summary>
    public IReadOnlyList<QuestBase>? CheckQuest(GoalType type, int count, GoalSubType subType = default, int value = 0, int id = 0, int grade = 0) =>
        WebRequest2.Front.IsStoryRunning && type is not (GoalType.GT_CLEAR_EPISODE or GoalType.GT_PLAYER_LEVEL) ? null : Check([new(type, count, subType, value, id, grade)]);

    public IReadOnlyList<QuestBase> CheckQuest(IPlayedStage play) => Check(PlayGoals.Of(play, userQuickPlayMapper?.IsFirstClearSong(play.CurrentStage.SongId) == true));

    List<QuestBase> Check(IEnumerable<QuestCondition> conditions)
    {
        List<QuestBase> completed = [];
        // Without tables, the listener is not called either.
        if (questMapper == null) return completed;
        foreach (var condition in conditions)
        {
            CheckDailyMissionCondition(questMapper, condition, completed);
            CheckSongUnlockMissionCondition(questMapper, condition, completed);
            CheckAchievementCondition(QuestType.Achievement, condition, completed);
            CheckAchievementCondition(QuestType.AdventureMission, condition, completed);
            CheckCollectionQuestCondition(questMapper, condition, completed);
            CheckMgMissionCondition(condition, completed);
        }
        // The listener is called in any case, because missions can advance without being
        // completed.
        if (completed.Count > 0) EvaluateTicker();
        InvokeQuestProgressListener();
        return completed;
    }

    /// <summary>Some missions count how many others were completed.</summary>
    void CheckDailyMissionCondition(IQuestMapper tables, QuestCondition condition, List<QuestBase> completed)
    {
        foreach (var today in userDailyMissionRecordList.Values)
        {
            if (tables.DailyMissionMapper.GetMissionBase(today.Id) is not { } row || !row.Goal.MatchedQuest(condition)) continue;
            // Adding a record here doesn't disturb the loop, which walks the other dictionary.
            if (!userDailyMissionRewardRecordList.TryGetValue(row.Id, out var record)) userDailyMissionRewardRecordList.Add(row.Id, record = new(row.Id, 0));
            record.Count = row.Goal.GoalCountMethod.Count(record.Count, condition);
            if (!Completes(row, condition, record)) continue;
            Complete(row, completed);
            ShowToast("DAILYMISSION_TOAST_TITLE", row);
            // The recursion ends because Completes has already raised BeforeCount to the goal or
            // above, so a completed mission isn't completed again by the nested call.
            CheckDailyMissionCondition(tables, new(GoalType.GT_DAILY_MISSION), completed);
        }
    }

    /// <summary>The steps of an achievement share its count. Missions of an adventure belong to its season.</summary>
    void CheckAchievementCondition(QuestType type, QuestCondition condition, List<QuestBase> completed)
    {
        // Works on a copy, so the checks that follow still get the condition without a season. A
        // GoalId other than 0 is kept.
        if (type == QuestType.AdventureMission && condition.GoalId == 0) condition = condition with { GoalId = userAdventureMapper?.GetCurrentSeasonId() ?? 0 };
        foreach (var row in AchievementsOf(type))
        {
            if (!row.Goal.MatchedQuest(condition)) continue;
            var records = userARecordList[type];
            if (!records.TryGetValue(row.AchievementId, out var record)) records.Add(row.AchievementId, record = new(row.AchievementId, 0));
            record.Count = row.Goal.GoalCountMethod.Count(record.Count, condition);
            foreach (var step in row.DetailList)
            {
                // Calls CheckCondition and not Completes, because BeforeCount must keep its old
                // value until all steps are compared. If the count goes from 8 to 25, the steps
                // for 10 and 20 complete now and the step for 30 only advances.
                if (!CheckCondition(step, condition, record)) continue;
                completed.Add(step);
                // The flag holds back the toast alone. The step is in the list of completed ones
                // either way.
                if (!delayedAchievementNotice) ShowToast("ACHIVEMENT_TOAST_TITLE", step);
            }
            record.BeforeCount = record.Count;
        }
    }

    void CheckCollectionQuestCondition(IQuestMapper tables, QuestCondition condition, List<QuestBase> completed)
    {
        foreach (var row in tables.CollectionGroupMapper.GetMissionBaseList())
        {
            var matched = row.Goal.MatchedQuest(condition, out var matchedExceptValue);
            if (!matchedExceptValue) continue;
            if (!userCollectionGroupQuestRecordList.TryGetValue(row.Id, out var record)) userCollectionGroupQuestRecordList.Add(row.Id, record = new(row));
            // The right side is read before anything is assigned, so BeforeValue gets the old
            // Value: 70 and a new 85 become 70 and 85.
            if (!matched) // how near she came
            {
                (record.BeforeValue, record.Value) = (record.Value, Math.Max(record.Value, condition.GoalValue));
                continue;
            }
            if (record.Status) continue;
            record.Count += condition.GoalCount;
            // If more repetitions are needed, Value keeps what exceeds the required value: 95 with
            // a goal of 80 leaves 15.
            if (!Completes(row, condition, record))
            {
                (record.BeforeValue, record.Value) = (0, condition.GoalValue - row.Goal.GoalValue);
                continue;
            }
            (record.Value, record.BeforeValue, record.Status) = (row.Goal.GoalValue, row.Goal.GoalValue, true);
            Complete(row, completed);
            // Relies on the Status set above, since this call looks for records that are not
            // completed.
            CheckCollectionGroup(tables, row);
        }
    }

    /// <summary>A task is done once it is done with all stars of the group.</summary>
    void CheckCollectionGroup(IQuestMapper tables, CharacterCollectionGroupQuest quest)
    {
        var key = (quest.GroupId, quest.QuestId);
        var records = userCollectionGroupQuestRecordList.Values.Where(record => (record.GroupId, record.QuestId) == key).ToArray();
        // Stars without progress have no record, so the number of records has to equal the number
        // of missions as well.
        if (records.Any(static record => !record.Status) || records.Length != tables.CollectionGroupMapper.GetMissionBaseList().Count(row => (row.GroupId, row.QuestId) == key)) return;
        CollectionReward(quest.GroupId, quest.QuestId);
        if (collectionGroupMapper?.GetCharacterCollectionGroup(quest.GroupId) is not { } group) return;
        var words = StringAccessor.Popup.GetPopupString("COLLECTION_GROUP_QUEST_ACHIEVEMENT");
        WebRequest2.Front.ShowBottomToast(words.Title, words.Text.Fill(group.LocalizedGroupName));
    }

    /// <summary>
    /// For records that serve a single goal. BeforeCount may change only after the comparison, or
    /// no mission would ever seem newly completed.
    /// </summary>
    bool Completes(QuestBase row, QuestCondition condition, IUserQuestRecord record)
    {
        var completes = CheckCondition(row, condition, record);
        record.BeforeCount = record.Count;
        return completes;
    }

    /// <summary>Whether the mission is completed just now. Two kinds ask how things stand instead of counting.</summary>
    bool CheckCondition(QuestBase row, QuestCondition condition, IUserQuestRecord record) => row.Goal.goalType switch
    {
        GoalType.GT_QUICK_SONG_MISSION_100 => CheckState(row, condition, record, userQuickPlayMapper?.IsAllCompleteQuickPlayMission(condition.GoalId) == true),
        GoalType.GT_ADV_CLEAR_STAGE_ALL => CheckState(row, condition, record, userAdventureMapper?.CheckCurrentSeasonStageAllClear() == true),
        _ => CheckDefaultCondition(row, condition, record),
    };

    /// <summary>
    /// Lifts Count straight to the goal, however far it was. A later call then finds the goal
    /// reached and returns false.
    /// </summary>
    static bool CheckState(QuestBase row, QuestCondition condition, IUserQuestRecord record, bool done)
    {
        if (!done || !row.Goal.MatchedQuest(condition) || record.Count >= row.Goal.GoalCount) return false;
        record.Count = row.Goal.GoalCount;
        return true;
    }

    bool CheckDefaultCondition(QuestBase row, QuestCondition condition, IUserQuestRecord record)
    {
        if (!row.Goal.MatchedQuest(condition)) return false;
        // For a goal of 10, going from 8 to 12 completes the mission, from 12 to 13 stops here,
        // and from 3 to 5 only tells the listener.
        if (record.BeforeCount >= row.Goal.GoalCount)
        {
            Debug.Log($"Already completed Quest {row.QuestType} : {row.Content}");
            return false;
        }
        Debug.Log($"Update Quest {row.QuestType} : {row.Content} : {record.BeforeCount} -> {record.Count}");
        if (record.Count >= row.Goal.GoalCount) return true;
        questBaselistForListener.Add(row);
        return false;
    }

    /// <summary>
    /// The first list goes back to the caller of Check, the second is a field shared with the
    /// missions that only advanced.
    /// </summary>
    void Complete(QuestBase row, List<QuestBase> completed)
    {
        completed.Add(row);
        questBaselistForListener.Add(row);
    }

    static void ShowToast(string title, QuestBase row) => WebRequest2.Front.ShowBottomToast(title.UiLocalize(), row.Content);
}
