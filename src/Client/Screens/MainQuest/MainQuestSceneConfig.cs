using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player browse the episodes of the story, read about their quests, and start one.</summary>
public sealed partial class MainQuestSceneConfig : SceneVL2Config
{
    /// <summary>
    /// Last episode whose quests are offered to the player, unless the server sets another one. 0 stands for all
    /// episodes.
    /// </summary>
    const int DefaultLastOfferedEpisode = 3;

    StoryChapter chapter = null!;

    MainQuestSceneInitData InitData => (MainQuestSceneInitData)SceneVL2!.InitData!;

    public override void OnStart()
    {
        OnPressedBackButtonEvent += OnBack;
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(
            InitData.SelectedChapter >= 2 ? eSoundList.BGM_Story01 : eSoundList.BGM_StoryMode,
            VL2MusicChannelType.OutgameBgm1
        );
        CreateEpisodeList();
        ShowChapter();
        Run(DoMeteor());
    }

    /// <summary>
    /// Offers the quest that the previous story has opened. If there is nothing left to play in the chapter, suggests
    /// to play songs.
    /// </summary>
    public override void OnFadeOutComplete()
    {
        var next = InitData.UnlockScenario ? FindNextQuest() : null;
        bool continuesElsewhere = next != null && next.Row.Chapter != InitData.SelectedChapter;
        if (HasNoPlayableQuest() && !continuesElsewhere)
            SuggestSongs();
        if (next == null)
            return;
        // Don't offer it again when the player returns to this scene.
        InitData.UnlockScenario = false;
        int lastOfferedEpisode = ServiceInfo.Instance.GetABTestInfoValue(
            "MAINQUEST_NEXT_POPUP",
            DefaultLastOfferedEpisode
        );
        if (lastOfferedEpisode == 0 || lastOfferedEpisode >= next.Row.EpisodeID)
            Run(ShowNextEpisodePopup(next));
    }

    void SuggestSongs() =>
        ScenePopupTrack.Show(
            CharacterDialog.CreateTwoEx(
                "MAINQUEST_ALL_CLEAR_TXT".UiLocalize(),
                "",
                "",
                enableCloseButton: false,
                static answer =>
                {
                    if (answer == CharacterDialog.POPUP_RESULT.RESULT_RIGHT_OK)
                        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY, removedSceneCount: int.MaxValue);
                }
            )
        );

    void CreateEpisodeList()
    {
        var story = InitData.Player.MainQuestManager;
        chapter = new(
            story.GetMainQuestDataListFilteredByChapter(InitData.SelectedChapter),
            InitData.Tables.MainQuestManager.GetMainQuestEpisodeListFilteredByChapter(InitData.SelectedChapter)
        );
        episodeGrid.ApplyList(chapter.VisibleEpisodes);
        // Select the new quest instead of the finished one, also when the player returns from another scene.
        if (InitData.UnlockScenario)
            InitData.InitialQuestCursor = chapter.Focus?.Row.MainQuestID ?? 0;
        var requestedQuest = chapter.Quests.FirstOrDefault(item => item.Row.MainQuestID == InitData.InitialQuestCursor);
        if ((requestedQuest ?? chapter.Focus) is { } quest)
            this.RunDeferred(Wait.EndOfFrame, () => SetFocusOnQuestPage(quest));
    }

    /// <summary>
    /// Returns the open quest of this chapter. If this chapter has none, returns the open quest of another chapter, or
    /// null.
    /// </summary>
    MainQuestItemData? FindNextQuest()
    {
        if (chapter.Focus is { State: StageState.ST_UNLOCKED } questHere)
            return questHere;
        if (InitData.Player.MainQuestManager.GetFocusQuestData() is { MainQuestBase.IsSideQuest: false } questElsewhere)
            return new(questElsewhere);
        return null;
    }

    /// <summary>
    /// Whether the chapter has no quest that the player can start, for example because the next quest requires a higher
    /// level.
    /// </summary>
    bool HasNoPlayableQuest()
    {
        var next = chapter.Quests.FirstOrDefault(static quest => quest.State == StageState.ST_UNLOCKED)?.Row;
        if (next == null)
            return true;
        return next.StartConditionType == MainQuestStartConditionType.USER_LEVEL
            && next.StartConditionValue > InitData.Player.User.Level;
    }

    IEnumerator<object?> ShowNextEpisodePopup(MainQuestItemData next)
    {
        using (InputLock.Acquire(this))
            yield return Wait.Seconds(1);
        ScenePopupTrack.Show(
            CharacterDialog.CreateTwoEx(
                "UNLOCK_NEXT_EPISODE".UiLocalize(next.Data.Name),
                "",
                "",
                enableCloseButton: false,
                answer =>
                {
                    if (answer == CharacterDialog.POPUP_RESULT.RESULT_RIGHT_OK)
                        OpenStory(next.Row);
                }
            )
        );
    }

    /// <summary>
    /// Starts the selected quest. Shows a message instead if the player has no star who can sing in it.
    /// </summary>
    void OnClickStartQuest()
    {
        if (currentQuestData is not { } quest)
            return;
        bool hasSinger = InitData
            .Player.CharacterManager.GetCharacterList()
            .Any(static star => star.CharacterBase is { Property: not PropertyType.Support } && !star.IsScheduled());
        if (hasSinger)
            StartMainQuest(quest);
        else
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("MAINQUEST_ALERT_NO_STAR_POPUP"));
    }

    void StartMainQuest(MainQuestItemData quest)
    {
        if (!quest.IsClear)
        {
            Start();
            return;
        }
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "MAINQUEST_CLEARED_RETRY",
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        Start();
                }
            )
        );

        void Start()
        {
            OpenStory(quest.Row);
            MainQuestFirstTry.SetTriedMainQuest(quest.Row.MainQuestID);
        }
    }

    void OpenStory(MainQuestBase quest) =>
        m_Scene!.OpenScene(
            GameDefine.ENUM_SCENE_STORY_PLAYER,
            [new StoryPlayerSceneParam { MainQuestEpisodeId = quest.MainQuestID }]
        );

    /// <summary>Shows one of the shooting stars at random times.</summary>
    IEnumerator<object?> DoMeteor()
    {
        // Each shooting star falls with a probability of 25 / 150.
        const int maxRandom = 150;
        const int valuesPerMeteor = 25;
        while (true)
        {
            yield return Wait.Seconds(0.5);
            int index = GameRandom.NextInt(maxRandom) / valuesPerMeteor;
            if (index < meteors.Length)
                meteors[index].Fall();
        }
    }
}

/// <summary>Stores which quests the player has started from the map.</summary>
public sealed class MainQuestFirstTry : PersistentState
{
    public SerializableDictionary<int, bool> MainQuestDic
    {
        get;
        set => field = value ?? [];
    } = [];

    public static bool GetTriedMainQuest(int questId) =>
        GameStateManager.Instance.GetState<MainQuestFirstTry>().MainQuestDic.TryGetValue(questId, out bool tried)
        && tried;

    public static void SetTriedMainQuest(int questId)
    {
        var state = GameStateManager.Instance.GetState<MainQuestFirstTry>();
        state.MainQuestDic[questId] = true;
        state.Save();
    }
}
