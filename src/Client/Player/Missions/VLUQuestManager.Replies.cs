using Velmora.Data;

namespace Velmora;

// What the server says of the missions.
partial class VLUQuestManager
{
    readonly OrderedDictionary<int, UserDailyMissionRecord> userDailyMissionRecordList = [];
    readonly Dictionary<int, UserDailyMissionRewardRecord> userDailyMissionRewardRecordList = [];
    readonly Dictionary<QuestType, Dictionary<int, UserAchievementRecord>> userARecordList = new() { [QuestType.Achievement] = [], [QuestType.AdventureMission] = [] };
    readonly Dictionary<QuestType, HashSet<int>> userARewardCompleteList = new() { [QuestType.Achievement] = [], [QuestType.AdventureMission] = [] };
    readonly OrderedDictionary<int, UserCollectionGroupQuestRecord> userCollectionGroupQuestRecordList = [];
    readonly List<CollectionGroupQuestRewardRecord> collectionGroupQuestRewardRecordList = [];
    readonly Dictionary<QuestType, Action> postRefreshActionDic = [];

    List<QuestBase> refreshedAchievementSuccessList = [];
    RechargeTimer? dailyTimer;

    /// <summary>One at a time asks for a new day.</summary>
    bool refreshing;

    /// <summary>The server tells of several achievements at once, and the lobby shows them together.</summary>
    bool delayedAchievementNotice;

    public void ApplyUserDailyMissionRecord(GetDailyMissionList reply)
    {
        userDailyMissionRecordList.Clear();
        foreach (var record in reply.userDailyMissionRecordList ?? []) userDailyMissionRecordList.TryAdd(record.Id, record);
        dailyTimer = new();
        dailyTimer.InitializeContext(new() { Getter = static () => 0, Setter = _ => RefreshDailyMissions(), MaxValue = 1, RemainingTime = reply.RemainTimeSecond, ChargeAmount = 0 });
    }

    /// <summary>What is done already isn't done again by the next event.</summary>
    public void ApplyUserDailyMissionRewardRecord(GetDailyMissionRecord reply)
    {
        userDailyMissionRewardRecordList.Clear();
        foreach (var record in reply.userDailyMissionRewardRecordList ?? [])
            if (userDailyMissionRewardRecordList.TryAdd(record.Id, record)) record.BeforeCount = record.Count;
        EvaluateTicker();
    }

    public void ApplyAchievementRecord(GetAchievementRecord reply)
    {
        foreach (var record in reply.userAchievementRecordList ?? []) Add(QuestType.Achievement, record.Id, record.Count);
    }

    public void ApplyAchievementRewardRecord(GetAchievementRewardRecord reply)
    {
        foreach (var record in reply.userAchievementRewardRecordList ?? []) userARewardCompleteList[QuestType.Achievement].Add(record.DetailId);
        EvaluateTicker();
    }

    /// <summary>What counted while the game was off.</summary>
    public void ApplyRefreshAchievementRecord(GetAchievementRecord reply)
    {
        if (reply.userAchievementRecordList is { } records)
        {
            refreshedAchievementSuccessList = [];
            delayedAchievementNotice = true;
            foreach (var record in records)
                if (questMapper?.AchievementMapper.GetMissionBase(record.Id)?.Goal is { } goal)
                    CheckAchievementCondition(
                        QuestType.Achievement, new(goal.goalType, record.Count, goal.goalSubType, goal.GoalValue, goal.GoalId, goal.GoalGrade), refreshedAchievementSuccessList);
            delayedAchievementNotice = false;
        }
        EvaluateTicker();
    }

    public IReadOnlyList<QuestBase> GetRefreshedAchievementSuccessList()
    {
        var news = refreshedAchievementSuccessList;
        refreshedAchievementSuccessList = [];
        return news;
    }

    public void ApplyAdventureMissionRecord(GetAdventureMissionRecordResponse reply)
    {
        foreach (var record in reply.AdventureMissionRecordList ?? []) Add(QuestType.AdventureMission, record.AchievementId, record.Count);
    }

    public void ApplyAdventureMissionRewardRecord(GetAdventureMissionRewardRecordResponse reply)
    {
        foreach (var record in reply.AdventureMissionRewardRecordList ?? []) userARewardCompleteList[QuestType.AdventureMission].Add(record.AchievementDetailId);
        EvaluateTicker();
    }

    /// <summary>Records of stars that the task doesn't name are left out.</summary>
    public void ApplyCollectionGroupQuestRecord(GetCollectionGroupRecordResponse reply)
    {
        var rows = (questMapper?.CollectionGroupMapper.GetMissionBaseList() ?? []).ToLookup(static row => (row.GroupId, row.QuestId, row.Goal.GoalId));
        foreach (var record in reply.RecordList ?? [])
            if (rows[(record.GroupId, record.QuestId, record.CharacterId)].FirstOrDefault() is { } row)
                userCollectionGroupQuestRecordList[row.Id] = new(row, record.Count, record.Value) { Status = record.Count >= row.Goal.GoalCount };
    }

    public void ApplyCollectionGroupQuestRewardRecord(GetCollectionGroupRewardRecordResponse reply)
    {
        if (reply.RecordList is { } records)
        {
            collectionGroupQuestRewardRecordList.Clear();
            collectionGroupQuestRewardRecordList.AddRange(records);
        }
        EvaluateCollectionGroupTicker();
    }

    public void SetReceivedCollectionGroupQuestReward(int groupId, int questId)
    {
        CollectionReward(groupId, questId).Status = true;
        EvaluateCollectionGroupTicker();
    }

    /// <param name="missionId">Of an achievement the step.</param>
    public void SetReceivedReward(QuestType type, int missionId)
    {
        if (type == QuestType.DailyMission && userDailyMissionRewardRecordList.TryGetValue(missionId, out var record)) record.Status = true;
        else if (userARewardCompleteList.TryGetValue(type, out var taken)) taken.Add(missionId);
        EvaluateTicker();
    }

    public RechargeTimer? GetQuestListValidTimer(QuestType type) => type == QuestType.DailyMission ? dailyTimer : null;

    public void SetPostRefreshAction(QuestType type, Action? action)
    {
        if (action == null) postRefreshActionDic.Remove(type);
        else postRefreshActionDic[type] = action;
    }

    void RecalcTimer() => dailyTimer?.Recalc();

    void RefreshDailyMissions()
    {
        if (refreshing) return;
        refreshing = true;
        new WebRequest2().getDailyMissionList().getDailyMissionRecord().LoadingRequest(
            _ =>
            {
                refreshing = false;
                postRefreshActionDic.GetValueOrDefault(QuestType.DailyMission)?.Invoke();
            },
            () => refreshing = false);
    }

    void Add(QuestType type, int id, int count) => userARecordList[type].TryAdd(id, new(id, count));

    /// <summary>Whether the reward of a task was taken; noted from now on.</summary>
    CollectionGroupQuestRewardRecord CollectionReward(int groupId, int questId)
    {
        if (collectionGroupQuestRewardRecordList.Find(record => (record.GroupId, record.QuestId) == (groupId, questId)) is { } known) return known;
        CollectionGroupQuestRewardRecord reward = new() { GroupId = groupId, QuestId = questId };
        collectionGroupQuestRewardRecordList.Add(reward);
        return reward;
    }
}
