using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The week of rank play: its songs, what the player has reached with them, and where that puts her.</summary>
public sealed partial class RankPlaySceneConfig : SceneVL2Config
{
    /// <summary>The week is settled on it.</summary>
    const int FinalDay = 7;

    readonly ContestTimeout timeout;
    IReadOnlyList<RankPlayStageDataListItem> songList = [];
    StageDifficulty selectedDifficulty;
    bool shouldSelectPatternFirst;
    InputLock? inputLock;

    VL2UserManager Player => SceneVL2!.InitData!.Player;
    VLURankPlayManager Ranks => Player.RankPlayManager;
    IRankRewardData LastWeek => Ranks.GetPreviousWeekRankRewardData();

    /// <summary>The song that is chosen.</summary>
    RankSongListItemSlot? SelectedSlot => centering.CenteredChild?.Get<RankSongListItemSlot>();

    /// <summary>The seven songs fly in, unless the player has to choose first.</summary>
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
        if (!timeout.IsOver && (showStartEffectPopup || LastWeek.Status || shouldSelectPatternFirst))
            inputLock = InputLock.Acquire(this);
        Ranks.ApplyRankTickerHolder();
        Ranks.EvaluateRankPlayTicker();
    }

    /// <summary>
    /// One after the other: the songs of the week, what the last one earned, and how hard this one shall be.
    /// </summary>
    public override void OnFadeOutComplete()
    {
        inputLock?.Dispose();
        if (timeout.IsOver)
            return;
        if (showStartEffectPopup)
            ScenePopupTrack.Show<RankPlaySceneStartEffectPopup>();
        if (LastWeek.Status)
            ScenePopupTrack.Show<RankGetRewardPopup>(new RankGetRewardPopupParam { RankRewardData = LastWeek });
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

    /// <summary>A day that hasn't come says when it does. Those that have passed can still be played.</summary>
    public void MoveToStarDeckSettingEvent(int stageId)
    {
        if (timeout.IsOver)
            return;
        if (Ranks.GetCurrentDay() < stageId)
        {
            var words = StringAccessor.Popup.GetPopupString("GRANPRIX_RANKING_NOTYET");
            var fullDays =
                TimeSpan.FromDays(stageId - Ranks.GetCurrentDay() - 1)
                + TimeSpan.FromSeconds(Ranks.GetRemainTimeOfCurrentDay());
            ScenePopupTrack.Show(
                NewCommonPopup.CreateOneEx(
                    words.Title,
                    words.Text.Fill(TimeExtension.TimsSpanToDHMLongString(fullDays)),
                    words.PositiveButtonText,
                    enableCloseButton: false
                )
            );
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
        Run(SelectInitialSlot());
    }

    /// <summary>The list knows its size a frame later.</summary>
    IEnumerator<object?> SelectInitialSlot()
    {
        yield return null;
        selector.ApplyDataList(songList);
    }

    /// <summary>The song in the middle can be heard.</summary>
    void OnCenterFinished()
    {
        if (
            timeout.IsOver
            || Ranks.GetCurrentDay() == FinalDay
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
        timeout.Notify(Ranks.GetCurrentDay() == FinalDay ? "GRANPRIX_RANKING_END" : "GRANPRIX_RANKING_OVERDATE");

    IEnumerator<object?> StartTutorial()
    {
        while (ScenePopupTrack.Running)
            yield return null;
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
    }
}
