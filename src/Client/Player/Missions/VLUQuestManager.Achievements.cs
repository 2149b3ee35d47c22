using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Achievements, and the missions of adventure seasons, which work alike. Each step of an achievement is a mission of
// its own, but all steps share one record.
partial class VLUQuestManager
{
    /// <summary>The player's progress, by the ID of the achievement.</summary>
    readonly Dictionary<QuestType, Dictionary<int, UserAchievementRecord>> userARecordList = new()
    {
        [QuestType.Achievement] = [],
        [QuestType.AdventureMission] = [],
    };

    /// <summary>IDs of the steps whose reward was collected.</summary>
    readonly Dictionary<QuestType, HashSet<int>> userARewardCompleteList = new()
    {
        [QuestType.Achievement] = [],
        [QuestType.AdventureMission] = [],
    };

    /// <summary>The steps of all achievements, by their keys in the badge tree.</summary>
    readonly Dictionary<string, AchievementDetail> achievementTickerDic = [];

    /// <summary>The missions of each adventure season, in the order of the tables.</summary>
    readonly OrderedDictionary<int, List<QuestTickerTerminal>> adventureMissionTickerDic = [];

    List<QuestBase> refreshedAchievementSuccessList = [];

    /// <summary>Whether to show no toasts, because the lobby will show all completed achievements together.</summary>
    bool delayedAchievementNotice;

    int CurrentSeasonId => userAdventureMapper?.GetCurrentSeasonId() ?? 0;

    public void ApplyAchievementRecord(GetAchievementRecord reply)
    {
        foreach (var record in reply.userAchievementRecordList ?? [])
            StoreRecord(QuestType.Achievement, record.Id, record.Count);
    }

    public void ApplyAchievementRewardRecord(GetAchievementRewardRecord reply) =>
        AddCollectedRewards(
            QuestType.Achievement,
            reply.userAchievementRewardRecordList.Select(static reward => reward.DetailId)
        );

    public void ApplyAdventureMissionRecord(GetAdventureMissionRecordResponse reply)
    {
        foreach (var record in reply.AdventureMissionRecordList)
            StoreRecord(QuestType.AdventureMission, record.AchievementId, record.Count);
    }

    public void ApplyAdventureMissionRewardRecord(GetAdventureMissionRewardRecordResponse reply) =>
        AddCollectedRewards(
            QuestType.AdventureMission,
            reply.AdventureMissionRewardRecordList.Select(static reward => reward.AchievementDetailId)
        );

    /// <summary>Applies the progress that the player has made while the game was not running.</summary>
    public void ApplyRefreshAchievementRecord(GetAchievementRecord reply)
    {
        if (reply.userAchievementRecordList is { } records)
        {
            refreshedAchievementSuccessList = [];
            delayedAchievementNotice = true;
            foreach (var record in records)
                if (questMapper?.AchievementMapper.GetMissionBase(record.Id)?.Goal is { } goal)
                    CheckAchievements(
                        QuestType.Achievement,
                        new(goal.goalType, record.Count, goal.goalSubType, goal.GoalValue, goal.GoalId, goal.GoalGrade),
                        refreshedAchievementSuccessList
                    );
            delayedAchievementNotice = false;
        }
        EvaluateTicker();
    }

    public IReadOnlyList<QuestBase> GetRefreshedAchievementSuccessList()
    {
        var achievements = refreshedAchievementSuccessList;
        refreshedAchievementSuccessList = [];
        return achievements;
    }

    public AchievementData CreateAchievementData(QuestType type, AchievementDetail detail) =>
        new(
            detail,
            userARecordList[type].GetValueOrDefault(detail.ParentAchievementId),
            userARewardCompleteList[type].Contains(detail.Id)
        );

    public IReadOnlyList<AchievementData> CreateAchievementDataList(QuestType type)
    {
        List<AchievementData> list = [];
        foreach (var achievement in GetAchievements(type))
        foreach (var step in achievement.DetailList)
        {
            var entry = CreateAchievementData(type, step);
            list.Add(entry);
            if (entry.CurrentCount < entry.GoalCount || !entry.Status)
                break;
        }
        return list;
    }

    public bool GetIsAchievementCompleteByGoalType(QuestType type, GoalType goalType)
    {
        var achievements = questMapper?.AchievementMapper.GetMissionListByGoalType(goalType) ?? [];
        return achievements
            .SelectMany(static achievement => achievement.DetailList)
            .Select(step => CreateAchievementData(type, step))
            .All(static entry => entry.CurrentCount >= entry.GoalCount);
    }

