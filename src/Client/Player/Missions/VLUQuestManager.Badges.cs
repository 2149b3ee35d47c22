/*
 * Ties the state of missions to the badge nodes found through TickerManager. InitTicker gives the
 * nodes their evaluators and fills both dictionaries from questMapper, so questMapper has to be
 * set first, and EvaluateTicker has no achievements or adventure missions to pass on until
 * InitTicker has run. EvaluateTicker then hands terminals to the nodes, and the evaluators judge
 * them by key against the current records. QUEST_COMPLETE, COLLECTION_NEW and ADVENTURE_NEW are
 * updated after the nodes evaluated ahead of them.
 */
using Velmora.Data;

namespace Velmora;

// A badge for each reward that waits.
partial class VLUQuestManager
{
    /// <summary>
    /// The key is the TickerKey, such as "Achievement$12". The evaluator of ACHIEVEMENT receives
    /// just that string and finds the step by it.
    /// </summary>
    readonly Dictionary<string, AchievementDetail> achievementTickerDic = [];

    /// <summary>By season, in the order of the tables.</summary>
    readonly OrderedDictionary<int, List<QuestTickerTerminal>> adventureMissionTickerDic = [];

    /// <summary>A mission as the tree of badges knows it, such as "DailyMission$12".</summary>
    sealed record QuestTickerTerminal(QuestType Type, int Id) : ITickerTerminal
    {
        public string TickerKey => $"{Type}${Id}";
    }

    public void EvaluateTicker()
    {
        EvaluateCollectionGroupTicker();
        Node("DAILY_MISSION").Evaluate(userDailyMissionRecordList.Keys.Select(static id => new QuestTickerTerminal(QuestType.DailyMission, id)));
        Node("ACHIEVEMENT").Evaluate(achievementTickerDic.Values.Select(static step => new QuestTickerTerminal(QuestType.Achievement, step.Id)));
        Node("QUEST_COMPLETE").UpdateNodeTicker();
        foreach (var (season, missions) in adventureMissionTickerDic) Node("ADVENTURE_MISSION_NEW").GetChildNode(SeasonKey(season))?.Evaluate(missions);
        Node("ADVENTURE_NEW").UpdateNodeTicker();
        EvaluateMarigoMissionTicker();
        Node("INGAME_TUTORIAL_NEW").EvaluateOnce();
    }

    void EvaluateCollectionGroupTicker()
    {
        Node("COLLECTION_GROUP_REWARD_NEW").EvaluateOnce();
        Node("COLLECTION_GROUP_STORY_NEW").EvaluateOnce();
        Node("COLLECTION_NEW").UpdateNodeTicker();
    }

    void InitTicker()
    {
        // One uncollected reward is enough, whatever its group, so the key is ignored.
        Node("COLLECTION_GROUP_REWARD_NEW").SetTerminalEvaluator((string _) => collectionGroupQuestRewardRecordList.Exists(static record => !record.Status));
        Node("COLLECTION_GROUP_STORY_NEW").SetTerminalEvaluator(static (string _) => NewMaker.teather.HasNew());
        NewMaker.teather.SetOnChangeEvent(EvaluateCollectionGroupTicker);

        foreach (var step in questMapper!.AchievementDetailMapper.GetMissionBaseList()) achievementTickerDic.TryAdd(new QuestTickerTerminal(QuestType.Achievement, step.Id).TickerKey, step);
        Node("DAILY_MISSION").SetTerminalEvaluator((string key) => IsOpen("DAILY_MISSION") && CreateDailyMissionDataList().Any(mission => CanClaim(mission, key)));
        Node("ACHIEVEMENT").SetTerminalEvaluator((string key) =>
            IsOpen("DAILY_MISSION") && achievementTickerDic.TryGetValue(key, out var step) && CanClaim(CreateAchievementData(QuestType.Achievement, step), key));
        // The badge is wanted until all steps with this goal type are reached. If the tables have
        // none, the check counts as complete and the evaluator returns false.
        Node("INGAME_TUTORIAL_NEW").SetTerminalEvaluator((string _) => !GetIsAchievementCompleteByGoalType(QuestType.Achievement, GoalType.GT_INGAME_TUTORIAL_COMPLETE));

        // The season is the GoalId of the parent achievement's goal. Steps without a parent go to
        // season 0.
        foreach (var season in questMapper.AdventureDetailMapper.GetMissionBaseList().GroupBy(static step => step.ParentAchievement?.Goal.GoalId ?? 0))
        {
            adventureMissionTickerDic[season.Key] = [.. season.Select(static step => new QuestTickerTerminal(QuestType.AdventureMission, step.Id))];
            // A node from an earlier call is used again, so a second call adds no duplicate child.
            var node = Node("ADVENTURE_MISSION_NEW").GetChildNode(SeasonKey(season.Key)) ?? Node("ADVENTURE_MISSION_NEW").AddChildNode(TickerNode.NodeType.Terminal, SeasonKey(season.Key));
            node.SetTerminalEvaluator((ITickerTerminal mission) => CanClaimInAdventure(season.Key, mission));
        }
        InitTickerMarigo();
    }

    /// <summary>
    /// A missing mapper, season or table row gives false, as does a terminal of another type.
    /// </summary>
    bool CanClaimInAdventure(int season, ITickerTerminal mission) =>
        IsOpen("ADVENTURE") && userAdventureMapper?.GetSeasonInfo(season) is { IsOpen: true }
        && mission is QuestTickerTerminal { Id: var id } && questMapper?.AdventureDetailMapper.GetMissionBase(id) is { } step
        && CanClaim(CreateAchievementData(QuestType.AdventureMission, step), mission.TickerKey);

    /// <summary>
    /// The key must name this very mission: for "DailyMission$12", mission 13 gives false even if
    /// its reward waits.
    /// </summary>
    static bool CanClaim(QuestDataBase mission, string key) => mission.CanClaim && new QuestTickerTerminal(mission.QuestType, mission.Id).TickerKey == key;

    bool IsOpen(string menu) => userMenuContentsMapper?.GetMenuContentsState(menu) == MenuState.ST_UNLOCK;

    static string SeasonKey(int season) => $"ADVENTURE_MISSION_NEW_S{season}";
    static TickerNode Node(string key) => TickerManager.Instance.FindNode(key);
}
