using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The song beside the list: which one is open, and what opens by itself.
partial class QuickPlaySceneConfig
{
    const double StageSeconds = 0.25;

    QuickPlaySongDataListItem? currentSelectedItem;
    Popup? songPopup;
    StageDifficulty lastSelectedDifficulty = StageDifficulty.SD_EASY;

    /// <summary>Another song takes the place of the open one, unless a story holds that.</summary>
    public void OnClickQuickPlayStageSlot(QuickPlaySongDataListItem? item)
    {
        if (item == null || item == currentSelectedItem)
            return;
        if (songPopup is { Alive: true } open)
        {
            open.Close();
            if (open is { Alive: true, IsClosing: false })
                return;
        }
        currentSelectedItem = item;
        list.Chosen = item.Index;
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
        stage.PlayTo(0, StageSeconds);
        return popup;
    }

    LockedSongInfoPopup ShowLockedSong(QuickPlaySongDataListItem item) =>
        ScenePopupTrack.Show<LockedSongInfoPopup>(
            new LockedSongInfoPopupParam
            {
                Song = item.Data.SongBase.Song,
                Condition = ConditionOf(item.Data),
                CloseEvent = () => Unselect(item),
            }
        );

    /// <summary>The next song may be chosen already while this one still slides away.</summary>
    void Unselect(QuickPlaySongDataListItem item)
    {
        if (currentSelectedItem != item)
            return;
        currentSelectedItem = null;
        list.Chosen = -1;
        stage.PlayTo(1, StageSeconds);
    }

    /// <summary>
    /// Shows where she was. Who comes back from the deck, or asks for it, finds the song open; who has a mission finds
    /// one that fits.
    /// </summary>
    void OpenByItself()
    {
        int songId = InitData.SelectedSongId != 0 ? InitData.SelectedSongId : SongMemory.LastPlayedSong.Get(0);
        var target = songs.Open.FirstOrDefault(item => item.SongId == songId);
        if (songs.Open.Any(static item => item.Data.IsNew))
            list.Center(0);
        else if (target != null)
            list.Center(target.Index);

        bool fromDeck = SceneManager.PrevSceneId == GameDefine.ENUM_SCENE_STAR_DECK_SETTING;
        var wish = InitData.OpenPatternSelectPopup || fromDeck ? target : null;
        if (InitData.QuestData is { } mission)
        {
            if (fromDeck || SceneManager.PrevSceneId == GameDefine.ENUM_SCENE_MAIN)
                OnClickQuickPlayStageSlot(wish ?? SongFor(mission.GoalSubType));
            return;
        }
        if (InitData.OpenPatternSelectPopup || fromDeck)
            InitData.OpenPatternSelectPopup = false;
        OnClickQuickPlayStageSlot(wish);
    }

    /// <summary>Any that counts for the mission. One for a difficulty also offers that.</summary>
    QuickPlaySongDataListItem? SongFor(GoalSubType goal)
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
        QuickPlaySongDataListItem[] fitting =
        [
            .. songs.Open.Where(item => element == null || item.Data.SongBase.Song.Element == element),
        ];
        return fitting.Length == 0 ? null : fitting[Chance.Whole(fitting.Length)];
    }

    void MoveToStarDeckSettingEvent(int stageId)
    {
        InitData.StageKey.StageId = stageId;
        this.OpenDeck(InitData.StageKey, end);
        if (ScenarioPlayer.Inst == null)
            SongMemory.LastDifficulty = lastSelectedDifficulty;
    }
}
