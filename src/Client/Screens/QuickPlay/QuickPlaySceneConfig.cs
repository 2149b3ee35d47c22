using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Lets the player select a song, and then opens the scene in which they prepare their deck.</summary>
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
        // A quest of the story must not be left for another one.
        storyButton.Object.Active = ScenarioPlayer.Inst == null;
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

        // Free castings can become available while the player looks for a song.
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

    /// <summary>Sorts the list and scrolls back to the top.</summary>
    void UpdateList()
    {
        sortList.Set(sortList.Items[(int)sortCriterion], notify: false);
        historyButton.Style = sortCriterion == SongList.SortCriterion.Recent ? ButtonStyles.Primary : ButtonStyles.Dark;
        // The most recent song always comes first.
        orderCheckbox.SetEnabled(sortCriterion != SongList.SortCriterion.Recent);
        // The sequence is compared in reverse, so the descending order is that of the tables.
        songs.Sort(sortCriterion, orderCheckbox.CheckValue ? SortOrder.OrderType.ASC : SortOrder.OrderType.DESC);
        list.Show([.. songs.Unlocked, .. songs.Locked]);
        list.SelectedIndex = currentSelectedItem?.Index ?? -1;
    }

    /// <summary>
    /// Shows next to the list which song can be unlocked next, and how. The game doesn't call this yet, so the panel
    /// stays hidden.
    /// </summary>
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
    /// Returns the text that tells how to unlock a song, and whether the shop has it. The text is empty if no mission
    /// unlocks the song, or if songs are locked by a quest of the story.
    /// </summary>
    string GetUnlockText(QuickPlaySongData song)
    {
        bool isLockedByQuest = InitData.UserQuickPlayMapper != InitData.Player.QuickPlayManager;
        if (isLockedByQuest)
            return "";
        var missions = InitData.Player.QuestManager;
        var mission = missions.CreateSongUnlockMissionDataByRewardSongId(
            SongUnlockMissionDisplayType.LOCKED_SONG,
            song.SongBase.Song.SongId
        );
        if (mission == null)
            return "";
        var next = missions.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_QUICK_PLAY);
        string text = (next?.Id == mission.Id ? next : mission).Contents;
        return IsSold(song.SongBase.Song) ? "QUICKPLAY_LOCKEDSONG_SHOP".UiLocalize(text) : text;
    }

    bool IsSold(SongBase song)
    {
        var player = InitData.Player;
        var offers = player.ShopManager.CreateShopItemDataList(ShopTabType.Music);
        return new MusicShopList(
            offers,
            InitData.Tables.SongManager,
            InitData.Tables.SongManager,
            player.QuickPlayManager
        )
            .GetSongs(MusicShopTap.All)
            .Any(item => item.SongBase == song && !item.AlreadyPurchased);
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
        if (
            events.OpenPlayEventType() != PlayEventType.INGAME
            || !PlayEventPopupOpenProcessor.Open(events, moveEventId: 0)
        )
            eventPoints.Object.Active = false;
    }

    /// <summary>
    /// Opens the map of the story with the next quest in its center, even if the quest is still locked. If the player
    /// has completed all quests, this is the last quest of the main story.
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
        // The list should be visible behind the tutorial.
        while (ScenePopupTrack.Running || InternalSceneTransition.IsFadeOut)
            yield return null;
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_QUICK_PLAY);
        // The tutorial points at the first song. Further down, it would point at a locked one.
        if (ScenarioPlayer.Inst is { MainQuestData: null })
            list.Center(0);
    }

    IEnumerator<object?> WaitSelectSong()
    {
        while (ScenePopupTrack is not { Running: true, Current: PatternSelectPopup { IsOpen: true } })
            yield return null;
    }
}
