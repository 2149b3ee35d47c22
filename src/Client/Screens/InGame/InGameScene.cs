using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays a song with the player's deck, from the intro until the result is reported.</summary>
[Scene(GameDefine.ENUM_SCENE_INGAME), LoadingBlockDefinition(typeof(InGameSceneLoadingBlock))]
public sealed partial class InGameScene : SceneVL2<InGameSceneConfig>
{
    InGameSceneParam openingParam = null!;

    /// <summary>The state of the current play, or null while the scene is closed.</summary>
    public LoadedData? LD { get; private set; }

    InGameSceneInitData Data => (InGameSceneInitData)InitData!;
    InGameSceneConfig Config => (InGameSceneConfig)SceneConfig!;

    /// <summary>Changes the player's timing offset, in milliseconds, without saving it.</summary>
    public void SetCalibrationValue(int value)
    {
        Config.m_Config.CALIBRATION = value;
        UpdateCalibration();
    }

    /// <summary>Applies the timing offset of the settings to the current play.</summary>
    public void UpdateCalibration() => LD!.m_ScorePlayer.Calibration = Config.m_Config.CALIBRATION;

    /// <summary>Saves the timing offset for later plays.</summary>
    public void SaveCalibrationValue()
    {
        var settings = GameSettingManager.Instance;
        var changed = settings.ExportSetting();
        changed.Calibration = Config.m_Config.CALIBRATION;
        settings.ImportSetting(changed);
        settings.Save();
    }

    protected override string GetSceneName(object?[] param) =>
        param is [InGameSceneParam { StageKey.StageMode: StageModeType.Tutorial }, ..]
            ? "IngameTutorial"
            : base.GetSceneName(param);

    protected override void OnOpen(object?[] param)
    {
        Debug.Log("InGameScene::OnOpen()\n");
        base.OnOpen(param);
        openingParam = (InGameSceneParam)param[0]!;
        LD = new(Data, openingParam.InGameData, Config);
        if (LD.StageMode == StageModeType.LivePvp && NetworkManager.Instance.PVPSession is { } session)
            session.PvpPacketHandler = new DuelPacketHandler(LD, session);
        JudgementManager.Instance.ResetInGameJudgement();
        SetupRules(LD);
        SetupScorePlayer(LD);
        Config.m_Renderer.SetEffectorSet(Data.EffectorSetList);
        Config.m_Renderer.SetupIngame(LD.m_InGameData.inGameMode);
        UpdateCalibration();
        Config.InitializeIngame();
        VL2AudioPlayer.RegisterNotifyDeviceChangeHandler(OnAudioDeviceChange);
        LD.m_ScorePlayer.ApplyAudioDevice(VL2AudioPlayer.GetAudioPortType(), VL2AudioPlayer.GetDeviceLatency());
    }

    protected override void OnStart(object?[] param)
    {
        Debug.Log("InGameScene::OnStart()\n");
        base.OnStart(param);
        var play = LD!;
        play.m_LoadingState = INGAME_LOADING_STATE.None;
        m_OutroFlag = false;
        LoadPTFile(play);
        if (play.StageMode == StageModeType.Calibration)
            Config.ShowCalibration();
        ClearStateAndTasks();
        WaitForIntro();
    }

    protected override void OnStop()
    {
        Debug.Log("InGameScene::OnStop()\n");
        StopDisc();
        base.OnStop();
    }

    protected override void OnClose()
    {
        Debug.Log("InGameScene::OnClose()\n");
        VL2AudioPlayer.UnregisterNotifyDeviceChangeHandler(OnAudioDeviceChange);
        if (LD?.StageMode == StageModeType.LivePvp && NetworkManager.Instance.PVPSession is { } session)
        {
            session.PvpPacketHandler = null;
            session.Leave();
        }
        CloseMovie();
        (SceneConfig as InGameSceneConfig)?.FinalizeIngame();
        base.OnClose();
        VL2UIInputHack.CloseKeyboard();
        LD = null;
    }

    /// <summary>Closes the song, unless none is open or it is just being opened, reset or closed.</summary>
    public void StopDisc()
    {
        if (LD?.m_ScorePlayer is { State: not ScorePlayerBase.STATE.Closed } player && !player.Waiting())
            player.Close();
    }

    /// <summary>Passes the settings of the stage and the player's deck to the rules.</summary>
    void SetupRules(LoadedData play)
    {
        var rules = play.m_Program;
        var data = play.m_InGameData;
        rules.StageMode = data.StageMode;
        rules.m_InGameMode = data.inGameMode;
        rules.m_NoteScoreRate = data.NoteScoreRate;
        rules.m_JudgementList = JudgementManager.Instance.Judgements;
        rules.SetProducerHP(Data.HP);
        if (data.inGameMode == eInGameMode.PTFileViewer)
            rules.SetCharacters(MockUserManager.Instance.GetEquippedCharacters(), leaderIndex: 0);
        else if (Data.Deck.Count > 0)
            rules.SetCharacters(NewCharacter.CreateList(Data.Deck), Data.LeaderIndex);
        rules.GetFeature<HandicapFeature>()!.HandicapType = Data.CurrentStage.HandicapType;
        Config.InitProgram();
    }

    void SetupScorePlayer(LoadedData play)
    {
        var data = play.m_InGameData;
        play.m_ScorePlayer = new(
            new VLHostScore(),
            play.m_Config,
            play.m_Renderer,
            play.m_Program,
            play.m_Input,
            play.m_InputSub
        )
        {
            m_IsReplayMode = data.isAutoPlay,
            m_JudgementList = JudgementManager.Instance.Judgements,
        };
        play.m_ScorePlayer.CalcProbability(
            data.playData_AwesomePerfect,
            data.playData_Awesome,
            data.playData_Good,
            data.playData_Break
        );
        Config.m_Config.m_ScorePlayer = play.m_ScorePlayer;
    }

    /// <summary>Handles the start or the cancellation of a live duel. A play ignores all other messages.</summary>
    sealed class DuelPacketHandler(LoadedData play, PVPServerSession session) : PVPPacketHandler
    {
        public override void pfStartGame(Data.Packets.PVP.SC.StartGame body) => play.networkStartGame = true;

        public override void pfCancelGame(Data.Packets.PVP.SC.CancelGame body) => session.Leave();
    }
}
