using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Daily missions. The server selects new ones each day.
partial class VLUQuestManager
{
    /// <summary>The missions of the current day.</summary>
    readonly OrderedDictionary<int, UserDailyMissionRecord> userDailyMissionRecordList = [];

    readonly Dictionary<int, UserDailyMissionRewardRecord> userDailyMissionRewardRecordList = [];
    readonly Dictionary<QuestType, Action> postRefreshActionDic = [];
    RechargeTimer? dailyTimer;

    /// <summary>Whether new missions are being requested.</summary>
    bool isRefreshing;

    public void ApplyUserDailyMissionRecord(GetDailyMissionList reply)
    {
        userDailyMissionRecordList.Clear();
        foreach (var record in reply.userDailyMissionRecordList)
            userDailyMissionRecordList.TryAdd(record.Id, record);
        // The balance of this timer never changes. It only calls the setter when the missions expire.
        dailyTimer = new();
        dailyTimer.InitializeContext(
            new()
            {
                Getter = static () => 0,
                Setter = _ => RefreshDailyMissions(),
                MaxValue = 1,
                RemainingTime = reply.RemainTimeSecond,
                ChargeAmount = 0,
            }
        );
    }

    /// <summary>
    /// Replaces the player's progress. Missions that are already completed are not completed again by the next action.
    /// </summary>
    public void ApplyUserDailyMissionRewardRecord(GetDailyMissionRecord reply)
    {
        userDailyMissionRewardRecordList.Clear();
        foreach (var record in reply.userDailyMissionRewardRecordList)
            if (userDailyMissionRewardRecordList.TryAdd(record.Id, record))
                record.BeforeCount = record.Count;
        EvaluateTicker();
    }

    public RechargeTimer? GetQuestListValidTimer(QuestType type) => type == QuestType.DailyMission ? dailyTimer : null;

    public void SetPostRefreshAction(QuestType type, Action? action)
    {
        if (action == null)
            postRefreshActionDic.Remove(type);
        else
            postRefreshActionDic[type] = action;
    }

    public IReadOnlyList<DailyMissionData> CreateDailyMissionDataList() =>
        [
            .. from mission in questMapper?.DailyMissionMapper.GetMissionBaseList() ?? []
            select new DailyMissionData(
                mission,
                userDailyMissionRecordList.GetValueOrDefault(mission.Id),
                userDailyMissionRewardRecordList.GetValueOrDefault(mission.Id)
            ),
        ];

    /// <summary>
    /// Counts an action. Calls itself for each completed mission, because some missions count completed missions.
    /// </summary>
    void CheckDailyMissions(IQuestMapper tables, QuestCondition condition, List<QuestBase> completed)
    {
        foreach (int id in userDailyMissionRecordList.Keys)
        {
            var mission = tables.DailyMissionMapper.GetMissionBase(id);
            if (mission == null || !mission.Goal.MatchedQuest(condition))
                continue;
            var record = userDailyMissionRewardRecordList.GetOrAdd(id, static id => new(id, 0));
            record.Count = mission.Goal.GoalCountMethod.GetUpdatedCount(record.Count, condition);
            if (!TryComplete(condition, mission, record))
                continue;
            AddCompleted(mission, completed);
            ShowToast("DAILYMISSION_TOAST_TITLE", mission);
            CheckDailyMissions(tables, QuestEvents.DailyMissionCompleted, completed);
        }
    }

    void MarkDailyRewardCollected(int missionId) =>
        userDailyMissionRewardRecordList.GetValueOrDefault(missionId)?.Status = true;

    void RecalcTimer() => dailyTimer?.Recalc();

    /// <summary>
    /// Requests the missions of the new day. The server sends unclaimed rewards of the previous day by mail, and other
    /// missions count them, so this also updates those and their songs.
    /// </summary>
    void RefreshDailyMissions()
    {
        if (isRefreshing)
            return;
        isRefreshing = true;
        new WebRequest2()
            .getDailyMissionList()
            .getDailyMissionRecord()
            .getAchievementRecord()
            .getHoldings(RewardType.RT_SONG)
            .getMailCount()
            .LoadingRequest(
                _ =>
                {
                    isRefreshing = false;
                    postRefreshActionDic.GetValueOrDefault(QuestType.DailyMission)?.Invoke();
                },
                () => isRefreshing = false
            );
    }

    void InitDailyBadge() =>
        FindNode("DAILY_MISSION")
            .SetTerminalEvaluator(
                (string key) =>
                    IsOpen("DAILY_MISSION") && CreateDailyMissionDataList().Any(entry => CanClaim(entry, key))
            );

    void EvaluateDailyBadge() =>
        FindNode("DAILY_MISSION")
            .Evaluate(
                userDailyMissionRecordList.Keys.Select(static id => new QuestTickerTerminal(QuestType.DailyMission, id))
            );
}
