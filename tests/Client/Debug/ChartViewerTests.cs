/*
 * Runs the chart viewer as a whole, from a chart file on disk to the player's state, without a
 * real sound device. Open writes a judgement table and the chart into a temporary folder, sets the
 * command line and creates the host; Start also waits until the song plays. After that nothing
 * moves unless a test steps the host, through StepUntil, PressKey or its own loop. Tests look at
 * the player, the log or the labels on the screen. Dispose resets the global state that they
 * share.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

public sealed class ChartViewerTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly List<string> log = [];
    /// <summary>
    /// Null until Open has run. Dispose uses it without a check, so a test has to call Open or
    /// Start first.
    /// </summary>
    GameHost host = null!;

    /// <summary>
    /// Looked up in the current scene on each access, so it follows scene changes. The cast fails
    /// while another scene is current, which is why Start tests the type itself.
    /// </summary>
    VLScorePlayer Player => Scene.m_ScorePlayer;
    static PTFileViewerScene Scene => (PTFileViewerScene)SceneManager.GetCurrentScene()!;

    /// <summary>
    /// Starts the chart viewer as the program does for a chart on the command line, and waits until the song begins.
    /// </summary>
    void Start(MasterScore chart)
    {
        Open(chart);
        StepUntil(static () =>
            SceneManager.GetCurrentScene() is PTFileViewerScene { m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
        );
    }

    void Open(MasterScore chart, int tick = 0)
    {
        JudgementManager.Restart(); // Discard a table that an earlier test has loaded.
        Platform.Preferences = new MemoryPreferences();
        Platform.Device = new MemoryDevice();
        Platform.Resources = new FolderResources(folder.Path, folder.Path);
        Platform.Sound = new SilentSoundDevice();
        // The row for score 0 takes 60 from the life gauge, which is why two breaks in a row are
        // enough to end a play.
        TestTables.Write(
            folder,
            "assets/Tables/judgement",
            "SCORE,LIFEGAUGE,LEADERSKILLGAUGE,JUDGMENT_MS_TIME_DELTA\n0,-60,0,150\n0.3,0,0,110\n0.7,1,0,80\n1,2,0,50\n"
        );
        JudgementManager.Restart(); // Load the table that was just written.
        // The braces close the file before the host is created, so the chart is complete on disk
        // when it is read.
        using (var file = File.Create(folder.File("test.orrik")))
            B2File.Write(file, chart);
        // The third argument is the tick at which the play begins, 0 for the start of the song.
        StandAloneScene.m_CommandLineArgs = ["", "test", tick.ToString(), folder.File("test.orrik"), folder.Path];
        VL2Settings.StartScene = GameDefine.ENUM_SCENE_STANDALONE;
        int gameThread = Environment.CurrentManagedThreadId;
        // Background work also writes to the log, at any time.
        Log.Sink = (_, text) =>
        {
            // The list isn't made for several threads. Lines from other threads are dropped, which
            // also keeps the exact comparisons of the log stable.
            if (Environment.CurrentManagedThreadId == gameThread)
                log.Add(text);
        };
        host = GameHost.CreateForTests(StartupStandAlone.Begin, 480, 270);
    }

    void StepUntil(Func<bool> condition, double timeout = 30)
    {
        // The timeout counts simulated seconds, so the default of 30 allows about 900 steps
        // however fast the machine is. The condition is checked before the first step, and a
        // failure shows the last 20 log lines.
        for (double elapsed = 0; !condition(); elapsed += 1 / 30.0)
        {
            Assert.True(elapsed < timeout, string.Join('\n', log.TakeLast(20)));
            host.Step(1 / 30.0);
        }
    }

    /// <summary>
    /// Press and release both happen before the next frame. The three frames that follow let the
    /// game react before the test goes on.
    /// </summary>
    void PressKey(Key key)
    {
        Keys.Press(key);
        Keys.Release(key);
        for (int i = 0; i < 3; i++)
            host.Step(1 / 30.0);
    }

    /// <summary>The player only reads that the chart can't be read.</summary>
    [Fact]
    public void The_error_log_contains_the_reason_why_a_chart_cannot_be_played()
    {
        List<Exception> errors = [];
        Log.ExceptionCaught += AddError;
        try
        {
            Open(TestPlay.CreateChart("7:96"));
            // The host exists by now, but the chart is only read in later steps, so deleting it
            // here makes that reading fail.
            File.Delete(folder.File("test.orrik"));
            StepUntil(static () => ((MemoryDevice)Platform.Device).HasQuit);
        }
        finally
        {
            // The event is static, so a handler left behind would also collect the errors of later
            // tests.
            Log.ExceptionCaught -= AddError;
        }
        Assert.Single(errors.OfType<FileNotFoundException>());

        void AddError(Exception error, string context) => errors.Add(error);
    }

    [Fact]
    public void A_chart_in_auto_play_starts_again_after_its_end()
    {
        // The last note is at tick 288, so the play still runs on for a while until its end at
        // 400.
        var chart = TestPlay.CreateChart("7:96 10:144:0:48 7:192:20 1:288");
        chart.PlayTick = 400;
        Start(chart);
        PressKey(Key.Space);
        // No note key is pressed after Space, so the eight perfect hits come from auto play.
        StepUntil(() => Player.End);
        Assert.Equal((8u, 0u), (Player.m_AwesomePerfectCount, Player.m_BreakCount));
        StepUntil(() => log.Exists(static line => line == "m_AwesomePerfectCount : 8"));
        // The combo is back to 0 while the state is Playing, which shows a new round and not the
        // rest of the old one.
        StepUntil(() => Player is { State: ScorePlayerBase.STATE.Playing, m_CurCombo: 0 });
    }

    [Fact]
    public void The_play_continues_when_the_window_loses_the_focus()
    {
        Start(TestPlay.CreateChart("7:96"));
        // Removes the lines from the start, as the next check compares the whole log.
        log.Clear();
        host.NotifyFocused(false);
        Assert.Equal(["Focus: False", "SetPause = True"], log);
        Assert.False(SceneManager.IsSuspended);
    }

    [Fact]
    public void The_first_replay_hits_most_notes()
    {
        // 60 notes, 24 ticks apart, from tick 24 to 1440. The end at 1600 leaves room for the last
        // one.
        var chart = TestPlay.CreateChart(string.Join(' ', Enumerable.Range(1, 60).Select(static i => $"7:{24 * i}")));
        chart.PlayTick = 1600;
        Start(chart);
        ((PTFileViewerSceneConfig)Scene.SceneConfig!).OnRePlayButtonClicked();
        StepUntil(
            () =>
            {
                Player.m_Program.RechargeHP(); // Otherwise, two breaks in a row would end the play.
                return Player.End;
            },
            60
        );
        // Up to 12 of the 60 notes may break, but the hits must not all be perfect either: the
        // replay is meant to be imperfect.
        Assert.InRange(Player.m_BreakCount, 0u, 12u);
        Assert.NotEqual(Player.m_TotalHitCount, Player.m_AwesomePerfectCount);
    }

    [Fact]
    public void Without_HP_the_play_stops_until_the_player_refills_it()
    {
        // No key is pressed for the first two notes, so both break and the HP runs out. The third
        // is far away, which leaves time to refill.
        Start(TestPlay.CreateChart("7:96 7:144 7:960"));
        StepUntil(() => Player.State == ScorePlayerBase.STATE.Paused);
        PressKey(Key.Escape); // Escape must not continue the play.
        Assert.Equal(ScorePlayerBase.STATE.Paused, Player.State);
        PressKey(Key.Enter);
        Assert.Equal((ScorePlayerBase.STATE.Playing, 100), (Player.State, Player.m_Program.GetHP()));
    }

    [Fact]
    public void Escape_pauses_and_continues_the_play()
    {
        Start(TestPlay.CreateChart("7:9600"));
        PressKey(Key.Escape);
        // Read after the frames of PressKey, when the pause is in effect. Ten more frames must not
        // move it.
        long time = Player.CurMsTime;
        for (int i = 0; i < 10; i++)
            host.Step(1 / 30.0);
        Assert.Equal((ScorePlayerBase.STATE.Paused, time), (Player.State, Player.CurMsTime));
        PressKey(Key.Escape);
        Assert.Equal(ScorePlayerBase.STATE.Playing, Player.State);
    }

    [Fact]
    public void The_music_follows_the_timing_setting()
    {
        const int delay = 70;
        // Has to come before Start so that the play begins with this delay. Dispose restarts the
        // manager to drop it again.
        GameSettingManager.Instance.ImportSetting(new() { AudioCalibration_Default = delay });
        Start(TestPlay.CreateChart("7:9600"));
        Assert.Equal(
            delay + VL2AudioPlayer.GetDeviceLatency(),
            Player.GetTrackLatency(VLDefine.ENUM_SCORE_PLAY_TRACKNUM)
        );
    }

    /// <summary>The debug information is created when it is first shown, and includes touches on the lanes.</summary>
    [Fact]
    public void The_debug_information_shows_touches_hits_and_notes()
    {
        Start(TestPlay.CreateChart("7:96 7:9600"));
        Assert.Null(VLHostRenderer.GetInstance()!.m_TouchDebug);
        // The play is paused while the display is switched on, so the first note doesn't pass in
        // the meantime.
        PressKey(Key.Escape);
        ((PTFileViewerSceneConfig)Scene.SceneConfig!).ToggleDebugInfo();
        // The stars of this play have no leader skill.
        Assert.Empty(GameHost.Current!.UiRoot.FindAllInChildren<UIInGame_LeaderSkillGauge>());
        Assert.Equal(0, LaneSurface.OuterLineAlpha);
        PressKey(Key.Escape);
        // The note is at tick 96, so waiting for 100 makes the hit late and the displayed sync
        // differ from 0 ms.
        StepUntil(() => Player.CurTick >= 100);
        Keys.Press(Key.D); // A little late.
        for (int i = 0; i < 5; i++)
            host.Step(1 / 30.0);
        Keys.Release(Key.D);

        // The debug labels are spread over the UI and the renderer's own object, so both are
        // searched.
        string[] texts =
        [
            .. GameHost
                .Current!.UiRoot.FindAllInChildren<Label>()
                .Concat(VLHostRenderer.GetInstance()!.Object.FindAllInChildren<Label>())
                .Select(static label => label.Text),
        ];
        Assert.Contains(texts, static text => text.StartsWith("Track 7 (MAIN)") && !text.Contains("Start:0"));
        Assert.Contains(texts, static text => text.StartsWith("Sync : ") && !text.StartsWith("Sync : 0ms"));
        // One of the 30 notes in the pool is displayed.
        Assert.Contains(texts, static text => text.Contains("Default : 30/29"));
    }

    /// <summary>Plays the chart in the scene for regular plays, with the mock user's stars.</summary>
    [Fact]
    public void A_chart_can_be_played_in_the_scene_for_regular_plays()
    {
        // Has to be set before Open creates the host. Dispose sets it back to the viewer, as it is
        // static.
        StandAloneScene.PlaySceneId = GameDefine.ENUM_SCENE_INGAME;
        Open(TestPlay.CreateChart("7:96 7:9600"));
        StepUntil(static () =>
            SceneManager.GetCurrentScene() is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
        );
        var play = (InGameScene)SceneManager.GetCurrentScene()!;
        Assert.Equal(
            [2, 135, 220, 70],
            play.LD!.m_Program.m_EquippedCharacters!.Select(static star => star!.CharacterIdx)
        );

        play.OnPause(); // Without a logged-in player, there is nothing to pay with.
        Assert.IsType<InGameScenePause>(play.LD.InGamePopup);
        play.LD.m_SceneConfig.GiveUp();
        Assert.True(((MemoryDevice)Platform.Device).HasQuit);
    }

    /// <summary>
    /// Tick 900 lies between the swing at 600 and the notes at 1000, so the left line is shown. By
    /// 1500 the notes at 1000 have switched the left line off and the centre one on.
    /// </summary>
    [Theory]
    [InlineData(900, VLScoreEvent.eNoteSide.LeftForward, VLScoreEvent.eNoteSide.Disable)]
    [InlineData(1500, VLScoreEvent.eNoteSide.Disable, VLScoreEvent.eNoteSide.CenterLeft)]
    public void A_play_from_the_middle_shows_the_lines_of_that_position(
        int tick,
        VLScoreEvent.eNoteSide left,
        VLScoreEvent.eNoteSide center
    )
    {
        var chart = TestPlay.CreateChart("7:96:20 10:192:40 7:600:20 1:1000:70 4:1000:60 12:2000");
        // The second swing of the left side is only for players who have missed the first one.
        chart.Tracks[7].Events[1].Data.Vel = ScoreDefine.RepeatedSwingVelocity;
        Open(chart, tick);
        // Checks the renderer before the song moves on, so the lines are right from the first
        // picture. The player's own state follows once the play has passed the tick.
        StepUntil(() => log.Contains("Goto Intro\n"));
        var gear = VLHostRenderer.GetInstance()!.m_Gear;
        Assert.Equal((left, center), (gear.m_LeftGearState, gear.m_CenterLeftGearState));
        StepUntil(() => Player.CurTick > tick);
        // No breaks means that the notes before the starting tick don't count as missed.
        Assert.Equal(
            (left, center, (uint)0),
            (Player.m_LeftGearState, Player.m_CenterLeftGearState, Player.m_BreakCount)
        );
    }

    public void Dispose()
    {
        // The host goes first, while the resources and the folder it was started with are still in
        // place.
        host.Dispose();
        Log.Sink = null;
        // Drops the table that came from the temporary folder, so it isn't kept for later tests.
        JudgementManager.Restart();
        GameSettingManager.Restart();
        StandAloneScene.PlaySceneId = GameDefine.ENUM_SCENE_PTFILEVIEWER;
        WebRequest2.UI = new HeadlessWebUI();
        PathHelper.UseServedFiles = false;
        Platform.Resources = new MemoryResources();
        folder.Dispose();
    }
}
