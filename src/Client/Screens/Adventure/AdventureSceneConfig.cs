using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player walk over the map of a season, and shows what her last play has changed there.</summary>
public sealed partial class AdventureSceneConfig : SceneVL2Config
{
    const int Scene = GameDefine.ENUM_SCENE_ADVENTURE_MAIN;
    const double OpeningDelay = 0.7;

    /// <summary>A boss's turn, or places that open. The lesson waits for it.</summary>
    Routine? resultRoutine;

    StoryControls? tutorialControls;

    AdventureSceneInitData InitData => (AdventureSceneInitData)SceneVL2!.InitData!;
    VLUAdventureManager Adventures => InitData.Player.AdventureManager;
    int Season => Adventures.GetCurrentSeasonId();
    bool IsPopupOpen => !ScenePopupTrack.Running;

    static OutGameTutorialHolder SeenTutorials => GameStateManager.Instance.GetState<OutGameTutorialHolder>();
    static bool HasSeenTutorial => SeenTutorials.SceneIdBool.TryGetValue(Scene, out bool seen) && seen;

    public override void OnAwake()
    {
        base.OnAwake();
        this.DisableMissionTicker();
    }

    public override void OnStart()
    {
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Adventure_Main01, VL2MusicChannelType.OutgameBgm1);
        Adventures.OnSeasonClosed += OnSeasonClosed;
        Adventures.OnSeasonAssetRefreshed += OnSeasonAssetRefreshed;
        this.EnableMissionTicker(Season);
        if (InitData.Tables.AdventureManager.GetAdventureUI(Season) is { } season)
        {
            topBar.Title = season.StageName;
            Map.ShowBackground(season.MapBGTexture);
        }
        Map.InitMapper(InitData.Tables, InitData.Player);
        Map.InitMap(InitData.Tables.AdventureManager.GetSeasonMap());
        Map.InitCharacter();
        Map.InitNormalStage(-1, refreshBossStage: false);
        Map.OnMessageClickMapPoint = OnMessageClickMapPoint;
        Map.MapResizer.OnChange = SetZoom;

