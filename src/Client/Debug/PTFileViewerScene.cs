using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.QFLU;

namespace Velmora;

/// <summary>Plays a single chart in a loop, without server, deck and results.</summary>
[Scene(GameDefine.ENUM_SCENE_PTFILEVIEWER)]
public sealed partial class PTFileViewerScene : SceneHost<PTFileViewerSceneConfig>
{
    // Minimum scores of the grades.
    const int ClassC = 0;
    const int ClassB = 50_000;
    const int ClassA = 100_000;
    const int ClassS = 200_000;
    const int ClassSS = 500_000;

    /// <summary>Largest number of simultaneous touches on the lanes.</summary>
    const int MaxTouches = 6;

    /// <summary>Largest number of simultaneous touches for flicks and vibratos.</summary>
    const int MaxSubTouches = 4;

    VLProgram m_Program = null!;

    /// <summary>
    /// Number of notes with each judgement in the last round. A replay chooses its judgements with these frequencies.
    /// </summary>
    (uint AwesomePerfect, uint Awesome, uint Good, uint Break) lastJudgementCounts = (70, 20, 8, 2);

    public INGAME_LOADING_STATE m_LoadingState { get; private set; }
    public eInGameMode m_InGameMode { get; private set; }
    public VLScorePlayer m_ScorePlayer { get; private set; } = null!;

    PTFileViewerSceneConfig Config => (PTFileViewerSceneConfig)SceneConfig!;

    protected override void OnOpen(object?[] param)
    {
        Debug.Log("PTFileViewerScene::OnOpen()\n");
        base.OnOpen(param);
        m_InGameMode = param is [eInGameMode mode, ..] ? mode : eInGameMode.PTFileViewer;
        // Create new ones each time, because the previous ones refer to a playing field that no longer exists.
        m_Program = new() { m_InGameMode = m_InGameMode, StageMode = StageModeType.PTFileViewer };
        m_ScorePlayer = new(
            new VLHostScore(),
            Config.m_Config,
            Config.m_Renderer,
            m_Program,
            new VLInputBase(touchInputIndex: 0, MaxTouches),
            new VLInputBase(touchInputIndex: 1, MaxSubTouches)
        );
        m_ScorePlayer.CalcProbability(
            (int)lastJudgementCounts.AwesomePerfect,
            (int)lastJudgementCounts.Awesome,
            (int)lastJudgementCounts.Good,
            (int)lastJudgementCounts.Break
        );
        Config.m_Config.m_ScorePlayer = Config.KeyboardInput.Player = m_ScorePlayer;
        Config.m_Renderer.SetupIngame(m_InGameMode);
        VL2AudioPlayer.RegisterNotifyDeviceChangeHandler(OnAudioDeviceChange);
        m_ScorePlayer.ApplyAudioDevice(VL2AudioPlayer.GetAudioPortType(), VL2AudioPlayer.GetDeviceLatency());
    }

    protected override void OnStart(object?[] param)
    {
        Debug.Log("PTFileViewerScene::OnStart()\n");
        m_LoadingState = INGAME_LOADING_STATE.None;
        m_OutroFlag = false;
        Config.m_Renderer.ResetRenderer();
        RoutineTaskManager.AddTask(
            LoadingTask(
                IngameBridgeData.m_FolderName,
                IngameBridgeData.m_PTFilePath_Viewer,
                IngameBridgeData.m_AudioFolder
            )
        );
        SetState(OnLoading);
        base.OnStart(param);
    }

    protected override void OnStop()
    {
        StopDisc();
        base.OnStop();
    }

    protected override void OnClose()
    {
        Debug.Log("PTFileViewerScene::OnClose()\n");
        VL2AudioPlayer.UnregisterNotifyDeviceChangeHandler(OnAudioDeviceChange);
        Config.FinalizeIngame();
        base.OnClose();
    }

    /// <summary>Ends the current play, if there is one.</summary>
    public void StopDisc()
    {
        if (m_ScorePlayer.State != ScorePlayerBase.STATE.Closed)
            m_ScorePlayer.Close();
    }

    /// <summary>
    /// Adapts the play to another audio device, and pauses it, so that the change does not spoil the player's timing.
    /// </summary>
    void OnAudioDeviceChange(AudioPortType type, int latency)
    {
        m_ScorePlayer.ApplyAudioDevice(type, latency);
        Config.OnClickedPause();
    }

    /// <summary>
    /// Sets up a play without a stage: the judgement rules, four stars and the usual scores for the grades.
    /// </summary>
    void SetupProgram()
    {
        if (JudgementManager.Instance.Judgements.Count == 0)
            JudgementManager.Instance.InitJudgementData();
        m_Program.m_JudgementList = m_ScorePlayer.m_JudgementList = JudgementManager.Instance.Judgements;
        m_Program.SetProducerHP(MockUserManager.Instance.HP);
        m_Program.SetCharacters(MockUserManager.Instance.GetEquippedCharacters(), leaderIndex: 0);
        m_Program.SetStageScorePoint(ClassC, ClassB, ClassA, ClassS, ClassSS, pointMax: 0);
        m_Program.enableHitSound = Config.m_Config.EnableNoteSound;
        Config.m_Renderer.SetEffectorSet([
            .. Enum.GetValues<EffectorType>().Select(static type => new EffectorSet { type = type }),
        ]);
    }

    IEnumerator<object?> LoadingTask(string discName, string patternFilePath, string audioFilePath)
    {
        m_LoadingState = INGAME_LOADING_STATE.Loading;
        Debug.Log($"Load pattern from file\npatternFilePath = {patternFilePath}");
        byte[]? bytes = null;
        yield return LoadYield(PATH_T.Custom, RES_T.Bytes, patternFilePath, result => bytes = result.Datas[0].Bytes);
        yield return null;
        try
        {
            if (bytes == null)
                throw new FileNotFoundException($"The chart '{patternFilePath}' doesn't exist.");
            var chart = ScoreLoadDataBytesParser.Parse(
                bytes,
                discName,
                patternFilePath,
                isUsingAudioPath: true,
                audioFilePath
            );
            SetupProgram();
            m_ScorePlayer.Calibration = Config.m_Config.CALIBRATION;
            m_ScorePlayer.Open(chart);
            m_LoadingState = INGAME_LOADING_STATE.Done;
            Debug.Log("PTFileViewerScene.LoadingTask()\nLoading Complete!()\n");
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            m_LoadingState = INGAME_LOADING_STATE.Error;
            SceneManager.ChangeFailed?.Invoke(new InvalidDataException($"The chart of '{discName}' cannot be read."));
        }
    }

    /// <summary>Loads the chart file without playing it.</summary>
    public IEnumerator<object?> LoadingTask_StandAlone(string patternFilePath)
    {
        yield return LoadYield(PATH_T.BuiltInAssets, RES_T.Bytes, patternFilePath);
        m_LoadingState = INGAME_LOADING_STATE.Done;
    }
}
