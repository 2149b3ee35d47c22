/*
 * Hosts a real in-game scene among empty test scenes and lets a test control its time. The
 * constructor wires the static services to a test player, loads the judgement windows and waits
 * for the main scene to appear. Open puts a stage, a chart and a scene parameter together and
 * enters the scene, while Begin also encodes the chart and waits for the song. After that, Pass
 * and Until step the host, which is the only way time moves here. Dispose takes the static
 * services down again, so one world has to end before the next begins.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

/// <summary>
/// A play on its own screen, in any mode and with any chart, without a server. Where it leads is a scene of the tests.
/// </summary>
sealed class InGameWorld : IDisposable
{
    /// <summary>
    /// These are the places a play can lead to in the tests. Each becomes a TestScene, so arriving
    /// there needs none of the real screens.
    /// </summary>
    static readonly int[] others =
    [
        GameDefine.ENUM_SCENE_MAIN,
        GameDefine.ENUM_SCENE_INGAME_LOADING,
        GameDefine.ENUM_SCENE_QUICK_PLAY,
        GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR,
        GameDefine.ENUM_SCENE_MAIN_QUEST,
    ];

    readonly PlayerWorld world = new();

    /// <summary>
    /// The sound device is set before the audio player starts, and the services are connected
    /// before the scenes open. The last line waits for the end of the fade, so the first step of a
    /// test meets a settled screen.
    /// </summary>
    public InGameWorld()
    {
        Machine.Sound = new SilentSoundDevice();
        VL2AudioPlayer.Init();
        GameWiring.Connect(PlayerWorld.Tables, Player);
        Player.User.SetUserAsset(new() { Level = 1, MaxStamina = 98 });
        // The keys are dropped from the list, so the order by key carries which window is which.
        JudgementManager.Instance.ReceiveWebResponse([
            .. TestWindow
                .All.OrderBy(static entry => entry.Key)
                .Select(static entry => new StageJudgement
                {
                    Score = entry.Value.Score,
                    HpGauge = -1,
                    MsTimeDelta = entry.Value.MsTimeDelta,
                }),
        ]);
        SceneStack.Restart();
        SceneObject.Root.Add<SceneWorld.Driver>();
        SceneManager.Open(
            [new InGameScene(), .. others.Select(static id => new TestScene(id))],
            GameDefine.ENUM_SCENE_MAIN
        );
        Until(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
    }

    public VL2UserManager Player => world.Player;
    public HeadlessFront Front => world.Front;
    public IReadOnlyCollection<string> Logged => world.Logged;
    public InGameScene Scene => (InGameScene)SceneManager.GetScene(GameDefine.ENUM_SCENE_INGAME)!;
    /// <summary>
    /// This holds only while a play is loaded, since LD is null otherwise. Song and Card depend on
    /// it as well.
    /// </summary>
    public InGameScene.LoadedData Play => Scene.LD!;
    public VLScorePlayer Song => Play.m_ScorePlayer;

    /// <summary>The open card, by the last word of its class.</summary>
    public string Card =>
        Play.InGamePopup is { IsClosing: false } card ? card.GetType().Name["InGameScene".Length..] : "";

    /// <summary>
    /// The converter is bypassed for Adventure_Normal alone, whose stage mode is set by hand.
    /// </summary>
    public static StageKey KeyOf(StageSubModeType mode, int stage = 15) =>
        new()
        {
            StageMode =
                mode == StageSubModeType.Adventure_Normal
                    ? StageModeType.Adventure
                    : StageModeConverter.ToStageModeType(mode),
            StageSubMode = mode,
            StageId = stage,
        };

    /// <summary>Opens a play as the loading screen does, and answers when the song runs.</summary>
    /// <param name="chart">As for <see cref="TestPlay"/>.</param>
    public InGameWorld Begin(
        StageSubModeType mode,
        string chart = "7:96 7:9600",
        bool auto = false,
        ICommonStageBase? stage = null,
        AutoPlayOption? loop = null
    )
    {
        // Encoding the text into a memory stream gives the scene the bytes of a chart file without
        // a file on disk.
        var file = new MemoryStream();
        B2File.Write(file, TestPlay.ChartOf(chart));
        Open(mode, file.ToArray(), auto, stage, loop);
        Play.networkStartGame = true; // the rival of a live duel is there
        // Open returns before the song runs, so this second wait is what lets a test act on a
        // playing song at once.
        Until(() => Song.State == ScorePlayerBase.STATE.Playing);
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
        // A missing stage is replaced by quick play stage 15 in any mode, and the key below takes
        // its ID from whichever stage was chosen.
        var data = new StageData(
            new Stage { RequiredTicketCount = 5 },
            stage ?? PlayerWorld.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!,
            loop
        )
        {
            UseAutoplay = auto,
        };
        var play = InGameDataMaker.GetInGameData(KeyOf(mode, data.StageBase.StageId), data, 10_000, "");
        // A null chart is passed on as null, and Begin always supplies bytes.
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
        Until(static () => SceneManager.GetCurrentScene() is InGameScene { IsStated: true });
    }

    public void Until(Func<bool> condition, double patience = 30)
    {
        // A condition that holds at once takes no step. Otherwise the host advances by 0.05
        // seconds at a time, and after 30 seconds, or about 600 steps, the test fails with the
        // last 20 log messages.
        for (double passed = 0; !condition(); passed += 0.05)
        {
            Assert.True(passed < patience, string.Join('\n', Logged.TakeLast(20)));
            GameHost.Current!.Step(0.05);
        }
    }

    public void Pass(double seconds = 1)
    {
        // The duration is rounded to whole steps, so one second is about 20 steps and zero is
        // none.
        for (double passed = 0; passed < seconds; passed += 0.05)
            GameHost.Current!.Step(0.05);
    }

    public void PressBack()
    {
        // Both key events come before the next step, so the scene meets a short tap and not a held
        // key.
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        Pass();
    }

    /// <summary>The program sleeps and wakes.</summary>
    public void BeAway()
    {
        // Time also passes while the program is suspended, so a test can tell whether the song
        // kept running meanwhile.
        SceneManager.Suspend();
        Pass();
        SceneManager.Resume();
        Pass();
    }

    public void Dispose()
    {
        // Scenes and renderer go before the services they work with, and the player's world goes
        // last because the services were connected to its player.
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        VLHostRenderer.DestroyRenderer(immediate: true);
        VL2AudioPlayer.Cleanup();
        GameWiring.Disconnect();
        JudgementManager.Restart();
        world.Dispose();
    }

    sealed class Stage : CommonUserStage
    {
        public override bool IsAutoplayEnabled => true;
    }
}
