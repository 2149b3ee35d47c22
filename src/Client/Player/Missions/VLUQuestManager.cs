using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Manages the player's progress in all types of missions.</summary>
/// <remarks>
/// Each type of missions has a file of its own. All of them use the same terms: a mission (<see cref="QuestBase"/>)
/// has a goal. A condition (<see cref="QuestCondition"/>) describes an action of the player that may count for goals.
/// A record (<see cref="UserQuestRecord"/>) stores the player's progress in a mission. An entry
/// (<see cref="QuestDataBase"/>) combines a mission with its record for display.
/// </remarks>
public sealed partial class VLUQuestManager : IUserMissionMapper, IUserSongUnlockMissionMapper
{
    /// <summary>Missions with progress that the listeners have not been notified of yet.</summary>
    readonly List<QuestBase> questBaselistForListener = [];

    ICharacterCollectionGroupMapper? collectionGroupMapper;
    IMainQuestMapper? mainQuestMapper;
    IQuestMapper? questMapper;
    IUserStatusMapper? userStatusMapper;
    IUserQuickPlayMapper? userQuickPlayMapper;
    IUserAdventureMapper? userAdventureMapper;
    IUserMenuContentsMapper? userMenuContentsMapper;

    /// <summary>Whether notifications wait for a reply of the server, after a mission has unlocked a song.</summary>
    bool delayedInvoke;

    bool isInStory;

    public event Action<IReadOnlyList<QuestBase>>? OnQuestProgressListener;

    /// <summary>The challenge that the server offers for the next play, if any.</summary>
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
        this.collectionGroupMapper = collectionGroupMapper;
        this.mainQuestMapper = mainQuestMapper;
        this.questMapper = questMapper;
        this.userStatusMapper = userStatusMapper;
        this.userQuickPlayMapper = userQuickPlayMapper;
        this.userAdventureMapper = userAdventureMapper;
        this.userMenuContentsMapper = userMenuContentsMapper;
        InitDailyBadge();
        InitAchievementBadges(questMapper);
        InitAdventureBadges(questMapper);
        InitCollectionBadges();
        InitTickerMarigo();
        TaskScheduler.Instance.RegisterScheduledTask(RecalcTimer, 1);
    }

    /// <summary>
    /// Runs an action as part of the story, even if its script has already ended. Missions then count only what they
    /// count during a story.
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

    public IReadOnlyList<QuestBase> CheckQuest(IPlayedStage play)
    {
        bool isFirstClear = userQuickPlayMapper?.IsFirstClearSong(play.CurrentStage.SongId) == true;
        return CountConditions(PlayGoals.GetConditions(play, isFirstClear));
    }

    /// <summary>Updates the badges for rewards that can be collected.</summary>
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

    /// <summary>Marks a reward as collected.</summary>
    /// <param name="missionId">ID of the mission or, for an achievement, of its step.</param>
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
