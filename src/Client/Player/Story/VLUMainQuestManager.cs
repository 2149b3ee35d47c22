/*
 * Keeps the state of each story quest in memory and moves it from locked through unlocked to
 * completed. Initailize builds the list from the tables and has to run before the rest is useful.
 * Server replies complete quests through SetCompleted, which opens nothing by itself. A later
 * UpdateContentsState or UnlockAndPickContents opens the quests that CanUnlock accepts, the first
 * silently and the second with a badge and a toast. Screens read the combination of table entry
 * and progress that CreateData makes.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the player's progress in the story.</summary>
public sealed class VLUMainQuestManager : IUserMainQuestMapper, IUserStageMapper, IUnlockableContentsMapper
{
    /// <summary>
    /// The badges of the chapters. The last one belongs to no chapter, and is visible while any of the others is.
    /// </summary>
    static readonly (string Badge, int Chapter)[] badges =
    [
        ("STORYMODE_NEWEPISODE_1", 1),
        ("STORYMODE_NEWEPISODE_2", 2),
        ("STORYMODE_NEWEPISODE_101", 101),
        ("NEW_OPEN_STORY", 0),
    ];

    /// <summary>
    /// First in, first out. The entries aren't tied to a quest here, so HasUnseenResults only looks
    /// at whether any are left.
    /// </summary>
    readonly Queue<MainQuestResultPopupSequenceData> mainQuestResultPopupSequenceDataQueue = [];

    /// <summary>All quests in the order of the story.</summary>
    IReadOnlyList<UserMainQuest> userMainQuestList = [];

    /// <summary>
    /// Null until Initailize runs. Until then the lists are empty, while GetMainQuestData throws.
    /// </summary>
    IMainQuestMapper? mainQuestMapper;
    ISongMapper? songMapper;
    ISongPatternMapper? songPatternMapper;

    public void Initailize(
        IMainQuestMapper mainQuestMapper,
        ISongMapper songMapper,
        ISongPatternMapper songPatternMapper,
        IUserStatusMapper userStatusMapper
    )
    {
        this.mainQuestMapper = mainQuestMapper;
        this.songMapper = songMapper;
        this.songPatternMapper = songPatternMapper;
        // Starts from fresh progress, so completed quests have to be applied again after this
        // call.
        userMainQuestList = CreateProgress(mainQuestMapper.GetMainQuestList());
        foreach (var (badge, chapter) in badges)
            TickerManager
                .Instance.FindNode(badge)
                .SetTerminalEvaluator((string _) => NewMaker.mainStory.HasNew(chapter));
        // The evaluators are in place before the first evaluation, which covers quests that are
        // already marked as new.
        NewMaker.mainStory.SetOnChangeEvent(EvaluateTicker);
        EvaluateTicker();
    }

    /// <summary>
    /// Throws for an unknown ID, so callers need an ID from the tables. Find is the variant that
    /// returns null.
    /// </summary>
    public MainQuestData GetMainQuestData(int questId) =>
        CreateData(
            mainQuestMapper?.GetMainQuest(questId) ?? throw new ArgumentException($"There is no quest {questId}.")
        );

    public IReadOnlyList<MainQuestData> GetMainQuestDataList() =>
        [.. (mainQuestMapper?.GetMainQuestList() ?? []).Select(CreateData)];

    public IReadOnlyList<MainQuestData> GetMainQuestDataListFilteredByChapter(int chapter) =>
        [.. GetMainQuestDataList().Where(quest => quest.MainQuestBase.Chapter == chapter)];

    /// <summary>
    /// An unknown quest counts as not cleared. The condition CT_ClearStoryEpisodeNo gets its answer
    /// here.
    /// </summary>
    public bool GetMainQuestClear(int questId) => Find(questId)?.State == StageState.ST_COMPLETED;

    /// <summary>
    /// Prefers the last open main quest in table order and takes a side quest only if no main quest
    /// is open. With main quests 3 and 5 and side quest 7 open, the result is 5. Returns null if
    /// nothing is open.
    /// </summary>
    public MainQuestData? GetFocusQuestData()
    {
        var openQuests = GetMainQuestDataList()
            .Where(static quest => quest.UserMainQuest?.State == StageState.ST_UNLOCKED)
            .ToArray();
        return openQuests.LastOrDefault(static quest => !quest.MainQuestBase.IsSideQuest) ?? openQuests.LastOrDefault();
    }

    /// <summary>Returns whether the quest is a lesson whose results the player has not seen yet.</summary>
    public bool HasUnseenResults(MainQuestData quest) =>
        quest.MainQuestBase.MainQuestType == MainQuestType.OUTGAME_CONTENT_COMPLETE
        && mainQuestResultPopupSequenceDataQueue.Count > 0;

    public void EnqueueResultPopupSequenceData(MainQuestResultPopupSequenceData data) =>
        mainQuestResultPopupSequenceDataQueue.Enqueue(data);

    public MainQuestResultPopupSequenceData? DequeueResultPopupSequenceData() =>
        mainQuestResultPopupSequenceDataQueue.TryDequeue(out var data) ? data : null;

    /// <summary>
    /// Completes the recorded quests but leaves their successors locked until the next unlock pass.
    /// IDs without progress are skipped.
    /// </summary>
    public void ApplyMainQuestRecord(GetMainQuestRecordResponse reply)
    {
        foreach (var record in reply.MainQuestRecordList)
            SetCompleted(record.MainQuestId);
    }

    /// <summary>
    /// Removes the badges of all quests that are not open. An update of the game can lock quests that were open before.
    /// </summary>
    public void RemoveLockedBadges() =>
        NewMaker.mainStory.RemoveExcept([
            .. userMainQuestList
                .Where(static quest => quest.State == StageState.ST_UNLOCKED)
                .Select(static quest => quest.MainQuestId),
        ]);

    public void ApplyQuestResult(int mainQuestId, MainQuestResultResponse reply)
    {
        SetCompleted(mainQuestId);
        // The event name needs the sequence numbers from the table, so nothing is tracked without
        // an entry. Episode 2, quest 5 gives "af_story2-5_complete".
        if (mainQuestMapper?.GetMainQuest(mainQuestId) is not { } quest)
            return;
        string eventName = $"af_story{quest.EpisodeSequence}-{quest.MainQuestSequence}_complete";
        FA.LogScreen(eventName);
        AppsflyerInstance.TrackRichEvent(eventName);
    }

    /// <summary>
    /// Opens quests without badge, toast or result, and never locks one again. Quests opened here
    /// are no longer ST_LOCKED, so a later UnlockAndPickContents doesn't announce them.
    /// </summary>
    public void UpdateContentsState(IUnlockConditionChecker conditionChecker)
    {
        foreach (var quest in userMainQuestList)
            if (quest.State != StageState.ST_COMPLETED && CanUnlock(quest, conditionChecker))
                quest.State = StageState.ST_UNLOCKED;
    }

    /// <summary>Unlocks quests, marks them as new and notifies the player. Returns their IDs.</summary>
    public IReadOnlyList<object> UnlockAndPickContents(IUnlockConditionChecker conditionChecker)
    {
        List<object> unlockedIds = [];
        foreach (var quest in userMainQuestList)
        {
            if (quest.State != StageState.ST_LOCKED || !CanUnlock(quest, conditionChecker))
                continue;
            // Changing the state first means that a second call doesn't report the quest again.
            quest.State = StageState.ST_UNLOCKED;
            // The ID is boxed as an int, and VLUUnlockManager.StoreUnlocked casts it back to
            // exactly that type.
            unlockedIds.Add(quest.MainQuestId);
            NewMaker.mainStory.SetIsNew(quest.ChapterNo, quest.MainQuestId, true);
            ShowUnlockToast(quest);
        }
        return unlockedIds;
    }

    void ShowUnlockToast(UserMainQuest quest)
    {
        // The first placeholder of the text receives the localized chapter title, the second the
        // quest number.
        var texts = StringAccessor.Popup.GetPopupString("NEW_QUEST_UNLOCK_MESSAGE");
        string chapterTitle = $"MAINSTORY_TITLE_{quest.ChapterNo}".UiLocalize();
        string questNumber = GetMainQuestData(quest.MainQuestId).FormattedQuestNumber;
        WebRequest2.UI.ShowBottomToast(texts.Title, texts.Text.Fill(chapterTitle, questNumber));
    }

    public void EvaluateTicker()
    {
        foreach (var (badge, _) in badges)
            TickerManager.Instance.FindNode(badge).EvaluateOnce();
        // Comes after the loop, when the chapter badges that this node sums up have been
        // evaluated.
        TickerManager.Instance.FindNode("NEW_OPEN_STORY").UpdateNodeTicker();
    }

    // IUserStageMapper: only some quests have a stage, and there are no records.

    public StageData? GetStageData(int stageId)
    {
        // Stage IDs are quest IDs here, so an unknown one throws in GetMainQuestData.
        var quest = GetMainQuestData(stageId).MainQuestBase;
        if (
            quest.MainQuestType != MainQuestType.INGAME
            || songPatternMapper?.GetSongPatternBase(quest.SongPatternId) is not { } pattern
        )
            return null;
        // A missing chart gives null above, but a chart whose song is missing means inconsistent
        // tables and throws.
        var song =
            songMapper?.GetSongBase(pattern.SongId)
            ?? throw new InvalidOperationException(
                $"No table contains the song {pattern.SongId} of chart {pattern.SongPatternId}."
            );
        return new(GetStage(stageId)!, new MainQuestStageBase(pattern, song, quest.StageGoal) { StageId = stageId });
    }

    /// <summary>
    /// Creates a new object on each call, so changes to a returned stage aren't remembered.
    /// </summary>
    public ICommonUserStage? GetStage(int stageId) => new UserStage { StageId = stageId };

    public IGameRecord? GetStageRecord(int stageId) => null;

    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) { }

    public bool UnlockNextStage(ICommonUserStage currentStage) => true;

    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => null;

    MainQuestData CreateData(MainQuestBase quest) =>
        new(quest, Find(quest.MainQuestID), mainQuestMapper?.GetMainQuestSceneString(quest.MainQuestID));

    UserMainQuest? Find(int questId) => userMainQuestList.FirstOrDefault(quest => quest.MainQuestId == questId);

    /// <summary>
    /// Also clears the "new" mark, so a completed quest no longer lights its chapter's badge. Does
    /// nothing for an ID without progress.
    /// </summary>
    void SetCompleted(int questId)
    {
        if (Find(questId) is not { } quest)
            return;
        quest.State = StageState.ST_COMPLETED;
        NewMaker.mainStory.SetIsNew(quest.ChapterNo, questId, false);
    }

    /// <summary>
    /// A quest without a predecessor depends on its conditions alone. Otherwise the predecessor
    /// must be completed; merely being unlocked isn't enough.
    /// </summary>
    bool CanUnlock(UserMainQuest quest, IUnlockConditionChecker conditionChecker) =>
        quest.PrevUserMainQuest is null or { State: StageState.ST_COMPLETED }
        && conditionChecker.CheckAll(GetMainQuestData(quest.MainQuestId).MainQuestBase);

    /// <summary>Creates the progress of all quests, and links each one to the quest that it requires.</summary>
    static UserMainQuest[] CreateProgress(IEnumerable<MainQuestBase> story)
    {
        // Relies on InStoryOrder returning a required quest before those that need it, as the
        // lookup throws otherwise. Both share one progress object, so completing the first is
        // visible through PrevUserMainQuest of the second.
        Dictionary<MainQuestBase, UserMainQuest> quests = [];
        foreach (var (quest, required) in story.InStoryOrder())
            quests.Add(quest, new(quest) { PrevUserMainQuest = required == null ? null : quests[required] });
        return [.. quests.Values];
    }
}
