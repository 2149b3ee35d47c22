/*
 * Follows the tasks of collections from the progress of one star to the reward of the group.
 * CheckCollections applies an action to the record of each matching mission, and when one
 * completes, CheckCollectionTask tests whether the whole task is done and makes sure that a reward
 * entry exists. The badge evaluator looks for reward entries whose Status is false, and
 * SetReceivedCollectionGroupQuestReward sets it to true. Replies of the server write to the same
 * two collections, so local progress and server progress share their state.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The tasks of collections. A task consists of one mission for each star of a group, and has one reward for all.
partial class VLUQuestManager
{
    /// <summary>
    /// Keyed by mission id. A mission without progress has no entry here, which CheckCollectionTask
    /// has to allow for.
    /// </summary>
    readonly OrderedDictionary<int, UserCollectionGroupQuestRecord> userCollectionGroupQuestRecordList = [];

    /// <summary>The completed tasks, and whether their reward was collected.</summary>
    readonly List<CollectionGroupQuestRewardRecord> collectionGroupQuestRewardRecordList = [];

    public event Action<int>? CollectionRewardReceived;

    /// <summary>
    /// Applies the progress that the server has sent. Records of stars who don't belong to the task are ignored.
    /// </summary>
    public void ApplyCollectionGroupQuestRecord(GetCollectionGroupRecordResponse reply)
    {
        // A star is matched by comparing CharacterId with the GoalId of the mission's goal. The
        // lookup yields an empty sequence for an unknown key, and without questMapper it is empty
        // itself, so nothing is applied.
        var missions = (questMapper?.CollectionGroupMapper.GetMissionBaseList() ?? []).ToLookup(static mission =>
            (mission.GroupId, mission.QuestId, mission.Goal.GoalId)
        );
        // Status is derived from the count: 3 of 3 is completed, 2 of 3 is not. Missions that the
        // reply leaves out keep their records, because the dictionary is not cleared.
        foreach (var record in reply.RecordList)
            if (missions[(record.GroupId, record.QuestId, record.CharacterId)].FirstOrDefault() is { } mission)
                userCollectionGroupQuestRecordList[mission.Id] = new(mission, record.Count, record.Value)
                {
                    Status = record.Count >= mission.Goal.GoalCount,
                };
    }

    public void ApplyCollectionGroupQuestRewardRecord(GetCollectionGroupRewardRecordResponse reply)
    {
        // A null list keeps the present entries, while an empty list removes them all.
        if (reply.RecordList is { } records)
        {
            collectionGroupQuestRewardRecordList.Clear();
            collectionGroupQuestRewardRecordList.AddRange(records);
        }
        EvaluateCollectionBadges();
    }

    /// <summary>
    /// The entry changes before the badges are evaluated, since their evaluator reads Status.
    /// Subscribers are called last and find both up to date.
    /// </summary>
    public void SetReceivedCollectionGroupQuestReward(int groupId, int questId)
    {
        GetOrAddReward(groupId, questId).Status = true;
        EvaluateCollectionBadges();
        CollectionRewardReceived?.Invoke(groupId);
    }

    /// <summary>
    /// A groupId of 0 or less selects all groups. Missions without progress are listed too, with no
    /// record.
    /// </summary>
    public IReadOnlyList<CollectionGroupQuestData> CreateCollectionGroupQuestDataList(int groupId) =>
        [
            .. from mission in questMapper?.CollectionGroupMapper.GetMissionBaseList() ?? []
            where groupId <= 0 || mission.GroupId == groupId
            select new CollectionGroupQuestData(
                mission,
                questMapper!.GetCollectionGroupQuestReward(mission.GroupId, mission.QuestId),
                userCollectionGroupQuestRecordList.GetValueOrDefault(mission.Id)
            ),
        ];

    /// <summary>
    /// For 0 or less this is the live list, which changes with later rewards. A positive id gives a
    /// new list.
    /// </summary>
    public IReadOnlyList<CollectionGroupQuestRewardRecord> GetCollectionGroupQuestRewardRecordList(int groupId) =>
        groupId <= 0
            ? collectionGroupQuestRewardRecordList
            : [.. collectionGroupQuestRewardRecordList.Where(reward => reward.GroupId == groupId)];

    void CheckCollections(IQuestMapper tables, QuestCondition condition, List<QuestBase> completed)
    {
        foreach (var mission in tables.CollectionGroupMapper.GetMissionBaseList())
        {
            bool matched = mission.Goal.MatchedQuest(condition, out bool matchedExceptValue);
            if (!matchedExceptValue)
                continue;
            var record = userCollectionGroupQuestRecordList.GetOrAdd(mission.Id, _ => new(mission));
            if (!matched)
            {
                // The star has not reached the required value yet, so store her best one so far.
                record.BeforeValue = record.Value;
                // With a best value of 70, an action of 85 stores 70 as BeforeValue and 85 as
                // Value. A later 60 leaves Value at 85.
                record.Value = Math.Max(record.Value, condition.GoalValue);
                continue;
            }
            if (record.Status)
                continue;
            record.Count += condition.GoalCount;
            if (!TryComplete(condition, mission, record))
            {
                // The goal has to be reached again. Until then, the record contains the part above the required value.
                record.BeforeValue = 0;
                // If the goal needs 80 and the action reached 95, Value becomes 15.
                record.Value = condition.GoalValue - mission.Goal.GoalValue;
                continue;
            }
            record.Value = mission.Goal.GoalValue;
            record.BeforeValue = mission.Goal.GoalValue;
            // Has to be set before CheckCollectionTask, which reads it. Otherwise the last star
            // could not finish the task.
            record.Status = true;
            AddCompleted(mission, completed);
            CheckCollectionTask(tables, mission.GroupId, mission.QuestId);
        }
    }

    void CheckCollectionTask(IQuestMapper tables, int groupId, int questId)
    {
        var records = userCollectionGroupQuestRecordList
            .Values.Where(record => record.GroupId == groupId && record.QuestId == questId)
            .ToArray();
        int missionCount = tables
            .CollectionGroupMapper.GetMissionBaseList()
            .Count(mission => mission.GroupId == groupId && mission.QuestId == questId);
        // The count is compared because untouched missions have no record: two completed records
        // of a task with three missions are not enough.
        if (records.Any(static record => !record.Status) || records.Length != missionCount)
            return;
        // Comes before the group lookup, so that an unknown group only loses its toast and not its
        // reward. An existing entry is kept as it is.
        GetOrAddReward(groupId, questId);
        if (collectionGroupMapper?.GetCharacterCollectionGroup(groupId) is not { } group)
            return;
        var texts = StringAccessor.Popup.GetPopupString("COLLECTION_GROUP_QUEST_ACHIEVEMENT");
        WebRequest2.UI.ShowBottomToast(texts.Title, texts.Text.Fill(group.LocalizedGroupName));
    }

    /// <summary>Returns the entry of a completed task. If there is none, adds one.</summary>
    CollectionGroupQuestRewardRecord GetOrAddReward(int groupId, int questId)
    {
        var reward = collectionGroupQuestRewardRecordList.Find(entry =>
            entry.GroupId == groupId && entry.QuestId == questId
        );
        if (reward == null)
        {
            reward = new() { GroupId = groupId, QuestId = questId };
            collectionGroupQuestRewardRecordList.Add(reward);
        }
        return reward;
    }

    void InitCollectionBadges()
    {
        FindNode("COLLECTION_GROUP_REWARD_NEW")
            .SetTerminalEvaluator(
                (string _) => collectionGroupQuestRewardRecordList.Exists(static reward => !reward.Status)
            );
        FindNode("COLLECTION_GROUP_STORY_NEW").SetTerminalEvaluator(static (string _) => NewMaker.teather.HasNew());
        NewMaker.teather.SetOnChangeEvent(EvaluateCollectionBadges);
    }

    void EvaluateCollectionBadges()
    {
        FindNode("COLLECTION_GROUP_REWARD_NEW").EvaluateOnce();
        FindNode("COLLECTION_GROUP_STORY_NEW").EvaluateOnce();
        FindNode("COLLECTION_NEW").UpdateNodeTicker();
    }
}
