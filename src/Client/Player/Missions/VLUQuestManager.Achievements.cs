using Velmora.Data;

namespace Velmora;

// Achievements, and the missions of adventures, which are achievements of a season. Their steps are the missions; all
// steps of one share its record.
partial class VLUQuestManager
{
    readonly Dictionary<QuestType, Dictionary<int, UserAchievementRecord>> userARecordList = new()
    {
        [QuestType.Achievement] = [],
        [QuestType.AdventureMission] = [],
    };

    /// <summary>The steps whose reward was taken.</summary>
    readonly Dictionary<QuestType, HashSet<int>> userARewardCompleteList = new()
    {
        [QuestType.Achievement] = [],
        [QuestType.AdventureMission] = [],
    };

    readonly Dictionary<string, AchievementDetail> achievementTickerDic = [];

    /// <summary>By season, in the order of the tables.</summary>
    readonly OrderedDictionary<int, List<QuestTickerTerminal>> adventureMissionTickerDic = [];

    List<QuestBase> refreshedAchievementSuccessList = [];

    /// <summary>The server tells of several achievements at once, and the lobby shows them together.</summary>
    bool delayedAchievementNotice;

    public void ApplyAchievementRecord(GetAchievementRecord reply)
    {
        foreach (var record in reply.userAchievementRecordList ?? [])
            KeepRecord(QuestType.Achievement, record.Id, record.Count);
    }

    public void ApplyAchievementRewardRecord(GetAchievementRewardRecord reply) =>
        KeepRewards(
            QuestType.Achievement,
            reply.userAchievementRewardRecordList?.Select(static taken => taken.DetailId)
        );

    public void ApplyAdventureMissionRecord(GetAdventureMissionRecordResponse reply)
    {
        foreach (var record in reply.AdventureMissionRecordList ?? [])
            KeepRecord(QuestType.AdventureMission, record.AchievementId, record.Count);
    }

    public void ApplyAdventureMissionRewardRecord(GetAdventureMissionRewardRecordResponse reply) =>
        KeepRewards(
            QuestType.AdventureMission,
            reply.AdventureMissionRewardRecordList?.Select(static taken => taken.AchievementDetailId)
        );

    /// <summary>What counted while the game was off.</summary>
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
        var news = refreshedAchievementSuccessList;
        refreshedAchievementSuccessList = [];
        return news;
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
        foreach (var achievement in AchievementsOf(type))
        foreach (var step in achievement.DetailList)
        {
            var entry = CreateAchievementData(type, step);
            list.Add(entry);
            if (entry.CurrentCount < entry.GoalCount || !entry.Status)
                break;
        }
        return list;
    }

    public bool GetIsAchievementCompleteByGoalType(QuestType type, GoalType goalType) =>
        (questMapper?.AchievementMapper.GetMissionListByGoalType(goalType) ?? [])
            .SelectMany(static achievement => achievement.DetailList)
            .All(step => CreateAchievementData(type, step) is var entry && entry.CurrentCount >= entry.GoalCount);

    void CheckAchievements(QuestType type, QuestCondition deed, List<QuestBase> completed)
    {
        if (type == QuestType.AdventureMission && deed.GoalId == 0)
            deed = deed with { GoalId = userAdventureMapper?.GetCurrentSeasonId() ?? 0 };
        foreach (var achievement in AchievementsOf(type))
        {
            if (!achievement.Goal.MatchedQuest(deed))
                continue;
            var records = userARecordList[type];
            if (!records.TryGetValue(achievement.AchievementId, out var record))
                records.Add(achievement.AchievementId, record = new(achievement.AchievementId, 0));
            record.Count = achievement.Goal.GoalCountMethod.Count(record.Count, deed);
            foreach (var step in achievement.DetailList)
            {
                if (!Reaches(deed, step, record))
                    continue;
                completed.Add(step);
                if (!delayedAchievementNotice)
                    ShowToast("ACHIVEMENT_TOAST_TITLE", step);
            }
            record.BeforeCount = record.Count;
        }
    }

    /// <summary>Of adventures only the one that the player is in.</summary>
    IReadOnlyList<Achievement> AchievementsOf(QuestType type) =>
        type switch
        {
            QuestType.Achievement => questMapper?.AchievementMapper.GetMissionBaseList() ?? [],
            QuestType.AdventureMission => questMapper?.AdventureMapper.GetMissionBaseListByGoalId(
                userAdventureMapper?.GetCurrentSeasonId() ?? 0
            )
                ?? [],
            _ => [],
        };

    void KeepRecord(QuestType type, int achievementId, int count) =>
        userARecordList[type].TryAdd(achievementId, new(achievementId, count));

    void KeepRewards(QuestType type, IEnumerable<int>? steps)
    {
        userARewardCompleteList[type].UnionWith(steps ?? []);
        EvaluateTicker();
    }

    void InitAchievementBadges(IQuestMapper tables)
    {
        foreach (var step in tables.AchievementDetailMapper.GetMissionBaseList())
            achievementTickerDic.TryAdd(new QuestTickerTerminal(QuestType.Achievement, step.Id).TickerKey, step);
        Node("ACHIEVEMENT")
            .SetTerminalEvaluator(
                (string key) =>
                    IsOpen("DAILY_MISSION")
                    && achievementTickerDic.TryGetValue(key, out var step)
                    && CanClaim(CreateAchievementData(QuestType.Achievement, step), key)
            );
        Node("INGAME_TUTORIAL_NEW")
            .SetTerminalEvaluator(
                (string _) =>
                    !GetIsAchievementCompleteByGoalType(QuestType.Achievement, GoalType.GT_INGAME_TUTORIAL_COMPLETE)
            );
    }

    void InitAdventureBadges(IQuestMapper tables)
    {
        foreach (
            var season in tables
                .AdventureDetailMapper.GetMissionBaseList()
                .GroupBy(static step => step.ParentAchievement?.Goal.GoalId ?? 0)
        )
        {
            adventureMissionTickerDic[season.Key] =
            [
                .. season.Select(static step => new QuestTickerTerminal(QuestType.AdventureMission, step.Id)),
            ];
            var node =
                Node("ADVENTURE_MISSION_NEW").GetChildNode(SeasonKey(season.Key))
                ?? Node("ADVENTURE_MISSION_NEW").AddChildNode(TickerNode.NodeType.Terminal, SeasonKey(season.Key));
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
        Node("ACHIEVEMENT")
            .Evaluate(
                achievementTickerDic.Values.Select(static step => new QuestTickerTerminal(
                    QuestType.Achievement,
                    step.Id
                ))
            );

    void EvaluateAdventureBadges()
    {
        foreach (var (season, steps) in adventureMissionTickerDic)
            Node("ADVENTURE_MISSION_NEW").GetChildNode(SeasonKey(season))?.Evaluate(steps);
        Node("ADVENTURE_NEW").UpdateNodeTicker();
    }

    static string SeasonKey(int season) => $"ADVENTURE_MISSION_NEW_S{season}";
}
