/*
 * Tests the bot that plays by itself and the log it writes, using three scenes and a temporary
 * folder. Log tests dispose the logger before they read its files, and then look them up through
 * LogFiles. TestBot records what it was asked to do, in a static counter and in a property of the
 * instance. The screen test sends real touches to the bot's switch and watches the input lock.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class BotTests : IDisposable
{
    const int FirstScene = 1;
    const int PlayScene = GameDefine.ENUM_SCENE_INGAME;
    const int OtherScene = 2;

    /// <summary>
    /// Initializers run in textual order and before the constructor body, so this still holds the
    /// resources that the constructor replaces.
    /// </summary>
    readonly Resources originalResources = Platform.Resources;
    readonly TestFolder folder = new();
    readonly SceneFixture fixture = new(FirstScene, PlayScene, OtherScene);

    public BotTests()
    {
        Platform.Resources = new FolderResources(folder.Path, folder.Path);
        // The counter is static and would otherwise keep the actions of an earlier test.
        TestBot.ActionCount = 0;
    }

    /// <summary>
    /// Directory.GetFiles promises no order. Date and hour have leading zeros in the names, so
    /// sorting by name is sorting by time and index 0 is the oldest file.
    /// </summary>
    string[] LogFiles =>
        [.. Directory.GetFiles(PathHelper.DocumentRootPath).Select(file => Path.GetFileName(file)).Order()];

    public void Dispose()
    {
        // The logger is closed first, while the folder with its files still exists.
        BotLogger.Instance.Dispose();
        fixture.Dispose();
        Platform.Resources = originalResources;
        folder.Dispose();
    }

    [Fact]
    public void A_log_file_is_created_every_hour_and_continued_after_a_restart()
    {
        var clock = (ManualClock)Clock.Source;
        clock.UtcNow = new(2026, 1, 1, 1, 10, 0, DateTimeKind.Utc); // 9:10 in local time.
        BotLogger.Instance.Log("a");
        // Stands for the restart: "b" follows one minute later, in the same hour, and has to be
        // appended to the file that holds "a".
        BotLogger.Instance.Dispose();
        clock.Sleep(60);
        BotLogger.Instance.Log("b");
        clock.Sleep(3600);
        BotLogger.Instance.Log("c");
        // From 10:11 to 9:11 on the next day. The last step is a full day, so "e" has the same
        // hour as "d" and only the date tells their files apart.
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
            LogFiles
        );
        Assert.Equal(
            ["[01/01/2026 09:10:00] a", "[01/01/2026 09:11:00] b"],
            File.ReadAllLines($"{PathHelper.DocumentRootPath}/{LogFiles[0]}")
        );
    }

    /// <summary>
    /// Both actions weigh 0.1, so the first covers draws up to and including 0.1 and the second
    /// those up to 0.2, the total.
    /// </summary>
    [Theory]
    [InlineData(0, "first")]
    [InlineData(0.1f, "first")]
    [InlineData(0.15f, "second")]
    [InlineData(0.2f, "second")]
    public void Actions_are_selected_by_their_weights(float drawn, string expectedAction)
    {
        var bot = new TestBot();
        bot.ProcessAction(drawn);
        Assert.Equal(expectedAction, bot.LastAction);
    }

    [Fact]
    public void The_player_cannot_use_the_screen_while_the_bot_is_active()
    {
        Bot.Instance.SceneLinkMap[typeof(TestConfig)] = typeof(TestBot);
        fixture.RunFrames(2);
        Assert.True(InputLock.LockInputState);
        // 70 steps of 0.1 are seven seconds, in which two actions are expected.
        for (int i = 0; i < 70; i++)
            fixture.Host.Step(0.1);
        Assert.Equal(2, TestBot.ActionCount);

        PressSwitch();
        Assert.Equal((false, false), (Bot.Instance.BotEnabled, InputLock.LockInputState));
        PressSwitch();
        Assert.Equal((true, true), (Bot.Instance.BotEnabled, InputLock.LockInputState));
        // Without a link, the next scene gets no bot. The lock has to be released there although
        // the switch was last seen on.
        Bot.Instance.SceneLinkMap.Clear();
        fixture.OpenScene(OtherScene);
        fixture.RunFrames(2);
        Assert.False(InputLock.LockInputState);

        // The switch has to work whether touches are blocked or not.
        void PressSwitch()
        {
            var checkbox = GameHost
                .Current!.UiRoot.FindInChildren<BotSwitch>()!
                .Object.FindInChildren<VL2Checkbox>()!
                .Object;
            // The centre of the checkbox is converted to screen coordinates, so the press takes
            // the same way as a player's touch. Frames run after the press and after the release
            // so that both are noticed separately.
            var point = Camera.FindFor(checkbox)!.ToScreen(checkbox.ToWorld(default));
            int finger = Touches.Press(new(point.X, point.Y));
            fixture.RunFrames(2);
            Touches.Release(finger);
            fixture.RunFrames(2);
        }
    }

    [Fact]
    public void Frame_rates_are_logged_after_a_play()
    {
        _ = Bot.Instance;
        // Set before the scenes are opened, as the frame rate counter has to be added at the
        // moment the play screen starts.
        SceneFixture.EventAdded = static line =>
        {
            if (line == $"{PlayScene} screen starts")
                Bot.FindSceneComponent()!.Object.With(new KDFPSDebug());
        };
        fixture.OpenScene(PlayScene);
        fixture.OpenScene(OtherScene);
        fixture.RunFrames(2);
        BotLogger.Instance.Dispose();
        // Keeps only the label of each line, since times and measured values vary. "[01/01/2026
        // 09:10:00] a" becomes "a": the text after "] " is cut at the first colon, equals sign or
        // slash.
        string[] lines =
        [
            .. File.ReadAllLines($"{PathHelper.DocumentRootPath}/{LogFiles[0]}")
                .Select(static line => line[(line.IndexOf(']') + 2)..].Split(':', '=', '/')[0].Trim()),
        ];
        string[] sceneChange =
        [
            "Detected scene change",
            "*** Profile ***",
            "Script Heap Size",
            "Total Allocated Memory",
            "Texture Count",
        ];
        // One profile per scene entered. Only the third, written on leaving the play, contains the
        // frame rates.
        Assert.Equal(
            [
                .. sceneChange,
                "*** Profile End ***",
                .. sceneChange,
                "*** Profile End ***",
                .. sceneChange,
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

        public static int ActionCount { get; set; }
        public string LastAction { get; private set; } = "";

        public override void OnEnter(SceneHostConfig? sceneConfig) { }

        /// <summary>
        /// The bot for a scene is created out of the test's reach, hence the static count; a bot
        /// made by the test itself is asked for its LastAction.
        /// </summary>
        void Act(string name)
        {
            LastAction = name;
            ActionCount++;
        }
    }
}
