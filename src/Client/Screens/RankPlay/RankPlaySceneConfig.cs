using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Screen of rank play, with the songs of the week, the player's scores and their rank.</summary>
public sealed partial class RankPlaySceneConfig : SceneVL2Config
{
    readonly ContestTimeout timeout;
    IReadOnlyList<RankPlayStageDataListItem> songList = [];
    StageDifficulty selectedDifficulty;
    bool shouldSelectPatternFirst;
    InputLock? inputLock;

    VL2UserManager Player => SceneVL2!.InitData!.Player;
    VLURankPlayManager Ranks => Player.RankPlayManager;
    IRankRewardData LastWeekReward => Ranks.GetPreviousWeekRankRewardData();

    /// <summary>Selected song, which is in the center of the list.</summary>
    RankSongListItemSlot? SelectedSlot => centering.CenteredChild?.Get<RankSongListItemSlot>();

    /// <summary>
    /// Whether to show the opening animation. It is skipped if the player has to select a difficulty first.
    /// </summary>
    public bool showStartEffectPopup { get; set; } = true;

    public override void OnStart()
    {
        base.OnStart();
        Ranks.SetRemainTimeOverListener(OnTodayRankingTimeOver);
        selectedDifficulty = Ranks.GetDifficulty();
        shouldSelectPatternFirst = selectedDifficulty == StageDifficulty.SD_NONE;
        showStartEffectPopup &= !shouldSelectPatternFirst;
        ShowStanding();
        CreateDefaultList();
        if (!timeout.IsOver && (showStartEffectPopup || LastWeekReward.Status || shouldSelectPatternFirst))
            inputLock = InputLock.Acquire(this); // Until OnFadeOutComplete() opens the first popup.
        Ranks.ApplyRankTickerHolder();
        Ranks.EvaluateRankPlayTicker();
    }

    /// <summary>
    /// Opens the popups for the opening animation, the reward for last week, and the difficulty of this week. They are
    /// shown one after the other.
    /// </summary>
    public override void OnFadeOutComplete()
    {
        inputLock?.Dispose();
        if (timeout.IsOver)
            return;
        if (showStartEffectPopup)
            ScenePopupTrack.Show<RankPlaySceneStartEffectPopup>();
        if (LastWeekReward.Status)
            ScenePopupTrack.Show<RankGetRewardPopup>(new RankGetRewardPopupParam { RankRewardData = LastWeekReward });
        if (shouldSelectPatternFirst)
            ScenePopupTrack.Show<RankPatternSelectPopup>(
                new RankPatternSelectPopupParam
                {
                    SongIds = [.. songList.Select(static row => row.Data.StageBase.SongId)],
                    OnClickPrevAction = () => m_Scene?.BackScene(),
                    OnDifficultySelectAction = OnSelectDifficulty,
                }
            );
        Run(StartTutorial());
    }

    public override void OnStop()
    {
        base.OnStop();
        Ranks.RemoveRemainTimeOverListener(OnTodayRankingTimeOver);
    }

    public void OnClickRankBoard() => ScenePopupTrack.Show(RankBoardPopup.Create(selectedDifficulty));

    public void OnClickRankRewardList() => ScenePopupTrack.Show<RankRewardListPopup>();

    /// <summary>
    /// Opens the deck screen for the song of a day. Songs of past days can still be played. For a future day, tells the
    /// player when it begins.
    /// </summary>
    /// <param name="stageId">ID of the stage, which is the number of its day in the week, starting with 1.</param>
    public void MoveToStarDeckSettingEvent(int stageId)
    {
        if (timeout.IsOver)
            return;
        if (Ranks.GetCurrentDay() < stageId)
        {
            ShowNotOpenYet(stageId);
            return;
        }
        if (Ranks.GetStageBase(stageId)?.CurrentPattern == null)
            return;
        Debug.Log($"MoveToStarDeckSettingEvent : stageId[{stageId}]");
        this.OpenDeck(
            new()
            {
                StageMode = StageModeType.Rank,
                StageSubMode = StageSubModeType.Rank_Normal,
                StageId = stageId,
            },
            timeout
        );
    }

    /// <summary>Tells the player how much time is left until the day of a stage begins.</summary>
    void ShowNotOpenYet(int stageId)
    {
        var fullDays = TimeSpan.FromDays(stageId - Ranks.GetCurrentDay() - 1);
        var timeLeft = fullDays + TimeSpan.FromSeconds(Ranks.GetRemainTimeOfCurrentDay());
        var text = StringAccessor.Popup.GetPopupString("GRANPRIX_RANKING_NOTYET");
        ScenePopupTrack.Show(
            NewCommonPopup.CreateOneEx(
                text.Title,
                text.Text.Fill(TimeExtension.TimsSpanToDHMLongString(timeLeft)),
                text.PositiveButtonText,
                enableCloseButton: false
            )
        );
    }

    void CreateDefaultList()
    {
        int today = Ranks.GetCurrentDay();
        if (songList.Count == 0)
            songList =
            [
                .. Ranks
                    .GetSequenceList()
                    .Select(day => new RankPlayStageDataListItem
                    {
                        Data = Ranks.GetStageData(day)!,
                        Today = today,
                        NeedsStamina = SceneVL2!.InitData!.Tables.ConfigManager.GetRankPlayCost(
                            isTodaysSong: day == today
                        ),
                    }),
            ];
        selector.Initialize(today, ShowSong, MoveToStarDeckSettingEvent);
        Run(ShowSongsInNextFrame());
    }

    /// <summary>Shows the songs one frame later, because the size of the list is not known before.</summary>
    IEnumerator<object?> ShowSongsInNextFrame()
    {
        yield return null;
        selector.ApplyDataList(songList);
    }

    /// <summary>Plays a preview of the selected song.</summary>
    void OnCenterFinished()
    {
        if (
            timeout.IsOver
            || Ranks.GetCurrentDay() == VLURankPlayManager.LastDay
            || SelectedSlot?.GetData().Data.StageBase.Song is not { } song
        )
            return;
        OnDemandPreviewBGMPlayer.PlayPreviewBGM(song.SpriteName, errorCallback: null);
    }

    void OnSelectDifficulty(StageDifficulty difficulty)
    {
        selectedDifficulty = difficulty;
        Ranks.SelectDifficulty(difficulty);
        ShowStanding();
        if (SelectedSlot is { } slot)
            card.Show(slot.GetData());
    }

    void ShowSong(int day)
    {
        if (songList.FirstOrDefault(row => row.Day == day) is { } row)
            card.Show(row);
    }

    void OnTodayRankingTimeOver() =>
        timeout.Notify(
            Ranks.GetCurrentDay() == VLURankPlayManager.LastDay ? "GRANPRIX_RANKING_END" : "GRANPRIX_RANKING_OVERDATE"
        );

    IEnumerator<object?> StartTutorial()
    {
        while (ScenePopupTrack.Running)
            yield return null;
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
    }
}
