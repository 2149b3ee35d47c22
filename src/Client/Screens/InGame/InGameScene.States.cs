using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.InGameScenePopup;

namespace Velmora;

// The phases of a play: opening the chart, intro, song and outro.
partial class InGameScene
{
    const double OutroSeconds = 3;
    const double OpponentTimeoutSeconds = 30;

    // Whether the outro has begun.
    bool m_OutroFlag;

    /// <summary>
    /// Called when the lanes have unfolded. Starts the song, but first waits for a running story or for the opponent of
    /// a live duel.
    /// </summary>
    public void WhenIntroAnimationEnd()
    {
        if (LD is not { } play || !IsStated)
            return;
        if (Config.scenarioAdapter.delayGoToPlay)
            Config.Run(WaitForStory());
        else if (play.StageMode == StageModeType.LivePvp)
            Config.Run(WaitForOpponent(play));
        else
            GotoPlay();
    }

    void OnLoading()
    {
        if (LD!.m_ScorePlayer.Waiting() || LD.m_LoadingState != INGAME_LOADING_STATE.Done)
            return;
        Debug.Log("LD.LoadingState == INGAME_LOADING_STATE.Done\n");
        SetState(OnReady);
    }

    void OnReady()
    {
        LD!.m_ScorePlayer.Update(mainLoop: true);
        // The transition still hides the scene, so the player would miss the intro.
        if (InternalSceneTransition.IsFadeOut)
            return;
        SetState(null);
        if (LD.m_InGameData.inGameMode == eInGameMode.Calibration)
            Config.ShowCalibrationStart(StartIntro);
        else
            StartIntro();
    }

    /// <summary>Unfolds the lanes, which then call <see cref="WhenIntroAnimationEnd"/>.</summary>
    void StartIntro()
    {
        Debug.Log("Goto Intro\n");
        Config.PlayIntroSequence();
    }

    IEnumerator<object?> WaitForStory()
    {
        yield return Config.scenarioAdapter.DoScenarioProcess();
        GotoPlay();
    }

    IEnumerator<object?> WaitForOpponent(LoadedData play)
    {
        var session = NetworkManager.Instance.PVPSession;
        session?.LoadingComplete();
        double deadline = Clock.Time + OpponentTimeoutSeconds;
        yield return Wait.Until(() =>
            play.networkStartGame || session is not { Available: true } || Clock.Time >= deadline
        );
        if (play.networkStartGame)
            GotoPlay();
        else
            EndDuel();
    }

    /// <summary>Ends a live duel that can't continue.</summary>
    void EndDuel()
    {
        ClearStateAndTasks();
        WebRequest2.UI.ShowMessage("LIVEPVP_ENDED", GotoMainScene);
    }

    void GotoPlay()
    {
        Debug.Log("GotoPlay()\n");
        LD!.m_Renderer.OnStartSong();
        LD.m_Program.OnStartSong();
        LD.m_ScorePlayer.Play(LD.m_StartTick);
        SetState(OnPlaying);
        // The game is in the background, so wait for the player.
        if (SceneManager.IsSuspended)
            LD.m_ScorePlayer.Pause();
    }

    void OnPlaying()
    {
        var play = LD!;
        var player = play.m_ScorePlayer;
        if (player.HasLostFocus)
            OnPause();
        player.Update(mainLoop: true);
        if (play.m_Program.GetHP() <= 0 && player.State == ScorePlayerBase.STATE.Playing)
            OnHPDepleted(play);
        if (!player.End || m_OutroFlag)
            return;
        m_OutroFlag = true;
        Config.OnVibrate(VibrateReason.LiveEnd);
        if (play.StageMode == StageModeType.LivePvp)
            NetworkManager.Instance.PVPSession?.SongComplete(
                (uint)play.Score,
                (ushort)Math.Min(player.m_CurCombo, ushort.MaxValue)
            );
        Config.Run(OutroSequenceTimer(play));
    }

    /// <summary>Interrupts or ends the play because no HP are left. Stories and lessons continue without HP.</summary>
    void OnHPDepleted(LoadedData play)
    {
        bool requiresHP =
            play.StageMode
            is StageModeType.Quick
                or StageModeType.Rank
                or StageModeType.GhostPvp
                or StageModeType.LivePvp
                or StageModeType.Adventure;
        if (!requiresHP)
            return;
        play.m_ScorePlayer.Pause();
        Config.OnVibrate(VibrateReason.LiveEnd);
        switch (play.StageMode)
        {
            case StageModeType.GhostPvp:
                play.InGamePopup = InGameScenePopup.Open(POPUP_TYPE.TYPE_GAMEOVER, this);
                break;
            case StageModeType.LivePvp:
                Config.GameOver();
                EndDuel();
                break;
            default:
                OpenPlayPopup(play, POPUP_TYPE.TYPE_CONTINUE);
                break;
        }
    }

    IEnumerator<object?> OutroSequenceTimer(LoadedData play)
    {
        Config.PlayOutroSequence();
        // Some charts end before the music.
        Config.Run(VL2AudioPlayer.FadeOutBGM(VL2MusicChannelType.IngameBgm, OutroSeconds));
        yield return Wait.Seconds(OutroSeconds);
        Config.OnGameEnd();
        play.m_Renderer.OnEndSong();
    }

    /// <summary>
    /// Resets the song and its displays without loading them again. <see cref="OnRestartReady"/> then starts the song.
    /// </summary>
    public void PrepareRestart()
    {
        if (LD is not { } play)
            return;
        CloseIngamePopup();
        // Also resets the renderer, the rules and the touches.
        play.m_ScorePlayer.Reset();
        Config.PrepareRestart();
        m_OutroFlag = false;
    }

    public void OnRestartReady() => SetState(OnReady);
}
