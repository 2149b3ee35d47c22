using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>
/// The displays around the lanes, such as score and HP. The game mode determines which ones are visible.
/// </summary>
public sealed partial class InGameSceneConfig : SceneVL2Config
{
    const double CurtainSeconds = 0.3;
    const double PauseButtonSeconds = 0.2;

    /// <summary>Seconds of the outro for which everything stays visible.</summary>
    const double OutroDelaySeconds = 2;

    readonly List<IVLUIFeature> rendererFeatures = [];
    Action? m_OneCallGameEnd;

    // Whether scheduled tasks and sockets are paused for this play.
    bool areBackgroundTasksPaused;

    public InGameScenarioAdapter scenarioAdapter { get; } = new();
    public VLHostRenderer m_Renderer { get; private set; } = null!;
    public VLHostConfig m_Config => m_Renderer.Config;
    public InGameSceneInitData InitData => (InGameSceneInitData)Scene.InitData!;

    InGameScene Scene => (InGameScene)m_Scene!;
    InGameScene.LoadedData LD => Scene.LD!;

    /// <summary>
    /// Whether the song is playing without a popup in front of it. Toasts wait meanwhile, because they would cover the
    /// notes. In front of a popup, such as the chat, they respond to what the player does there.
    /// </summary>
    bool IsSongInView => Scene.LD is { m_ScorePlayer.State: ScorePlayerBase.STATE.Playing } && !ScenePopupTrack.Running;

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() => scenarioAdapter.Calls;

    public override void OnAwake()
    {
        base.OnAwake();
        scenarioAdapter.Init(ScenarioPlayer.IsValid);
        m_Renderer =
            VLHostRenderer.GetInstance()
            ?? throw new InvalidOperationException("There is no renderer. Open plays through their loading screen.");
        m_Renderer.m_InGameHostScene = this;
        m_Renderer.ScreenRoot.With(m_SkillSystemUI.m_LeaderSkillTypo, m_UIJudgement);
        keyboardInput.TouchAreas = m_Renderer.m_TouchUnit;
        m_CalibrationUI.SetCallBacks(OnCalibrationRetry, OnCalibrationExit);
        prologue.Play("Ani_UIIngamePrologue00");
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Ready);
        Toast.SuspendWhile(this, () => IsSongInView);
    }

    public override void OnStart()
    {
        Debug.Log("IngameSceneConfig.OnStart()\n");
        SetBackgroundTasksPaused(true);
        m_FPSDebugData.StartProfiling();
        m_OneCallGameEnd = GameEndFunc;
        keyboardInput.Player = LD.m_ScorePlayer;
        ShowDebugSystem(m_Config.m_TestInfo.m_ShowTrackDebugData);
        AddFeature(new IngameFGRankFXRendererFeature(RankFX));
        AddFeature(new IngameFGPVPOpponentScoreFXRendererFeature(PVPOpponentScoreFX, m_PVPScore));
        foreach (var feature in rendererFeatures)
        {
            if (LD.m_Program.GetFeature(feature.GetPairFeatureType()) is not { } partner)
                continue;
            partner.AttachUIFeature(feature);
            feature.OnAttachFeature(partner);
        }
        InitializeUI_ByInGameMode();
        m_PerformanceUpCount = 0;
        ReportLesson("start");
    }

    public override void OnUpdate()
    {
        if (m_Config.m_TestInfo.m_ShowTrackDebugData && Keys.IsReleased(Key.Space))
            m_Config.ToggleAutoPlayModeDebug();
    }

    public override void OnClose()
    {
        if (areBackgroundTasksPaused)
            ReportLesson(m_TutorialStop ? "skip" : "finish");
        SetBackgroundTasksPaused(false);
        base.OnClose();
    }

    public void InitializeIngame()
    {
        AutoRotationLocker.LockAutoRotation(true);
        m_Renderer.ResetRenderer();
    }

    /// <summary>Destroys the renderer and closes the popup of the play.</summary>
    public void FinalizeIngame()
    {
        AutoRotationLocker.LockAutoRotation(false);
        VLHostRenderer.DestroyRenderer(immediate: true);
        Scene.CloseIngamePopup();
    }

    /// <summary>
    /// Reveals the stage, which is hidden until the intro movie or the animation of a duel ends. Does nothing if the
    /// scene has been closed meanwhile.
    /// </summary>
    public void ShowStage()
    {
        if (!curtain.IsAlive)
            return;
        m_Renderer.m_InGameCamera.IsEnabled = true;
        curtain.FadeTo(0, CurtainSeconds);
    }

    public void PlayIntroSequence()
    {
        prologue.Play("Ani_UIIngamePrologue01");
        m_Renderer.PlayIntroSequence();
    }

    public void PlayOutroSequence()
    {
        AutoRotationLocker.LockAutoRotation(false);
        Run(HideDisplays());
    }

    /// <summary>
    /// Hides the displays, the stars and the lanes, but first lets the player enjoy the last moment of the song.
    /// </summary>
    IEnumerator<object?> HideDisplays()
    {
        // There is nothing left to pause.
        if (pauseButton.Object.Active)
            pauseButton.ScaleTo(0, PauseButtonSeconds);
        yield return Wait.Seconds(OutroDelaySeconds);
        prologue.Play("Ani_UIIngamePrologue02");
        prologue.Queue("Ani_UIIngamePrologue00");
        m_UIJudgement.FadeOut();
        m_Renderer.PlayOutroSequence();
    }

    /// <summary>Called after the outro of the song. Only the first call reports the result.</summary>
    public void OnGameEnd()
    {
        var end = m_OneCallGameEnd;
        m_OneCallGameEnd = null;
        end?.Invoke();
        m_FPSDebugData.StopProfiling();
    }

    public void AddFeature(IVLUIFeature feature) => rendererFeatures.Add(feature);

    /// <summary>
    /// Handles the back button. Open popups handle it first. In a series of automatic plays, the player is asked
    /// whether to stop the series; otherwise, the play is paused.
    /// </summary>
    public override bool OnPressedBackButton()
    {
        if (ScenePopupTrack.Current is InGameScenePopup { IsOpen: true } popup)
            popup.OnBack();
        else if (ScenePopupTrack.Running)
            base.OnPressedBackButton();
        else if (LD.m_InGameData.autoPlayOptionData is { AutoLoopState: AutoPlayOption.eAutoLoopState.SETTED })
            OnClickAutoLoopPopup();
        else
            Scene.OnPause();
        return true;
    }

    /// <summary>
    /// Pauses or resumes the scheduled tasks and the sockets, so that they can't disturb the song. The sockets, and
    /// with them the chat, stay active in automatic plays.
    /// </summary>
    void SetBackgroundTasksPaused(bool paused)
    {
        if (paused == areBackgroundTasksPaused)
            return;
        areBackgroundTasksPaused = paused;
        if (paused)
            TaskScheduler.Instance.Pause();
        else
            TaskScheduler.Instance.Unpause();
        if (LD.IsAutoPlay)
            return;
        if (paused)
            NetworkManager.Instance.Pause();
        else
            NetworkManager.Instance.Resume();
    }
}