        var play = InitData.Play;
        InitData.Play = null;
        if (play != null)
            ShowResult(play);
        else if (HasSeenTutorial)
        {
            Map.ShowUserPiece(showApperEffect: true);
            Map.ShowBossPiece(showBossEffect: false);
        }
    }

    public override void OnStop()
    {
        Adventures.OnSeasonClosed -= OnSeasonClosed;
        Adventures.OnSeasonAssetRefreshed -= OnSeasonAssetRefreshed;
        tutorialControls?.Object.Destroy();
        base.OnStop();
    }

    public override void OnFadeOutComplete() => Run(CR_ShowTutorial());

    /// <summary>Whoever talks can't be left by the back key.</summary>
    public override bool OnPressedBackButton() => ScenarioPlayer.IsOpen || base.OnPressedBackButton();

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() =>
        [new ScenarioCallerData("SHOW_BOSS_SEQ", CR_ShowBossSeq), new ScenarioCallerData("SHOW_ME", CR_ShowMe)];

    /// <summary>Begins with the map as it was before the play.</summary>
    void ShowResult(AdventureSceneParam play)
    {
        var stage = (AdventureStageBase)play.StageData!.StageBase;
        bool startsTurn =
            stage.StageType == AdventureStageType.Legend
            || stage.StageType == AdventureStageType.Rival && play.IsClearedCurGame;
        bool opensStages = play.FirstClear && !startsTurn;
        if (opensStages)
            Map.InitNormalStage(stage.StageId, refreshBossStage: false);
        ShowAllPieces();
        if (startsTurn)
            StartTurn(stage, play.IsClearedCurGame, play.PrvStageInfo, OpeningDelay);
        else if (opensStages)
            resultRoutine = Run(CorOpenNewStage(stage.StageId));
    }

    void ShowAllPieces()
    {
        Map.ShowUserPiece(showApperEffect: false);
        Map.ShowBossPiece(showBossEffect: false);
    }

    /// <summary>The places behind a stage that was cleared for the first time.</summary>
    IEnumerator<object?> CorOpenNewStage(int stageId)
    {
        using var locked = InputLock.Acquire(this);
        yield return Wait.Seconds(1);
        if (Map.FindNode(stageId) is not { } cleared)
            yield break;
        Playback[] closedStages =
        [
            .. cleared
                .Node.Nodes.Select(linked => Map.FindNode(linked.MapNum)!)
                .Where(static stage => !stage.IsOpenPoint)
                .Select(static stage => stage.PlayOpenAnimaion()),
        ];
        foreach (var animation in closedStages)
            yield return animation;
        Map.InitNormalStage(-1, refreshBossStage: true);
        Map.UpdateBridge();
    }

    /// <summary>
    /// The first time Dahlia explains the map, and brings the pieces onto it. However that ends, all stand there.
    /// </summary>
    IEnumerator<object?> CR_ShowTutorial()
    {
        yield return Wait.Until(() => IsPopupOpen && resultRoutine is not { IsDone: false });
        if (HasSeenTutorial)
            yield break;
        var scenario = ScenarioPlayer.Init();
        tutorialControls = StoryControls.Create();
        (scenario.ShowSkipButton, scenario.ActiveSkipButtonEvent) = (true, tutorialControls.Show);
        scenario.AddCall(GetScenaroCallList());
        scenario.AllSequenceEndEvent.Add(() =>
        {
            SeenTutorials.SceneIdBool[Scene] = true;
            SeenTutorials.Save();
            EndTutorial();
        });
        scenario.OnSequenceCancelEvent.Add(EndTutorial);
        scenario.PlayTalkSequence("adventure_tutorial");
    }

    void EndTutorial()
    {
        tutorialControls?.Object.Destroy();
        if (!IsAlive)
            return;
        ShowAllPieces();
        Map.GotoMyChar();
    }

    IEnumerator<object?> CR_ShowBossSeq()
    {
        using var locked = InputLock.Acquire(this);
        yield return Map.CR_ShowBossSequentially();
        yield return Map.CR_GotoMyChar();
    }

    /// <summary>In the middle, where nobody who talks stands before her.</summary>
    IEnumerator<object?> CR_ShowMe()
    {
        Map.ShowUserPiece(showApperEffect: true);
        yield return Map.CR_GotoStage(Map.FindPieceOnStage(AdventureMap.USER_PIECE));
    }

    /// <summary>Asks the server for the season, and shows what it says.</summary>
    IEnumerator<object?> RefreshMap(bool updateBoss)
    {
        bool isLoaded = false;
        yield return SendAndWait<GetAdventureRecordListResponse>(
            new WebRequest2().getAdventureRecordList(Season),
            records => isLoaded = records != null
        );
        if (!isLoaded)
            yield break;
        Map.UpdatePieceInfo();
        Map.InitNormalStage(-1, refreshBossStage: false);
        Map.ShowUserPiece(showApperEffect: false);
        if (updateBoss)
            Map.ShowBossPiece(showBossEffect: true);
    }

    /// <summary>
    /// Ends with the reply, or with the message that tells why there is none. It locks input itself, so that a lost
    /// line can be answered.
    /// </summary>
    static IEnumerator<object?> SendAndWait<T>(WebRequest2 request, Action<T?> answered)
        where T : class =>
        WaitForCallback(done =>
            request.SendWithReply<T>(result =>
            {
                answered(result);
                done();
            })
        );

    /// <summary>Waits for something that tells its end.</summary>
    static IEnumerator<object?> WaitForCallback(Action<Action> start)
    {
        bool isDone = false;
        start(() => isDone = true);
        yield return Wait.Until(() => isDone);
    }

    void OnSeasonClosed()
    {
        ScenePopupTrack.CloseAll();
        WebRequest2.UI.QueueMessage(
            "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
            static () => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, removedSceneCount: 2)
        );
    }

    void OnSeasonAssetRefreshed(Action refresh)
    {
        ScenePopupTrack.CloseAll();
        WebRequest2.UI.QueueMessage("ADVENTURE_ASSET_REFRESH_TOAST", refresh);
    }
}
