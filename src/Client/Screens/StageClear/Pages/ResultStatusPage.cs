using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>
/// First page of the results, with the judgements, the score and the grade. Events of the page's animation reveal them
/// one after another.
/// </summary>
public partial class ResultStatusPage : StageClearScenePageBase, IAnimationEventTarget
{
    const double PopupDelay = 0.3;
    const float ScoreSeconds = 1;
    private protected const string EndEvent = "AllResultSequenceEnd";

    public override StageClearPageType CurrentPage => StageClearPageType.ResultStatusPage;

    protected ResultStatusPageInitData Data { get; private set; } = null!;

    bool HasGauge =>
        Data.StageKey.StageMode is StageModeType.Quick or StageModeType.MainQuest
        || Data.StageKey.StageSubMode == StageSubModeType.GhostPvp_Rehearsal;
    bool IsRank => Data.StageKey.StageMode == StageModeType.Rank;
    bool IsAllComboPlay => Data.ClearType >= PlayRecordRules.FullCombo;
    bool IsPerfectPlay => Data.ClearType >= PlayRecordRules.Perfect;

    public override void Initialize(InitDataBase initData)
    {
        Data = (ResultStatusPageInitData)initData;
        var judgements = Data.Play.JudgmentResult;
        PerfectPlus.Set(judgements.PerfectPlusCount, judgements.PerfectPlusPercentF, judgements.PerfectPlusPercentS);
        Perfect.Set(judgements.PerfectCount, judgements.PerfectPercentF, judgements.PerfectPercentS);
        Good.Set(judgements.GoodCount, judgements.GoodPercentF, judgements.GoodPercentS);
        Miss.Set(judgements.MissCount, judgements.MissPercentF, judgements.MissPercentS);
        MaxCombo.Set(judgements.MaxComboCount, judgements.MaxComboPercentF, judgements.MaxComboPercentS);
        TotalScore.SetValue(0);
        ScoreRankGuage.Initialize(Data.ScoreBases);
        classLetter.Show(Data.Play.Class);
        RankNumber.UpdateUI(Data.CurrentRankNumber);
        CreateAnimation();
    }

    public virtual void OnAnimationEventImpl(string text)
    {
        Debug.Log($"ResultStatusPage.OnAnimationEvent : {text}");
        // csharpier-ignore
        switch (text)
        {
            case "CanSkipNow": IsCanSkip = true; break;
            case "StartAniPerfectPlus": PerfectPlus.Roll(); break;
            case "StartAniPerfect": Perfect.Roll(); break;
            case "StartAniGood": Good.Roll(); break;
            case "StartAniBreak": Miss.Roll(); break;
            case "StartAniCombo": MaxCombo.Roll(); break;
            case "StartScoreRolling": RollScore(); break;
            case "PlayNarrStageClear": VL2AudioPlayer.Play(eSoundList.SFX_Result_Clear); break;
            case "PlayNarrPerfectPlay": PlayMarkSound(IsPerfectPlay); break;
            case "PlayNarrAllComboPlay": PlayMarkSound(IsAllComboPlay); break;
            case "PlayNarrNewRecordPlay": PlayMarkSound(Data.Play.IsNewRecord); break;
            case EndEvent: ShowPopups(); break;
        }
    }

    /// <summary>
    /// Turns to the next page. Does nothing if this page is already leaving, because a double click would skip the next
    /// one.
    /// </summary>
    public void OnClickRightArrow()
    {
        if (!Data.Parent.IsShown(this))
            return;
        OnSequenceNext();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        Data.Parent.CenterOnCurrentPage();
    }

    /// <summary>
    /// Shows the final state of everything, in case the animation was fast-forwarded, and then the popups about
    /// rewards. Called when the animation has ended.
    /// </summary>
    public virtual void ShowPopups()
    {
        VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
        StopFastForward();
        foreach (var row in Rows)
            row.Finish();
        TotalScore.SetValue(Data.Play.TotalScore);
        ScoreRankGuage.SetValue(Data.Play.TotalScore);
        ShowSeal();
        Data.Parent.Run(QueueRewardPopups());
    }

    protected override void StartAnimation() => Clips.Play(ShowClip);

    IEnumerator<object?> QueueRewardPopups()
    {
        yield return Wait.Seconds(PopupDelay);
        var scene = Data.Parent;
        scene.ShowRewardPopup();
        scene.ShowSuddenMissionPopup();
        scene.ShowAutoPlayOpenedPopup();
        scene.ShowZeroClearWarningPopup();
        scene.CheckLast();
        NextButton.PopIn();
    }

    void RollScore()
    {
        int score = Data.Play.TotalScore;
        if (score > 0)
        {
            VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Result_Score, VL2MusicChannelType.OutgameBgm2);
            TotalScore.PlayTime = ScoreSeconds;
            TotalScore.Play(score, static () => VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2));
        }
        if (HasGauge)
            ScoreRankGuage.StartAni(score);
    }

    /// <summary>Shows the seal, unless the play has neither a grade nor a rank.</summary>
    void ShowSeal()
    {
        if (IsRank || (HasGauge && classLetter.Text != ""))
            seal.Drop();
    }

    static void PlayMarkSound(bool isEarned)
    {
        if (!isEarned)
            return;
        VL2AudioPlayer.Stop(eSoundList.SFX_Game_AllCombo);
        VL2AudioPlayer.Play(eSoundList.SFX_Game_AllCombo);
    }
}

/// <summary>Data of a page with judgements and a score.</summary>
public class ResultStatusPageInitData(StageClearSceneConfig parent) : PageInitData(parent)
{
    /// <summary>
    /// The scores that the grades from C to SS require, or an empty list if the tables don't have them for this chart.
    /// </summary>
    public IReadOnlyList<int> ScoreBases
    {
        get
        {
            var stage = Mappers.CurrentStageBase;
            var chart = Mappers.Tables.SongManager.GetSongPatternBase(stage.SongId, stage.Difficulty);
            return chart is { scoreBaseForSS: > 0 }
                ?
                [
                    chart.scoreBaseForC,
                    chart.scoreBaseForB,
                    chart.scoreBaseForA,
                    chart.scoreBaseForS,
                    chart.scoreBaseForSS,
                ]
                : [];
        }
    }

    public int ClearType => PlayRecordRules.GetClearType(Play.JudgmentResult.GoodCount, Play.JudgmentResult.MissCount);

    /// <summary>The player's rank in this week's rank play.</summary>
    public int CurrentRankNumber => Mappers.Player.RankPlayManager.GetCurrentRank();
}
