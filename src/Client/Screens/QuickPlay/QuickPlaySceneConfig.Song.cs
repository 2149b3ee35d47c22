using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Opens and closes the popup of the selected song next to the list.
partial class QuickPlaySceneConfig
{
    const double StarFadeSeconds = 0.25;

    QuickPlaySongDataListItem? currentSelectedItem;
    Popup? songPopup;
    StageDifficulty lastSelectedDifficulty = StageDifficulty.SD_EASY;

    /// <summary>
    /// Selects a song and opens its popup. Does nothing if the popup of another song refuses to close, as it does in a
    /// quest of the story.
    /// </summary>
    public void OnClickQuickPlayStageSlot(QuickPlaySongDataListItem? item)
    {
        if (item == null || item == currentSelectedItem)
            return;
        if (songPopup is { IsAlive: true } open)
        {
            open.Close();
            if (open is { IsAlive: true, IsClosing: false })
                return;
        }
        currentSelectedItem = item;
        list.SelectedIndex = item.Index;
        songPopup = item.Data.IsUnlocked ? ShowSong(item) : ShowLockedSong(item);
    }

    public void OnLongClickQuickPlayStageSlot(QuickPlaySongDataListItem? item)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        OnClickQuickPlayStageSlot(item);
    }

    PatternSelectPopup ShowSong(QuickPlaySongDataListItem item)
    {
        var popup = ScenePopupTrack.Show<PatternSelectPopup>(
            new PatternSelectPopupParam
            {
                StageData = item.Data,
                InitialDifficulty = lastSelectedDifficulty,
                UserQuickPlayMapper = InitData.UserQuickPlayMapper,
                DifficultyChangeEvent = difficulty => lastSelectedDifficulty = difficulty,
                StartEvent = MoveToStarDeckSettingEvent,
                CloseEvent = () => Unselect(item),
                ShowHiddenCommandHint = true,
            }
        );
        if (ScenarioPlayer.Inst != null)
            popup.OnClosing = ScenarioPlayer.DefaultOnClosing;
        favoriteStarPanel.FadeTo(0, StarFadeSeconds);
        return popup;
    }

    LockedSongInfoPopup ShowLockedSong(QuickPlaySongDataListItem item) =>
        ScenePopupTrack.Show<LockedSongInfoPopup>(
            new LockedSongInfoPopupParam
            {
                Song = item.Data.SongBase.Song,
                Condition = GetUnlockText(item.Data),
                CloseEvent = () => Unselect(item),
            }
        );

    /// <summary>
    /// Clears the selection after the popup of a song has closed, unless another song was selected meanwhile.
    /// </summary>
    void Unselect(QuickPlaySongDataListItem item)
    {
        if (currentSelectedItem != item)
            return;
        currentSelectedItem = null;
        list.SelectedIndex = -1;
        favoriteStarPanel.FadeTo(1, StarFadeSeconds);
    }

    /// <summary>
    /// Scrolls to the requested song or the one that was played last, or to the top if there are new songs. This song
    /// is opened if the player returns from the deck or if the caller requests it. For players who want to complete a
    /// mission, a random song that counts for it is opened instead.
    /// </summary>
    void SelectInitialSong()
    {
        int songId = InitData.SelectedSongId;
        if (songId == 0)
            songId = SongListPreferences.LastPlayedSongId.Get(0);
        var target = songs.Unlocked.FirstOrDefault(item => item.SongId == songId);
        if (songs.Unlocked.Any(static item => item.Data.IsNew))
            list.Center(0);
        else if (target != null)
            list.Center(target.Index);

        bool isFromDeck = SceneManager.PrevSceneId == GameDefine.ENUM_SCENE_STAR_DECK_SETTING;
        bool isFromLobby = SceneManager.PrevSceneId == GameDefine.ENUM_SCENE_MAIN;
        var songToOpen = InitData.OpenPatternSelectPopup || isFromDeck ? target : null;
        if (InitData.QuestData is { } mission)
        {
            if (isFromDeck || isFromLobby)
                OnClickQuickPlayStageSlot(songToOpen ?? FindSongForMission(mission.GoalSubType));
            return;
        }
        InitData.OpenPatternSelectPopup = false;
        OnClickQuickPlayStageSlot(songToOpen);
    }

    /// <summary>
    /// Returns a random song that counts for a mission. If the mission requires a difficulty, selects it, too.
    /// </summary>
    QuickPlaySongDataListItem? FindSongForMission(GoalSubType goal)
    {
        ElementType? element = goal switch
        {
            GoalSubType.GST_DANCE => ElementType.EL_DANCE,
            GoalSubType.GST_SESSION => ElementType.EL_SESSION,
            GoalSubType.GST_VOCAL => ElementType.EL_VOCAL,
            _ => null,
        };
        StageDifficulty? difficulty = goal switch
        {
            GoalSubType.GST_EASY => StageDifficulty.SD_EASY,
            GoalSubType.GST_NORMAL => StageDifficulty.SD_NORMAL,
            GoalSubType.GST_HARD => StageDifficulty.SD_HARD,
            _ => null,
        };
        if (element == null && difficulty == null)
            return null;
        lastSelectedDifficulty = difficulty ?? lastSelectedDifficulty;
        QuickPlaySongDataListItem[] matches =
        [
            .. songs.Unlocked.Where(item => element == null || item.Data.SongBase.Song.Element == element),
        ];
        return matches.Length == 0 ? null : matches[GameRandom.NextInt(matches.Length)];
    }

    void MoveToStarDeckSettingEvent(int stageId)
    {
        InitData.StageKey.StageId = stageId;
        InitData.SelectedSongId = 0;
        this.OpenDeck(InitData.StageKey, timeout);
        if (ScenarioPlayer.Inst == null)
            SongListPreferences.LastDifficulty = lastSelectedDifficulty;
    }
}
