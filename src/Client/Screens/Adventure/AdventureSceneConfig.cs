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
    Routine? show;

    StoryControls? lessonControls;

    AdventureSceneInitData InitData => (AdventureSceneInitData)SceneVL2!.InitData!;
    VLUAdventureManager Adventures => InitData.Player.AdventureManager;
    int Season => Adventures.GetCurrentSeasonId();
    bool IsQuiet => !ScenePopupTrack.Running;

    static OutGameTutorialHolder Lessons => GameStateManager.Instance.GetState<OutGameTutorialHolder>();
    static bool IsLessonSeen => Lessons.SceneIdBool.TryGetValue(Scene, out bool seen) && seen;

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
            top.Place = season.StageName;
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
            ShowPlay(play);
        else if (IsLessonSeen)
        {
            Map.ShowUserPiece(showApperEffect: true);
            Map.ShowBossPiece(showBossEffect: false);
        }
    }

    public override void OnStop()
    {
        Adventures.OnSeasonClosed -= OnSeasonClosed;
        Adventures.OnSeasonAssetRefreshed -= OnSeasonAssetRefreshed;
        lessonControls?.Object.Destroy();
        base.OnStop();
    }

    public override void OnFadeOutComplete() => Run(CR_ShowTutorial());

    /// <summary>Whoever talks can't be left by the back key.</summary>
    public override bool OnPressedBackButton() => ScenarioPlayer.IsOpen || base.OnPressedBackButton();

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() =>
        [new ScenarioCallerData("SHOW_BOSS_SEQ", CR_ShowBossSeq), new ScenarioCallerData("SHOW_ME", CR_ShowMe)];

    /// <summary>Begins with the map as it was before the play.</summary>
    void ShowPlay(AdventureSceneParam play)
    {
        var stage = (AdventureStageBase)play.StageData!.StageBase;
        bool isTurn =
            stage.StageType == AdventureStageType.Legend
            || stage.StageType == AdventureStageType.Rival && play.IsClearedCurGame;
        bool opens = play.FirstClear && !isTurn;
        if (opens)
            Map.InitNormalStage(stage.StageId, refreshBossStage: false);
        ShowAll();
        if (isTurn)
            BeginTurn(stage, play.IsClearedCurGame, play.PrvStageInfo, OpeningDelay);
        else if (opens)
            show = Run(CorOpenNewStage(stage.StageId));
    }

    void ShowAll()
    {
        Map.ShowUserPiece(showApperEffect: false);
        Map.ShowBossPiece(showBossEffect: false);
    }

    /// <summary>The places behind a stage that was cleared for the first time.</summary>
    IEnumerator<object?> CorOpenNewStage(int stageId)
    {
        using var locked = InputLock.Take(this);
        yield return Wait.Seconds(1);
        if (Map.FindNode(stageId) is not { } cleared)
            yield break;
        Playback[] opening =
        [
            .. cleared
                .Node.Nodes.Select(next => Map.FindNode(next.MapNum)!)
                .Where(static next => !next.IsOpenPoint)
                .Select(static next => next.PlayOpenAnimaion()),
        ];
        foreach (var play in opening)
            yield return play;
        Map.InitNormalStage(-1, refreshBossStage: true);
        Map.UpdateBridge();
    }

    /// <summary>
    /// The first time Dahlia explains the map, and brings the pieces onto it. However that ends, all stand there.
    /// </summary>
    IEnumerator<object?> CR_ShowTutorial()
    {
        yield return Wait.Until(() => IsQuiet && show is not { Done: false });
        if (IsLessonSeen)
            yield break;
        var lesson = ScenarioPlayer.Init();
        lessonControls = StoryControls.Create();
        (lesson.ShowSkipButton, lesson.ActiveSkipButtonEvent) = (true, lessonControls.Show);
        lesson.AddCall(GetScenaroCallList());
        lesson.AllSequenceEndEvent.Add(() =>
        {
            Lessons.SceneIdBool[Scene] = true;
            Lessons.Save();
            EndLesson();
        });
        lesson.OnSequenceCancelEvent.Add(EndLesson);
        lesson.PlayTalkSequence("adventure_tutorial");
    }

    void EndLesson()
    {
        lessonControls?.Object.Destroy();
        if (!Alive)
            return;
        ShowAll();
        Map.GotoMyChar();
    }

    IEnumerator<object?> CR_ShowBossSeq()
    {
        using var locked = InputLock.Take(this);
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
        bool isThere = false;
        yield return Ask<GetAdventureRecordListResponse>(
            new WebRequest2().getAdventureRecordList(Season),
            records => isThere = records != null
        );
        if (!isThere)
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
    static IEnumerator<object?> Ask<T>(WebRequest2 request, Action<T?> answered)
        where T : class =>
        Until(done =>
            request.Ask<T>(result =>
            {
                answered(result);
                done();
            })
        );

    /// <summary>Waits for something that tells its end.</summary>
    static IEnumerator<object?> Until(Action<Action> begin)
    {
        bool isOver = false;
        begin(() => isOver = true);
        yield return Wait.Until(() => isOver);
    }

    void OnSeasonClosed()
    {
        ScenePopupTrack.CloseAll();
        WebRequest2.Front.QueueMessage(
            "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
            static () => WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, forget: 2)
        );
    }

    void OnSeasonAssetRefreshed(Action refresh)
    {
        ScenePopupTrack.CloseAll();
        WebRequest2.Front.QueueMessage("ADVENTURE_ASSET_REFRESH_TOAST", refresh);
    }
}
