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
    public void DoInStory(Action part)
    {
        isInStory = true;
        try
        {
            part();
        }
        finally
        {
            isInStory = false;
        }
    }

    public IReadOnlyList<QuestBase>? CheckQuest(params IEnumerable<QuestCondition> deed)
    {
        if (!isInStory && !WebRequest2.Front.IsStoryRunning)
            return Check(deed);
        QuestCondition[] counted = [.. deed.Where(static part => part.CountsInStory)];
        return counted.Length > 0 ? Check(counted) : null;
    }

    public IReadOnlyList<QuestBase> CheckQuest(IPlayedStage play) =>
        Check(PlayGoals.Of(play, userQuickPlayMapper?.IsFirstClearSong(play.CurrentStage.SongId) == true));

    /// <summary>Makes the badges of all rewards that wait.</summary>
    public void EvaluateTicker()
    {
        EvaluateCollectionBadges();
        EvaluateDailyBadge();
        EvaluateAchievementBadge();
        Node("QUEST_COMPLETE").UpdateNodeTicker();
        EvaluateAdventureBadges();
        EvaluateEventBadges();
        Node("INGAME_TUTORIAL_NEW").EvaluateOnce();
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
            TakeDailyReward(missionId);
        else if (userARewardCompleteList.TryGetValue(type, out var taken))
            taken.Add(missionId);
        EvaluateTicker();
    }

    List<QuestBase> Check(IEnumerable<QuestCondition> deeds)
    {
        List<QuestBase> completed = [];
        if (questMapper == null)
            return completed;
        foreach (var deed in deeds)
        {
            CheckDailyMissions(questMapper, deed, completed);
            CheckSongMissions(questMapper, deed, completed);
            CheckAchievements(QuestType.Achievement, deed, completed);
            CheckAchievements(QuestType.AdventureMission, deed, completed);
            CheckCollections(questMapper, deed, completed);
            CheckEvents(deed, completed);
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
        QuestBase[] news = [.. questBaselistForListener];
        questBaselistForListener.Clear();
        OnQuestProgressListener?.Invoke(news);
    }
}