    void CheckAchievements(QuestType type, QuestCondition condition, List<QuestBase> completed)
    {
        if (type == QuestType.AdventureMission && condition.GoalId == 0)
            condition = condition with { GoalId = CurrentSeasonId };
        foreach (var achievement in GetAchievements(type))
        {
            if (!achievement.Goal.MatchedQuest(condition))
                continue;
            var record = userARecordList[type].GetOrAdd(achievement.AchievementId, static id => new(id, 0));
            record.Count = achievement.Goal.GoalCountMethod.GetUpdatedCount(record.Count, condition);
            foreach (var step in achievement.DetailList)
            {
                if (!ReachesGoal(condition, step, record))
                    continue;
                completed.Add(step);
                if (!delayedAchievementNotice)
                    ShowToast("ACHIVEMENT_TOAST_TITLE", step);
            }
            record.BeforeCount = record.Count;
        }
    }

    /// <summary>
    /// Returns the achievements of a type. For adventures these are only those of the current season.
    /// </summary>
    IReadOnlyList<Achievement> GetAchievements(QuestType type) =>
        type switch
        {
            QuestType.Achievement => questMapper?.AchievementMapper.GetMissionBaseList() ?? [],
            QuestType.AdventureMission => questMapper?.AdventureMapper.GetMissionBaseListByGoalId(CurrentSeasonId)
                ?? [],
            _ => [],
        };

    void StoreRecord(QuestType type, int achievementId, int count) =>
        userARecordList[type].TryAdd(achievementId, new(achievementId, count));

    void AddCollectedRewards(QuestType type, IEnumerable<int>? steps)
    {
        userARewardCompleteList[type].UnionWith(steps ?? []);
        EvaluateTicker();
    }

    void InitAchievementBadges(IQuestMapper tables)
    {
        foreach (var step in tables.AchievementDetailMapper.GetMissionBaseList())
            achievementTickerDic.TryAdd(new QuestTickerTerminal(QuestType.Achievement, step.Id).TickerKey, step);
        FindNode("ACHIEVEMENT")
            .SetTerminalEvaluator(
                (string key) =>
                    IsOpen("DAILY_MISSION")
                    && achievementTickerDic.TryGetValue(key, out var step)
                    && CanClaim(CreateAchievementData(QuestType.Achievement, step), key)
            );
        FindNode("INGAME_TUTORIAL_NEW")
            .SetTerminalEvaluator(
                (string _) =>
                    !GetIsAchievementCompleteByGoalType(QuestType.Achievement, GoalType.GT_INGAME_TUTORIAL_COMPLETE)
            );
    }

    void InitAdventureBadges(IQuestMapper tables)
    {
        var seasons = tables
            .AdventureDetailMapper.GetMissionBaseList()
            .GroupBy(static step => step.ParentAchievement?.Goal.GoalId ?? 0);
        foreach (var season in seasons)
        {
            adventureMissionTickerDic[season.Key] =
            [
                .. season.Select(static step => new QuestTickerTerminal(QuestType.AdventureMission, step.Id)),
            ];
            var parent = FindNode("ADVENTURE_MISSION_NEW");
            string key = GetSeasonKey(season.Key);
            var node = parent.GetChildNode(key) ?? parent.AddChildNode(TickerNode.NodeType.Terminal, key);
            node.SetTerminalEvaluator((ITickerTerminal step) => CanClaimInAdventure(season.Key, step));
        }
    }

    bool CanClaimInAdventure(int season, ITickerTerminal terminal) =>
        IsOpen("ADVENTURE")
        && userAdventureMapper?.GetSeasonInfo(season) is { IsOpen: true }
        && terminal is QuestTickerTerminal { Id: var id }
        && questMapper?.AdventureDetailMapper.GetMissionBase(id) is { } step
        && CanClaim(CreateAchievementData(QuestType.AdventureMission, step), terminal.TickerKey);

    void EvaluateAchievementBadge() =>
        FindNode("ACHIEVEMENT")
            .Evaluate(
                achievementTickerDic.Values.Select(static step => new QuestTickerTerminal(
                    QuestType.Achievement,
                    step.Id
                ))
            );

    void EvaluateAdventureBadges()
    {
        foreach (var (season, steps) in adventureMissionTickerDic)
            FindNode("ADVENTURE_MISSION_NEW").GetChildNode(GetSeasonKey(season))?.Evaluate(steps);
        FindNode("ADVENTURE_NEW").UpdateNodeTicker();
    }

    static string GetSeasonKey(int season) => $"ADVENTURE_MISSION_NEW_S{season}";
}
