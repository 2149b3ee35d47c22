using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player move on the map of a season, and shows what the last play has changed there.</summary>
public sealed partial class AdventureSceneConfig : SceneVL2Config
{
    const int Scene = GameDefine.ENUM_SCENE_ADVENTURE_MAIN;
    const double OpeningDelay = 0.7;

    /// <summary>
    /// Shows the result of a play: the turn of a boss, or stages that open. The tutorial waits until it has ended.
    /// </summary>
    Routine? resultRoutine;

    StoryControls? tutorialControls;

    AdventureSceneInitData InitData => (AdventureSceneInitData)SceneVL2!.InitData!;
    VLUAdventureManager Adventures => InitData.Player.AdventureManager;
    int Season => Adventures.GetCurrentSeasonId();
    bool IsPopupOpen => ScenePopupTrack.Running;
    bool IsShowingResult => resultRoutine is { IsDone: false };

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
        Map.InitNormalStage(curClearStageId: -1, refreshBossStage: false);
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

    /// <summary>Ignores the back key during talks and the tutorial.</summary>
    public override bool OnPressedBackButton() => ScenarioPlayer.IsOpen || base.OnPressedBackButton();

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() =>
        [new ScenarioCallerData("SHOW_BOSS_SEQ", CR_ShowBossSeq), new ScenarioCallerData("SHOW_ME", CR_ShowMe)];

    /// <summary>Shows the map as it was before the play, and then the changes as animations.</summary>
    void ShowResult(AdventureSceneParam play)
    {
        var stage = (AdventureStageBase)play.StageData!.StageBase;
        bool startsTurn = stage.StageType switch
        {
            AdventureStageType.Legend => true,
            AdventureStageType.Rival => play.IsClearedCurGame,
            _ => false,
        };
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

    /// <summary>Opens the stages next to a stage that was cleared for the first time.</summary>
    IEnumerator<object?> CorOpenNewStage(int stageId)
    {
        using var locked = InputLock.Acquire(this);
        yield return Wait.Seconds(LongPauseSeconds);
        if (Map.FindNode(stageId) is not { } cleared)
            yield break;
        var closedStages = cleared
            .Node.Nodes.Select(linked => Map.FindNode(linked.MapNum)!)
            .Where(static stage => !stage.IsOpenPoint);
        Playback[] animations = [.. closedStages.Select(static stage => stage.PlayOpenAnimaion())];
        foreach (var animation in animations)
            yield return animation;
        Map.InitNormalStage(curClearStageId: -1, refreshBossStage: true);
        Map.UpdateBridge();
    }

    /// <summary>
    /// Plays the tutorial on the first visit: Dahlia explains the map, and the pieces appear on it. In the end, all
    /// pieces are there, even if the player has skipped the tutorial.
    /// </summary>
    IEnumerator<object?> CR_ShowTutorial()
    {
        yield return Wait.Until(() => !IsPopupOpen && !IsShowingResult);
        if (HasSeenTutorial)
            yield break;
        var scenario = ScenarioPlayer.Init();
        tutorialControls = StoryControls.Create();
        scenario.ShowSkipButton = true;
        scenario.ActiveSkipButtonEvent = tutorialControls.Show;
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

    /// <summary>
    /// Shows the player's piece in the center of the window, where the speaking characters don't cover it.
    /// </summary>
    IEnumerator<object?> CR_ShowMe()
    {
        Map.ShowUserPiece(showApperEffect: true);
        yield return Map.CR_GotoStage(Map.FindPieceOnStage(AdventureMap.USER_PIECE));
    }

    /// <summary>
    /// Reloads the records of the season and updates the map. Does nothing if the server can't be reached.
    /// </summary>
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
        Map.InitNormalStage(curClearStageId: -1, refreshBossStage: false);
        Map.ShowUserPiece(showApperEffect: false);
        if (updateBoss)
            Map.ShowBossPiece(showBossEffect: true);
    }

    /// <summary>
    /// Sends a request and waits for its reply, which is null if the request has failed. Callers must not lock input
    /// meanwhile: the request does so itself, and the player has to be able to answer if the connection is lost.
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

    /// <summary>Starts an operation and waits until it calls the callback that it is given.</summary>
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
