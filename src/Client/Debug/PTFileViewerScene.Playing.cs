using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data.Charts;

namespace Velmora;

// The phases of a play: loading, intro, song and outro.
partial class PTFileViewerScene
{
    const double SequenceSeconds = 3;

    /// <summary>Whether the outro has started.</summary>
    bool m_OutroFlag;

    void OnLoading()
    {
        if (m_LoadingState != INGAME_LOADING_STATE.Done || m_ScorePlayer.Waiting())
            return;
        Debug.Log("LD.LoadingState == INGAME_LOADING_STATE.Done\n");
        long startTime = m_ScorePlayer.TimeSection.CalcTickToTime(IngameBridgeData.m_StartTick);
        long judgementWindow = m_ScorePlayer.m_JudgementList[VLDefine.ENUM_JUDGEMENT_BREAK].MsTimeDelta;
        ApplyEarlierDirectionNotes(startTime - judgementWindow);
        SetState(OnReady);
    }

    void OnReady()
    {
        m_ScorePlayer.Update(mainLoop: true);
        if (InternalSceneTransition.IsFadeOut)
            return; // The screen is still covered, so the intro has to wait.
        Debug.Log("Goto Intro\n");
        RoutineTaskManager.AddTask(IntroSequenceTimer(SequenceSeconds));
        SetState(null);
    }

    IEnumerator<object?> IntroSequenceTimer(double seconds)
    {
        var player = m_ScorePlayer;
        Config.PlayIntro();
        yield return Wait.Seconds(seconds);
        if (player == m_ScorePlayer && player.State == ScorePlayerBase.STATE.Stop && IsStated)
            GotoPlay();
    }

    void GotoPlay()
    {
        Debug.Log("GotoPlay()\n");
        Config.m_Renderer.OnStartSong();
        m_Program.OnStartSong();
        m_ScorePlayer.Play(IngameBridgeData.m_StartTick);
        SetState(OnPlaying);
    }

    /// <summary>
    /// Applies all direction notes before the given time. A play that starts in the middle of the chart then shows the
    /// same lines as one that has played up to there.
    /// </summary>
    void ApplyEarlierDirectionNotes(long ms)
    {
        foreach (var scoreEvent in m_ScorePlayer.Score.Events)
        {
            if (scoreEvent.MsTime >= ms)
                return;
            if (
                scoreEvent is not VLScoreEvent { IsDirectionNote: true } note
                || !m_ScorePlayer.IsPlayTrack(note.TrackIdx)
                || VLPatternValidator.IsRepeatedSwing(note.RawEvent)
            )
                continue;
            // For a pair of notes, the renderer changes the lanes only when both have ended.
            note.State = VLScoreEvent.eNoteState.Ended;
            Config.m_Renderer.UpdateLineChange(note);
        }
    }

    void OnPlaying()
    {
        if (m_ScorePlayer.HasLostFocus)
            Config.OnClickedPause();
        m_ScorePlayer.Update(mainLoop: true);
        if (m_Program.GetHP() < 1 && m_ScorePlayer.State == ScorePlayerBase.STATE.Playing)
        {
            OnPause();
            Config.ShowGameOver();
        }
        if (!m_ScorePlayer.End || m_OutroFlag)
            return;
        m_OutroFlag = true;
        Config.OnVibrate(VibrateReason.LiveEnd);
        RoutineTaskManager.AddTask(OutroSequenceTimer(SequenceSeconds));
    }

    IEnumerator<object?> OutroSequenceTimer(double seconds)
    {
        Config.PlayOutro();
        Config.Run(VL2AudioPlayer.FadeOutBGM(VL2MusicChannelType.IngameBgm, seconds));
        yield return Wait.Seconds(seconds);
        if (IsStated && m_OutroFlag)
            Config.GameEnd();
    }

    public void OnPause()
    {
        if (m_ScorePlayer.State == ScorePlayerBase.STATE.Playing)
            m_ScorePlayer.Pause();
    }

    public void OnContinue()
    {
        if (m_ScorePlayer.State != ScorePlayerBase.STATE.Paused)
            return;
        Debug.Log("OnContinue()");
        m_ScorePlayer.Resume();
    }

    /// <summary>Refills the HP and continues the play.</summary>
    public void OnRetry()
    {
        m_Program.RechargeHP();
        Config.SetHP(m_Program.GetHP(), m_Program.GetHPMax());
        OnContinue();
    }

    /// <summary>Logs the judgements at the end of the chart and starts the chart again.</summary>
    public void LogAndRepeat()
    {
        var player = m_ScorePlayer;
        lastJudgementCounts = (
            player.m_OriginalAwesomePerfectCount,
            player.m_OriginalAwesomeCount,
            player.m_OriginalGoodCount,
            player.m_OriginalBreakCount
        );
        Debug.Log($"m_AwesomePerfectCount : {player.m_AwesomePerfectCount}");
        Debug.Log($"m_AwesomeCount : {player.m_AwesomeCount}");
        Debug.Log($"m_GoodCount : {player.m_GoodCount}");
        Debug.Log($"m_BreakCount : {player.m_BreakCount}");
        Debug.Log($"m_TotalCombo : {player.m_TotalHitCount}");
        Debug.Log($"GetGoldStrike : {m_Program.GetGoldStrike()}");
        Debug.Log($"GetLeaderSkillCount : {m_Program.GetLeaderSkillCount()}");
        OpenScene(GameDefine.ENUM_SCENE_PTFILEVIEWER, [m_InGameMode], isUpdateGC: false);
    }
}
