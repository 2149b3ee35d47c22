/*
 * Builds a complete play inside the test process, with static game services wired to a test player
 * and a silent sound device. The constructor connects those services, opens the scene manager on
 * the main scene and steps the host until the fade is over. Open then creates the renderer, the
 * stage data and the scene parameters, and Start adds an encoded chart and waits for the song.
 * Time moves only through WaitUntil and Advance, which step the host by hand. The services are
 * static, so Dispose has to run before another fixture is built.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

/// <summary>
/// Opens plays in any mode and with any chart, without a server. All other scenes are replaced by empty test scenes.
/// </summary>
sealed class InGameFixture : IDisposable
{
    /// <summary>
    /// Each ID gets an empty TestScene, so a play that leaves for one of them arrives somewhere and
    /// a test can read the current scene ID.
    /// </summary>
    static readonly int[] otherScenes =
    [
        GameDefine.ENUM_SCENE_MAIN,
        GameDefine.ENUM_SCENE_INGAME_LOADING,
        GameDefine.ENUM_SCENE_QUICK_PLAY,
        GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR,
        GameDefine.ENUM_SCENE_MAIN_QUEST,
    ];

    readonly PlayerFixture playerFixture = new();

    /// <summary>
    /// The services have to be connected and the judgements loaded before the scenes open. The
    /// final wait lets the fade end, so a test doesn't begin in the middle of a transition.
    /// </summary>
    public InGameFixture()
    {
        Platform.Sound = new SilentSoundDevice();
        VL2AudioPlayer.Init();
        DependencySetup.Connect(PlayerFixture.Tables, Player);
        Player.User.SetUserAsset(new() { Level = 1, MaxStamina = 98 });
        // The judgements are sent as a list without their keys, so sorting by key is what fixes
        // their order.
        JudgementManager.Instance.ReceiveWebResponse([
            .. TestJudgement
                .All.OrderBy(static entry => entry.Key)
                .Select(static entry => new StageJudgement
                {
                    Score = entry.Value.Score,
                    HpGauge = -1,
                    MsTimeDelta = entry.Value.MsTimeDelta,
                }),
        ]);
        SceneStack.Restart();
        SceneObject.Root.Add<SceneFixture.Driver>();
        SceneManager.Open(
            [new InGameScene(), .. otherScenes.Select(static id => new TestScene(id))],
            GameDefine.ENUM_SCENE_MAIN
        );
        WaitUntil(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
    }

    public VL2UserManager Player => playerFixture.Player;
    public HeadlessWebUI UI => playerFixture.UI;
    public IReadOnlyCollection<string> Logged => playerFixture.LogMessages;
    public InGameScene Scene => (InGameScene)SceneManager.GetScene(GameDefine.ENUM_SCENE_INGAME)!;
    /// <summary>
    /// LD is null while no play is loaded, so this and the properties built on it are usable only
    /// after Open or Start.
    /// </summary>
    public InGameScene.LoadedData Play => Scene.LD!;
    public VLScorePlayer Song => Play.m_ScorePlayer;

    /// <summary>The last word of the open popup's class name, such as "Pause", or an empty string.</summary>
    public string PopupName =>
        Play.InGamePopup is { IsClosing: false } popup ? popup.GetType().Name["InGameScene".Length..] : "";

    /// <summary>
    /// Adventure_Normal gets its stage mode directly, and the other modes go through the converter.
    /// </summary>
    public static StageKey CreateStageKey(StageSubModeType mode, int stage = 15) =>
        new()
        {
            StageMode =
                mode == StageSubModeType.Adventure_Normal
                    ? StageModeType.Adventure
                    : StageModeConverter.ToStageModeType(mode),
            StageSubMode = mode,
            StageId = stage,
        };

    /// <summary>Opens a play as the loading screen does, and waits until the song is playing.</summary>
    /// <param name="chart">Notes in the format of <see cref="TestPlay"/>.</param>
    public InGameFixture Start(
        StageSubModeType mode,
        string chart = "7:96 7:9600",
        bool auto = false,
        ICommonStageBase? stage = null,
        AutoPlayOption? loop = null
    )
    {
        // The chart text is encoded to bytes in memory, so the scene reads it in the same format
        // as a chart file.
        var file = new MemoryStream();
        B2File.Write(file, TestPlay.CreateChart(chart));
        Open(mode, file.ToArray(), auto, stage, loop);
        // In a live duel, the opponent is ready.
        Play.networkStartGame = true;
        WaitUntil(() => Song.State == ScorePlayerBase.STATE.Playing);
        return this;
    }

    public void Open(
        StageSubModeType mode,
        byte[]? chart,
        bool auto = false,
        ICommonStageBase? stage = null,
        AutoPlayOption? loop = null
    )
    {
        VLHostRenderer.CreateRenderer();
        VLHostRenderer.PreplayAllNow();
        // Without a stage of its own, a play uses quick play stage 15 of the test tables, whatever
        // its mode.
        var data = new StageData(
            new Stage { RequiredTicketCount = 5 },
            stage ?? PlayerFixture.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!,
            loop
        )
        {
            UseAutoplay = auto,
        };
        // The key takes its ID from the stage in use, so a stage with ID -1 gives a key with -1
        // and not the default 15.
        var play = InGameDataMaker.GetInGameData(CreateStageKey(mode, data.StageBase.StageId), data, 10_000, "");
        play.PTData = chart;
        SceneManager.OpenScene(
            GameDefine.ENUM_SCENE_INGAME,
            isUpdateGC: false,
            new InGameSceneParam
            {
                StageKey = play.StageKey,
                InGameData = play,
                SelectedStageData = data,
            }
        );
        // This waits for the scene and not for the song, so Open also suits charts that can't be
        // played.
        WaitUntil(static () => SceneManager.GetCurrentScene() is InGameScene { IsStated: true });
    }

    public void WaitUntil(Func<bool> condition, double timeout = 30)
    {
        // The condition is checked before each step, so one that already holds costs no time. The
        // default of 30 seconds allows about 600 steps, and a timeout reports the last 20 log
        // messages.
        for (double passed = 0; !condition(); passed += 0.05)
        {
            Assert.True(passed < timeout, string.Join('\n', Logged.TakeLast(20)));
            GameHost.Current!.Step(0.05);
        }
    }

    public void Advance(double seconds = 1)
    {
        // Time passes in whole steps of 0.05 seconds, so half a second takes about ten.
        for (double passed = 0; passed < seconds; passed += 0.05)
            GameHost.Current!.Step(0.05);
    }

    public void PressBack()
    {
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        Advance();
    }

    /// <summary>Puts the game in the background for a second.</summary>
    public void SuspendAndResume()
    {
        SceneManager.Suspend();
        Advance();
        SceneManager.Resume();
        Advance();
    }

    public void Dispose()
    {
        // The scenes close while the services they use are still connected, and the player goes
        // last because the services were connected to it.
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        VLHostRenderer.DestroyRenderer(immediate: true);
        VL2AudioPlayer.Cleanup();
        DependencySetup.Disconnect();
        JudgementManager.Restart();
        playerFixture.Dispose();
    }

    sealed class Stage : CommonUserStage
    {
        public override bool IsAutoplayEnabled => true;
    }
}
