using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The displays and buttons around a chart that is played for review, and the keyboard shortcuts for developers.
/// </summary>
public sealed partial class PTFileViewerSceneConfig : SceneHostConfig
{
    Action? m_OneCallGameEnd;

    public VLHostRenderer m_Renderer { get; private set; } = null!;
    public VLHostConfig m_Config => m_Renderer.Config;
    public KeyboardPlayInput KeyboardInput { get; } = new();

    PTFileViewerScene m_PTFileViewerScene => (PTFileViewerScene)m_Scene!;

    /// <summary>Returns the renderer of the playing field, and creates it if there is none.</summary>
    public static VLHostRenderer PrepareRenderer()
    {
        if (VLHostRenderer.GetInstance() is { IsAlive: true } existing)
            return existing;
        VLHostRenderer.CreateRenderer();
        VLHostRenderer.PreplayAllNow();
        var renderer = VLHostRenderer.GetInstance()!;
        renderer.Config.m_TestInfo.m_PTViewerMode = true;
        renderer.Config.m_TestInfo.m_StandAloneMode = eInGameMode.PTFileViewer;
        return renderer;
    }

    public override void OnAwake()
    {
        m_Renderer = PrepareRenderer();
        m_Renderer.m_InGameHostScene = this;
        m_Renderer.ScreenRoot.With(m_UIJudgement);
        KeyboardInput.TouchAreas = m_Renderer.m_TouchUnit;
        m_Config.m_ScoreInfo.m_NoteSpeed = GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed;
        prologue.Play("Ani_UIIngamePrologue00");
    }

    public override void OnStart()
    {
        Debug.Log("IngameSceneConfig.OnStart()\n");
        m_FPSDebugData.StartProfiling();
        // Keep the full frame rate, even if the player touches nothing for a while.
        Object.GetOrAdd<VariableFrameController>().OverrideFrameRate(true);
        m_OneCallGameEnd = m_PTFileViewerScene.LogAndRepeat;
        m_Renderer.m_TouchUnit.Object.Active = true;
        m_Renderer.UseDebugSystem(m_Config.m_TestInfo.m_ShowTrackDebugData);
        m_Score = m_TourScore;
        m_UIJudgement.m_IsActive = true;
        m_UIJudgement.OnReset();
    }

    /// <summary>Keeps the screen covered until the chart is loaded.</summary>
    public override IEnumerator<object?> OnStart_Async()
    {
        yield return Wait.While(() =>
            m_PTFileViewerScene.m_LoadingState is INGAME_LOADING_STATE.None or INGAME_LOADING_STATE.Loading
        );
    }

    public void PlayIntro()
    {
        prologue.Play("Ani_UIIngamePrologue01");
        m_Renderer.PlayIntroSequence();
    }

    public void PlayOutro()
    {
        prologue.Play("Ani_UIIngamePrologue02");
        m_UIJudgement.OnReset();
        m_Renderer.PlayOutroSequence();
    }

    /// <summary>Ends the play. The chart then starts again, even if this method is called twice.</summary>
    public void GameEnd()
    {
        var end = m_OneCallGameEnd;
        m_OneCallGameEnd = null;
        end?.Invoke();
        m_FPSDebugData.StopProfiling();
        m_Renderer.m_TouchUnit.Object.Active = false;
    }

    public void FinalizeIngame() => VLHostRenderer.DestroyRenderer(immediate: true);

    public override void OnUpdate()
    {
        if (Keys.IsReleased(Key.F8))
            PlayOutro();
        if (Keys.IsReleased(Key.F9))
            GameHost.Current!.Quit();
        if (Keys.IsReleased(Key.Space))
            OnAutoPlayButtonClicked();
        if (Keys.IsPressed(Key.Enter) && gameOver.Object.Active)
            Retry();
    }

    /// <summary>Pauses the play, or continues it.</summary>
    public override bool OnPressedBackButton()
    {
        if (pauseScreen.Object.Active)
            Continue();
        else
            OnClickedPause();
        return true;
    }

    /// <summary>Called when no HP is left. The player can refill it and continue.</summary>
    public void ShowGameOver()
    {
        OnVibrate(VibrateReason.LiveEnd);
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Gameover);
        gameOver.Object.Active = true;
    }

    public void OnAutoPlayButtonClicked()
    {
        m_Config.ToggleAutoPlayModeDebug();
        UpdateModeButtons();
    }

    public void OnRePlayButtonClicked()
    {
        m_Config.ToggleRePlayModeDebug();
        m_PTFileViewerScene.m_ScorePlayer.m_IsReplayMode = m_Config.IsReplayModeDebug();
        UpdateModeButtons();
    }

    public void OnClickedPause()
    {
        if (m_PTFileViewerScene.m_ScorePlayer.State != ScorePlayerBase.STATE.Playing)
            return;
        m_PTFileViewerScene.OnPause();
        UpdateModeButtons();
        pauseScreen.Object.Active = true;
    }

    /// <summary>Continues the play. Notes gradually change to the speed that was selected during the pause.</summary>
    void Continue()
    {
        pauseScreen.Object.Active = false;
        speed.ApplyTo(m_Renderer);
        m_PTFileViewerScene.OnContinue();
    }

    void Retry()
    {
        gameOver.Object.Active = false;
        m_PTFileViewerScene.OnRetry();
    }
}
