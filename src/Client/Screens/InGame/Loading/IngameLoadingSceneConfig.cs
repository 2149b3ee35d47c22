using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Creates the renderer, loads the music and the chart, and then opens the play.</summary>
public sealed partial class IngameLoadingSceneConfig : SceneVL2BindConfig
{
    const double InitialDelaySeconds = 1;
    const double CurtainSeconds = 0.2;

    LoadingCommon loadingCommon = null!;
    double lastFrame = Clock.RealTime;
    double longestFrame;

    IngameLoadingSceneInitData InitData => (IngameLoadingSceneInitData)SceneVL2!.InitData!;
    IngameLoadingSceneParam Play => InitData.Play;

    /// <summary>Whether the play is a duel against an opponent. A rehearsal is not.</summary>
    bool IsDuel =>
        Play.StageKey is { StageMode: StageModeType.GhostPvp, StageSubMode: not StageSubModeType.GhostPvp_Rehearsal };

    public override void OnAwake()
    {
        base.OnAwake();
        // The player has already paid for the play.
        BackBtnEnabled = false;
        loadingCommon = Object.GetOrAdd<LoadingCommon>();
        loadingCommon.progressDelegate = SetProgress;
    }

    public override void OnStart()
    {
        // Each loading step takes at least one frame, so use the full frame rate.
        Object.GetOrAdd<VariableFrameController>().OverrideFrameRate(true);
        Show(InitData, IsDuel);
        Run(CoLoadIngame());
    }

    /// <summary>Shows a tip and, in a duel, the decks of both players.</summary>
    public void Show(ScreenInitData data, bool isDuel)
    {
        tip.Text = KeyboardPlayInput.NameKeys(
            data.Tables.StringManager.GetLoadingTipString(isDuel ? LoadingTipType.GhostPvp : LoadingTipType.Solo)
        );
        if (isDuel)
            duelBackground?.Show(data.Player);
    }

    public override void OnUpdate()
    {
        longestFrame = Math.Max(longestFrame, Clock.RealTime - lastFrame);
        lastFrame = Clock.RealTime;
    }

    /// <summary>Destroys the renderer and leaves the live duel, unless the play is opening.</summary>
    public override void OnClose()
    {
        if (SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_INGAME)
            NetworkManager.Instance.PVPSession?.Leave();
        if (VLHostRenderer.GetInstance() is { m_InGameHostScene: null })
            VLHostRenderer.DestroyRenderer(immediate: true);
        base.OnClose();
    }

    /// <summary>Updates the progress bar and the percentage.</summary>
    /// <param name="progress">The progress from 0 to 1.</param>
    public void SetProgress(float progress)
    {
        progressBar.Value = Math.Min(progress, 1);
        int percent = (int)(progressBar.Value * 100);
        if (percent > 0)
            bigPercentLabel.Text = $"{percent}";
    }

    /// <summary>Takes the colors of the stage from the cover of the song.</summary>
    IEnumerator<object?> LoadStageColors(SongBase? song)
    {
        StageColors.Current = StageColors.Default;
        if (song == null)
            yield break;
        bool isLoaded = false;
        VL2Util.SetAlbumImage(new TextureTarget(this, ApplyCover), song.SpriteName, () => isLoaded = true);
        yield return Wait.Until(() => isLoaded);

        static void ApplyCover(Texture? cover)
        {
            if (cover != null)
                StageColors.Current = StageColors.FromCover(cover.Image);
        }
    }

    IEnumerator<object?> CoLoadIngame()
    {
        double startTime = Clock.RealTime;
        yield return OnDemandTextureLoader.Instance.PurgeTextureCache();
        loadDetailLabel.Text = "LOADING_SET_TXT_01".UiLocalize();
        Platform.Device.PrepareVibration();
        yield return Wait.Seconds(InitialDelaySeconds);
        yield return LoadStageColors(Play.StageData.StageBase.Song);
        yield return VLHostRenderer.CreateRendererAsync();
        var renderer = VLHostRenderer.GetInstance()!;
        // The playfield stays hidden until the play opens.
        renderer.m_InGameCamera.IsEnabled = false;
        renderer.Config.m_ScoreInfo.m_NoteSpeed = Play.Speed;
        yield return VLHostRenderer.PreplayAll();

        if (Play.StageKey.StageId != Play.StageData.StageBase.StageId)
            Debug.LogError(
                $"StageId mismatch!!!!!!!!!!!!! (Key: {Play.StageKey.StageId} / Data: {Play.StageData.StageBase.StageId})"
            );
        byte[]? chart = null;
        yield return loadingCommon.LoadIngameResources(
            Play.StageKey.StageMode,
            loadDetailLabel,
            loaded => chart = loaded,
            static () => VLHostRenderer.DestroyRenderer(immediate: false)
        );
        if (loadingCommon.HasGivenUp)
            yield break;

        var data = InGameDataMaker.GetInGameData(
            Play.StageKey,
            Play.StageData,
            InitData.Tables.ConfigManager.GetConfigValue("NOTE_SCORE_RATE", 0),
            InitData.PlayData
        );
        data.PTData = chart;
        Debug.Log(
            $"The play was loaded in {Clock.RealTime - startTime:0.00} s. The longest frame took {longestFrame:0.000} s."
        );
        yield return curtain.FadeTo(1, CurtainSeconds);
        SceneManager.OpenScene(
            GameDefine.ENUM_SCENE_INGAME,
            isUpdateGC: true,
            new InGameSceneParam
            {
                StageKey = Play.StageKey,
                InGameData = data,
                SelectedStageData = Play.StageData,
                WriteLog = Play.WriteLog,
                LoadingParam = Play,
            }
        );
    }
}
