using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

public sealed class ChartViewerTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly List<string> log = [];
    GameHost host = null!;

    VLScorePlayer Player => Scene.m_ScorePlayer;
    static PTFileViewerScene Scene => (PTFileViewerScene)SceneManager.GetCurrentScene()!;

    /// <summary>Starts as the program does when it is told a chart, and waits until the song begins.</summary>
    void Start(MasterScore chart)
    {
        Open(chart);
        Until(static () =>
            SceneManager.GetCurrentScene() is PTFileViewerScene { m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
        );
    }

    void Open(MasterScore chart, int tick = 0)
    {
        JudgementManager.Restart(); // it keeps the first table that it has read
        (Machine.Preferences, Machine.Device, Machine.Resources, Machine.Sound) = (
            new MemoryPreferences(),
            new MemoryDevice(),
            new FolderResources(folder.Path, folder.Path),
            new SilentSoundDevice()
        );
        TestTables.Write(
            folder,
            "assets/Tables/judgement",
            "SCORE,LIFEGAUGE,LEADERSKILLGAUGE,JUDGMENT_MS_TIME_DELTA\n0,-60,0,150\n0.3,0,0,110\n0.7,1,0,80\n1,2,0,50\n"
        );
        JudgementManager.Restart(); // it keeps the first table that it reads
        using (var file = File.Create(folder.File("test.orrik")))
            B2File.Write(file, chart);
        StandAloneScene.m_CommandLineArgs = ["", "test", tick.ToString(), folder.File("test.orrik"), folder.Path];
        VL2Settings.StartScene = GameDefine.ENUM_SCENE_STANDALONE;
        Log.Sink = (_, text) => log.Add(text);
        host = GameHost.ForTests(StartupStandAlone.Begin, 480, 270);
    }

    void Until(Func<bool> condition, double patience = 30)
    {
        for (double passed = 0; !condition(); passed += 1 / 30.0)
        {
            Assert.True(passed < patience, string.Join('\n', log.TakeLast(20)));
            host.Step(1 / 30.0);
        }
    }

    void Tap(Key key)
    {
        Keys.Press(key);
        Keys.Release(key);
        for (int i = 0; i < 3; i++)
            host.Step(1 / 30.0);
    }

    [Fact]
    public void A_chart_plays_itself_to_its_end_and_begins_again()
    {
        var chart = TestPlay.ChartOf("7:96 10:144:0:48 7:192:20 1:288");
        chart.PlayTick = 400;
        Start(chart);
        Tap(Key.Space);
        Until(() => Player.End);
        Assert.Equal((8u, 0u), (Player.m_AwesomePerfectCount, Player.m_BreakCount));
        Until(() => log.Exists(static line => line == "m_AwesomePerfectCount : 8"));
        Until(() => Player is { State: ScorePlayerBase.STATE.Playing, m_CurCombo: 0 });
    }

    [Fact]
    public void It_goes_on_behind_other_windows()
    {
        Start(TestPlay.ChartOf("7:96"));
        log.Clear();
        host.TellFocused(false);
        Assert.Equal(["Focus: False", "SetPause = True"], log);
        Assert.False(SceneManager.IsSuspended);
    }

    [Fact]
    public void A_replay_hits_nearly_all_before_the_player_has_played()
    {
        var chart = TestPlay.ChartOf(string.Join(' ', Enumerable.Range(1, 60).Select(static i => $"7:{24 * i}")));
        chart.PlayTick = 1600;
        Start(chart);
        ((PTFileViewerSceneConfig)Scene.SceneConfig!).OnRePlayButtonClicked();
        Until(
            () =>
            {
                Player.m_Program.RechargeHP(); // two breaks in a row would end it
                return Player.End;
            },
            60
        );
        Assert.InRange(Player.m_BreakCount, 0u, 12u);
        Assert.NotEqual(Player.m_TotalHitCount, Player.m_AwesomePerfectCount);
    }

    [Fact]
    public void Without_HP_it_stops_until_the_player_fills_it()
    {
        Start(TestPlay.ChartOf("7:96 7:144 7:960"));
        Until(() => Player.State == ScorePlayerBase.STATE.Paused);
        Tap(Key.Escape); // no way around it
        Assert.Equal(ScorePlayerBase.STATE.Paused, Player.State);
        Tap(Key.Enter);
        Assert.Equal((ScorePlayerBase.STATE.Playing, 100), (Player.State, Player.m_Program.GetHP()));
    }

    [Fact]
    public void Escape_pauses_and_goes_on()
    {
        Start(TestPlay.ChartOf("7:9600"));
        Tap(Key.Escape);
        long time = Player.CurMsTime;
        for (int i = 0; i < 10; i++)
            host.Step(1 / 30.0);
        Assert.Equal((ScorePlayerBase.STATE.Paused, time), (Player.State, Player.CurMsTime));
        Tap(Key.Escape);
        Assert.Equal(ScorePlayerBase.STATE.Playing, Player.State);
    }

    /// <summary>They come with the first press of their button, and a finger on a lane shows there.</summary>
    [Fact]
    public void Figures_tell_of_touches_hits_and_notes()
    {
        Start(TestPlay.ChartOf("7:96 7:9600"));
        Assert.Null(VLHostRenderer.GetInstance()!.m_TouchDebug);
        Tap(Key.Escape);
        ((PTFileViewerSceneConfig)Scene.SceneConfig!).OnFiguresButtonClicked();
        Assert.Empty(GameHost.Current!.Ui.AllBelow<UIInGame_LeaderSkillGauge>()); // nobody here has such a skill
        Assert.Equal(0, LaneSurface.OuterLine);
        Tap(Key.Escape);
        Until(() => Player.CurTick >= 100);
        Keys.Press(Key.D); // a little late
        for (int i = 0; i < 5; i++)
            host.Step(1 / 30.0);
        Keys.Release(Key.D);

        string[] texts =
        [
            .. GameHost
                .Current!.Ui.AllBelow<Label>()
                .Concat(VLHostRenderer.GetInstance()!.Object.AllBelow<Label>())
                .Select(static label => label.Text),
        ];
        Assert.Contains(texts, static text => text.StartsWith("Track 7 (MAIN)") && !text.Contains("Start:0"));
        Assert.Contains(texts, static text => text.StartsWith("Sync : ") && !text.StartsWith("Sync : 0ms"));
        Assert.Contains(texts, static text => text.Contains("Default : 30/29"));
    }

    /// <summary>The same chart in the scene of a real play, with stand-ins for the player's stars.</summary>
    [Fact]
    public void A_chart_also_plays_in_the_scene_of_a_play()
    {
        StandAloneScene.PlayScene = GameDefine.ENUM_SCENE_INGAME;
        Open(TestPlay.ChartOf("7:96 7:9600"));
        Until(static () =>
            SceneManager.GetCurrentScene() is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
        );
        var play = (InGameScene)SceneManager.GetCurrentScene()!;
        Assert.Equal(
            [2, 135, 220, 70],
            play.LD!.m_Program.m_EquippedCharacters!.Select(static star => star!.CharacterIdx)
        );

        play.OnPause(); // nobody has logged in, so there is nothing to pay with
        Assert.IsType<InGameScenePause>(play.LD.InGamePopup);
        play.LD.m_SceneConfig.GiveUp();
        Assert.True(((MemoryDevice)Machine.Device).HasQuit);
    }

    [Theory]
    [InlineData(900, VLScoreEvent.eNoteSide.LeftForward, VLScoreEvent.eNoteSide.Disable)]
    [InlineData(1500, VLScoreEvent.eNoteSide.Disable, VLScoreEvent.eNoteSide.CenterLeft)]
    public void A_later_start_finds_the_lines_of_that_moment(
        int tick,
        VLScoreEvent.eNoteSide left,
        VLScoreEvent.eNoteSide centre
    )
    {
        Open(TestPlay.ChartOf("7:96:20 10:192:40 1:1000:70 4:1000:60 12:2000"), tick);
        Until(() => log.Contains("Goto Intro\n"));
        var gear = VLHostRenderer.GetInstance()!.m_Gear;
        Assert.Equal((left, centre), (gear.m_LeftGearState, gear.m_CenterLeftGearState));
        Until(() => Player.CurTick > tick);
        Assert.Equal(
            (left, centre, (uint)0),
            (Player.m_LeftGearState, Player.m_CenterLeftGearState, Player.m_BreakCount)
        );
    }

    public void Dispose()
    {
        host.Dispose();
        Log.Sink = null;
        JudgementManager.Restart();
        (StandAloneScene.PlayScene, WebRequest2.Front) = (GameDefine.ENUM_SCENE_PTFILEVIEWER, new HeadlessFront());
        (PathHelper.UseServedFiles, Machine.Resources) = (false, new MemoryResources());
        folder.Dispose();
    }
}
