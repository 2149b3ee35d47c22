using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Lets the player choose a song, and leads her to the deck with it.</summary>
public sealed partial class QuickPlaySceneConfig : SceneVL2Config
{
    const string OrderPreferenceKey = "QuickPlayScene$order";

    SongList songs = null!;
    SongList.SortCriterion sortCriterion;
    int gachaTaskId = -1;

    QuickPlaySceneInitData InitData => (QuickPlaySceneInitData)SceneVL2!.InitData!;

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() =>
        [new ScenarioCallerData("WAIT_SELECT_SONG", WaitSelectSong)];

    public override void OnStart()
    {
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_SoloPlay, VL2MusicChannelType.OutgameBgm1);
        VL2AudioPlayer.Play(eSoundList.NARR_selet_selmusic);
        ShowPlayEvent();
        storyButton.Object.Active = ScenarioPlayer.Inst == null; // a story doesn't lead away from itself
        SetUnlockContents();
        if (InitData.Player.MainStar is { } star)
            CharacterDataExtension.ApplyFullImage(favoriteStar, star);

        songs = new(
            InitData.UserQuickPlayMapper.GetQuickPlaySongDataList(),
            new UserPrefsWrapHistoryArray().GetHistory()
        );
        countLabel.Text = "QUICKPLAY_COUNT".UiLocalize(songs.Unlocked.Count + songs.Locked.Count, songs.Locked.Count);
        sortCriterion = SongList.ToSortCriterion(SongListPreferences.SortOrder.Get(0));
        orderCheckbox.Init(OrderPreferenceKey);
        lastSelectedDifficulty = SongListPreferences.LastDifficulty;
        UpdateList();

        // Castings become free also while she looks for a song.
        if (gachaTaskId == -1)
            gachaTaskId = TaskScheduler.Instance.RegisterScheduledTask(InitData.Player.GachaManager.UpdateTimer, 1);
        SelectInitialSong();
        ShowRemainingTime();
        Run(StartTutorial());
    }

    public override void OnClose()
    {
        base.OnClose();
        NewMaker.song.Clean();
        InitData.UserQuickPlayMapper.EvaluateTicker();
        InitData.UserQuickPlayMapper.RemoveRemainTimeOverListener(OnDungeonTimeOver);
        if (gachaTaskId != -1)
            TaskScheduler.Instance.RemoveScheduledTask(gachaTaskId);
    }

    protected override void Created()
    {
        base.Created();
        nextSongPanel.Object.Active = false;
        sortList.Changed.Add(() => OnClickSort((SongList.SortCriterion)sortList.Index));
        historyButton.OnClick(() =>
            OnClickSort(
                sortCriterion == SongList.SortCriterion.Recent
                    ? SongList.SortCriterion.Sequence
                    : SongList.SortCriterion.Recent
            )
        );
        orderCheckbox.Changed.Add(UpdateList);
    }

    void OnClickSort(SongList.SortCriterion newCriterion)
    {
        if (newCriterion == sortCriterion)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        sortCriterion = newCriterion;
        SongListPreferences.SortOrder.Set((int)newCriterion);
        UpdateList();
    }

    /// <summary>The same rows in another order, from the first one on.</summary>
    void UpdateList()
    {
        sortList.Set(sortList.Items[(int)sortCriterion], notify: false);
        historyButton.Style = sortCriterion == SongList.SortCriterion.Recent ? ButtonStyles.Primary : ButtonStyles.Dark;
        orderCheckbox.SetEnabled(sortCriterion != SongList.SortCriterion.Recent); // what was played last always comes first
        songs.Sort(sortCriterion, orderCheckbox.CheckValue ? SortOrder.OrderType.ASC : SortOrder.OrderType.DESC);
        list.Show([.. songs.Unlocked, .. songs.Locked]);
        list.SelectedIndex = currentSelectedItem?.Index ?? -1;
    }

    /// <summary>Shows beside the list which song comes next, and what it takes.</summary>
    public void SetNextMusicUI()
    {
        var mission = InitData.Player.QuestManager.CreateSongUnlockMissionData(
            SongUnlockMissionDisplayType.NEXT_SONG_QUICK_PLAY
        );
        nextSongPanel.Object.Active = mission != null;
        if (mission == null)
            return;
        if (mission.RewardDatas is [var song, ..])
            nextSong.OnPropertyChanged(song);
        nextSongCondition.Text = mission.Contents;
    }

    /// <summary>
    /// Only for the song that is next anything counts already. Nothing opens what a story has locked.
    /// </summary>
    string GetUnlockText(QuickPlaySongData song)
    {
        var isLockedByQuest = InitData.Player.QuestManager;
        if (
            InitData.UserQuickPlayMapper != InitData.Player.QuickPlayManager
            || isLockedByQuest.CreateSongUnlockMissionDataByRewardSongId(
                SongUnlockMissionDisplayType.LOCKED_SONG,
                song.SongBase.Song.SongId
            )
                is not { } mission
        )
            return "";
        var next = isLockedByQuest.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_QUICK_PLAY);
        return (next?.Id == mission.Id ? next : mission).Contents;
    }

    void ShowPlayEvent()
    {
        var events = InitData.Player.EventManager;
        eventPoints.Object.Active =
            events.OpenPlayEventType() == PlayEventType.INGAME && events.CanExposePlayEvent(PlayEventType.NONE);
        eventPoints.Text = $"{events.GetCurrentPlayEventPoint(GoalType.GT_EVENT_POINT_TOTAL):N0}";
    }

    void OnClick_PlayEvent()
    {
        var events = InitData.Player.EventManager;
        if (events.OpenPlayEventType() != PlayEventType.INGAME || !PlayEventPopupOpenProcessor.Open(events, 0))
            eventPoints.Object.Active = false;
    }

    /// <summary>
    /// The map of the story, with the quest that comes next in its middle, also while that is still locked. Who has
    /// seen all is led to the story's end.
    /// </summary>
    void OnClickNewMainQuest()
    {
        var quests = InitData.Player.MainQuestManager.GetMainQuestDataList();
        var next =
            InitData.Player.MainQuestManager.GetFocusQuestData()
            ?? quests.FirstOrDefault(static quest => quest.UserMainQuest?.State == StageState.ST_LOCKED)
            ?? quests.LastOrDefault(static quest => quest.MainQuestBase.Chapter != MainQuestBase.SideStoryChapter);
        m_Scene?.OpenScene(
            GameDefine.ENUM_SCENE_MAIN_QUEST,
            [new MainQuestSceneParam { InitialQuestCursor = next?.MainQuestBase.MainQuestID ?? 0 }]
        );
    }

    IEnumerator<object?> StartTutorial()
    {
        while (ScenePopupTrack.Running || InternalSceneTransition.IsFadeOut)
            yield return null; // the list is to be seen behind it
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_QUICK_PLAY);
    }

    IEnumerator<object?> WaitSelectSong()
    {
        while (ScenePopupTrack is not { Running: true, Current: PatternSelectPopup { IsOpen: true } })
            yield return null;
    }
}
