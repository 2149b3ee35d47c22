using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>The missions of all families, and what counts for them.</summary>
/// <remarks>
/// Each family has a file of its own, and all use the same words. A mission is a row of the tables, with a goal
/// (<see cref="QuestBase"/>). A deed is something that the player did (<see cref="QuestCondition"/>). A record tells
/// how far she is with a mission (<see cref="UserQuestRecord"/>). Screens list entries: a mission with its record
/// (<see cref="QuestDataBase"/>).
/// </remarks>
public sealed partial class VLUQuestManager : IUserMissionMapper, IUserSongUnlockMissionMapper
{
    /// <summary>What got on or was completed since the listeners were last told.</summary>
    readonly List<QuestBase> questBaselistForListener = [];

    ICharacterCollectionGroupMapper? collectionGroupMapper;
    IMainQuestMapper? mainQuestMapper;
    IQuestMapper? questMapper;
    IUserStatusMapper? userStatusMapper;
    IUserQuickPlayMapper? userQuickPlayMapper;
    IUserAdventureMapper? userAdventureMapper;
    IUserMenuContentsMapper? userMenuContentsMapper;

    /// <summary>While the chain of songs asks the server, the listeners wait.</summary>
    bool delayedInvoke;

    bool isInStory;

    public event Action<IReadOnlyList<QuestBase>>? OnQuestProgressListener;

    /// <summary>The challenge that the server offers before a play.</summary>
    public GetSuddenMissionResponse? CurrentSuddenMissionInfo { get; set; }

    public void Initialize(
        ICharacterCollectionGroupMapper collectionGroupMapper,
        ICharacterMapper characterMapper,
        IMainQuestMapper mainQuestMapper,
        IQuestMapper questMapper,
        IUserStatusMapper userStatusMapper,
        IUserQuickPlayMapper userQuickPlayMapper,
        IUserAdventureMapper userAdventureMapper,
        IUserMenuContentsMapper userMenuContentsMapper
    )
    {
        (this.collectionGroupMapper, this.mainQuestMapper, this.questMapper) = (
            collectionGroupMapper,
            mainQuestMapper,
            questMapper
        );
        (this.userStatusMapper, this.userQuickPlayMapper, this.userAdventureMapper) = (
            userStatusMapper,
            userQuickPlayMapper,
            userAdventureMapper
        );
        this.userMenuContentsMapper = userMenuContentsMapper;
        InitDailyBadge();
        InitAchievementBadges(questMapper);
        InitAdventureBadges(questMapper);
        InitCollectionBadges();
        InitTickerMarigo();
        TaskScheduler.Instance.RegisterScheduledTask(RecalcTimer, 1);
    }

    /// <summary>
    /// Does what belongs to the story, also when its script is over already: missions don't count it.
    /// </summary>
    public void RunAsStory(Action action)
    {
        isInStory = true;
        try
        {
            action();
        }
        finally
        {
            isInStory = false;
        }
    }

    public IReadOnlyList<QuestBase>? CheckQuest(params IEnumerable<QuestCondition> conditions)
    {
        if (!isInStory && !WebRequest2.UI.IsStoryRunning)
            return CountConditions(conditions);
        QuestCondition[] countedConditions = [.. conditions.Where(static condition => condition.CountsInStory)];
        return countedConditions.Length > 0 ? CountConditions(countedConditions) : null;
    }

    public IReadOnlyList<QuestBase> CheckQuest(IPlayedStage play) =>
        CountConditions(
            PlayGoals.GetConditions(play, userQuickPlayMapper?.IsFirstClearSong(play.CurrentStage.SongId) == true)
        );

    /// <summary>Makes the badges of all rewards that wait.</summary>
    public void EvaluateTicker()
    {
        EvaluateCollectionBadges();
        EvaluateDailyBadge();
        EvaluateAchievementBadge();
        FindNode("QUEST_COMPLETE").UpdateNodeTicker();
        EvaluateAdventureBadges();
        EvaluateEventBadges();
        FindNode("INGAME_TUTORIAL_NEW").EvaluateOnce();
    }

    public void RemoveCurrentSuddenMissionInfo() => CurrentSuddenMissionInfo = null;

    public SuddenMission? GetCurrentSuddenMission() =>
        CurrentSuddenMissionInfo is { } info
            ? questMapper?.SuddenMissionMapper.GetMissionBase(info.SuddenMissionId)
            : null;

    /// <param name="missionId">Of an achievement the step.</param>
    public void SetReceivedReward(QuestType type, int missionId)
    {
        if (type == QuestType.DailyMission)
            MarkDailyRewardCollected(missionId);
        else if (userARewardCompleteList.TryGetValue(type, out var collectedSteps))
            collectedSteps.Add(missionId);
        EvaluateTicker();
    }

    List<QuestBase> CountConditions(IEnumerable<QuestCondition> conditions)
    {
        List<QuestBase> completed = [];
        if (questMapper == null)
            return completed;
        foreach (var condition in conditions)
        {
            CheckDailyMissions(questMapper, condition, completed);
            CheckSongMissions(questMapper, condition, completed);
            CheckAchievements(QuestType.Achievement, condition, completed);
            CheckAchievements(QuestType.AdventureMission, condition, completed);
            CheckCollections(questMapper, condition, completed);
            CheckEvents(condition, completed);
        }
        if (completed.Count > 0)
            EvaluateTicker();
        InvokeQuestProgressListener();
        return completed;
    }

    void InvokeQuestProgressListener()
    {
        if (delayedInvoke || questBaselistForListener.Count == 0)
            return;
        QuestBase[] missions = [.. questBaselistForListener];
        questBaselistForListener.Clear();
        OnQuestProgressListener?.Invoke(missions);
    }
}
