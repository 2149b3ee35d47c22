using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What the bot writes down, and whom it lets touch the screen.</summary>
public sealed class BotTests : IDisposable
{
    const int Lobby = 1;
    const int Play = GameDefine.ENUM_SCENE_INGAME;
    const int Other = 2;

    readonly Resources usual = Machine.Resources;
    readonly TestFolder folder = new();
    readonly SceneWorld world = new(Lobby, Play, Other);

    public BotTests()
    {
        Machine.Resources = new FolderResources(folder.Path, folder.Path);
        TestBot.Turns = 0;
    }

    string[] Files =>
        [.. Directory.GetFiles(PathHelper.DocumentRootPath).Select(file => Path.GetFileName(file)).Order()];

    public void Dispose()
    {
        BotLogger.Instance.Dispose();
        world.Dispose();
        Machine.Resources = usual;
        folder.Dispose();
    }

    [Fact]
    public void Each_hour_has_a_file_that_a_restart_goes_on_in()
    {
        var clock = (ManualClock)Clock.Source;
        clock.UtcNow = new(2026, 1, 1, 1, 10, 0, DateTimeKind.Utc); // 9:10 here
        BotLogger.Instance.Log("a");
        BotLogger.Instance.Dispose();
        clock.Sleep(60);
        BotLogger.Instance.Log("b");
        clock.Sleep(3600);
        BotLogger.Instance.Log("c");
        clock.Sleep(23 * 3600);
        BotLogger.Instance.Log("d");
        clock.Sleep(24 * 3600);
        BotLogger.Instance.Log("e");
        BotLogger.Instance.Dispose();
        Assert.Equal(
            [
                "BotLog_2026-01-01_09.txt",
                "BotLog_2026-01-01_10.txt",
                "BotLog_2026-01-02_09.txt",
                "BotLog_2026-01-03_09.txt",
            ],
            Files
        );
        Assert.Equal(
            ["[01/01/2026 09:10:00] a", "[01/01/2026 09:11:00] b"],
            File.ReadAllLines($"{PathHelper.DocumentRootPath}/{Files[0]}")
        );
    }

    [Theory]
    [InlineData(0, "first")]
    [InlineData(0.1f, "first")]
    [InlineData(0.15f, "second")]
    [InlineData(0.2f, "second")]
    public void Weights_decide_what_is_done(float drawn, string done)
    {
        var bot = new TestBot();
        bot.ProcessAction(drawn);
        Assert.Equal(done, bot.Done);
    }

    [Fact]
    public void Nobody_else_touches_the_screen_while_the_bot_plays()
    {
        Bot.Instance.SceneLinkMap[typeof(TestConfig)] = typeof(TestBot);
        world.Steps(2);
        Assert.True(InputLock.LockInputState);
        for (int i = 0; i < 70; i++)
            world.Host.Step(0.1);
        Assert.Equal(2, TestBot.Turns);

        Toggle();
        Assert.Equal((false, false), (Bot.Instance.BotEnabled, InputLock.LockInputState));
        Toggle();
        Assert.Equal((true, true), (Bot.Instance.BotEnabled, InputLock.LockInputState));
        Bot.Instance.SceneLinkMap.Clear();
        world.Go(Other);
        world.Steps(2);
        Assert.False(InputLock.LockInputState);

        // Its switch answers in both states.
        void Toggle()
        {
            var place = GameHost.Current!.Ui.Below<BotSwitch>()!.Object.Below<VL2Checkbox>()!.Object;
            var point = Camera.Of(place)!.ToScreen(place.ToWorld(default));
            int finger = Touches.Press(new(point.X, point.Y));
            world.Steps(2);
            Touches.Release(finger);
            world.Steps(2);
        }
    }

    [Fact]
    public void A_play_leaves_its_frame_rates()
    {
        _ = Bot.Instance;
        SceneWorld.Hears = static line =>
        {
            if (line == $"{Play} screen starts")
                Bot.FindSceneComponent()!.Object.With(new KDFPSDebug());
        };
        world.Go(Play);
        world.Go(Other);
        world.Steps(2);
        BotLogger.Instance.Dispose();
        string[] lines =
        [
            .. File.ReadAllLines($"{PathHelper.DocumentRootPath}/{Files[0]}")
                .Select(static line => line[(line.IndexOf(']') + 2)..].Split(':', '=', '/')[0].Trim()),
        ];
        string[] change =
        [
            "Detected scene change",
            "*** Profile ***",
            "Script Heap Size",
            "Total Allocated Memory",
            "Texture Count",
        ];
        Assert.Equal(
            [
                .. change,
                "*** Profile End ***",
                .. change,
                "*** Profile End ***",
                .. change,
                "*** Ingame Profile ***",
                "FPS",
                "TotalFrame",
                "*** Profile End ***",
            ],
            lines
        );
    }

    sealed class TestBot : BotScene
    {
        public TestBot() => Actions.AddRange([new(0.1f, () => Act("first")), new(0.1f, () => Act("second"))]);

        public static int Turns { get; set; }
        public string Done { get; private set; } = "";

        public override void OnEnter(SceneHostConfig? sceneConfig) { }

        void Act(string done)
        {
            Done = done;
            Turns++;
        }
    }
}
