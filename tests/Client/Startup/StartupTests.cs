/*
 * Tests how the game starts, restarts, pauses and changes scenes, on a clock that only the tests
 * move. Nearly all tests build a StartedGame without a server and advance it by 3 seconds, which
 * opens the first scene. They then disturb it with a restart, a pause, a suspended device or a
 * scene change, run more frames, and check the current scene, the input lock and the popups.
 * Several compare object counts or weak references to find what an earlier scene or start has left
 * behind.
 */
using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Tests;

public class StartupTests
{
    [Fact]
    public void The_game_opens_its_first_scene_and_knows_all_others()
    {
        using var game = new StartedGame(GameDefine.ENUM_SCENE_QUICK_PLAY).Advance();
        Assert.Equal((GameDefine.ENUM_SCENE_QUICK_PLAY, 34), (SceneManager.CurrentSceneId, SceneManager.Scenes.Count));
        Assert.IsType<QuickPlayScene>(
            Startup.CreateScenes().Single(static scene => scene.SceneId == GameDefine.ENUM_SCENE_QUICK_PLAY)
        );
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>
    /// The first case asks for a scene ID that doesn't exist, the second one leaves out the file of
    /// popup texts. The message has to name what is missing.
    /// </summary>
    [Theory]
    [InlineData(99, true, "99")]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, false, "String/popup_strings_cn")]
    public void An_error_during_the_start_is_shown_once_and_ends_the_game(int startScene, bool hasTexts, string named)
    {
        using var game = new StartedGame(startScene, hasTexts).Advance();
        Assert.Contains(named, Assert.Single(game.Device.ShownMessages));
        Assert.Equal((game.Device.ShownMessages[0], true), (GameProcess.FatalError, game.Device.HasQuit));
    }

    /// <summary>
    /// The limit is a height of 1080: one row less keeps the full resolution.
    /// </summary>
    [Theory]
    [InlineData(1079, false)]
    [InlineData(1080, true)]
    public void Large_screens_use_the_low_resolution_until_the_player_changes_it(int height, bool low)
    {
        using var game = new StartedGame(height: height).Advance();
        var settings = GameSettingManager.Instance;
        Assert.Equal(low, settings.LowResolutionMode);

        // Saving settings counts as the player's choice, even if they are the defaults. The
        // restart must then leave the mode off at 1080 rows as well, where it was on before.
        settings.ImportSetting(new());
        settings.Save();
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
        game.Advance();
        Assert.False(settings.LowResolutionMode);
    }

    public static TheoryData<string> Moments =>
        ["in a scene", "with popups", "during a scene change", "after a long pause"];

    [Theory, MemberData(nameof(Moments))]
    public void The_game_can_restart_at_any_moment(string moment)
    {
        using var game = new StartedGame().Advance();
        Platform.Preferences.SetInt("volume", 3);
        // Every restart has to come back to exactly this number, so even one object left behind by
        // one of the 20 rounds fails the test.
        int objects = StartedGame.ObjectCount;
        for (int i = 0; i < 20; i++)
        {
            var scene = (SceneVL2)SceneManager.GetCurrentScene()!;
            switch (moment)
            {
                case "with popups":
                    for (int popup = 0; popup < 3; popup++)
                        NewCommonPopup.CreateOneEx("TIMEOUT").Open();
                    game.Advance(1);
                    break;
                case "during a scene change":
                    scene.OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
                    // The rounds wait from 0 to 0.95 seconds in steps of 0.05, so that the restart
                    // hits the scene change at a different point each time.
                    game.Advance(0.05 * i);
                    break;
                case "after a long pause":
                    game.PauseFor(7200);
                    game.PressBack(); // Answers the message.
                    break;
            }
            // After a long pause, answering the message restarts the game, so a restart here would
            // be a second one.
            if (moment != "after a long pause")
                VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
            game.Advance();
            Assert.NotSame(scene, SceneManager.GetCurrentScene());
            Assert.Equal(
                (objects, GameDefine.ENUM_SCENE_MAIN, false),
                (StartedGame.ObjectCount, SceneManager.CurrentSceneId, InputLock.LockInputState)
            );
        }

        int seconds = 0;
        // In 2.5 seconds, a task with an interval of 1 runs twice, also after 20 restarts. The
        // volume is still 3 because no restart was asked to reset the local data.
        TaskScheduler.Instance.RegisterScheduledTask(() => seconds++, 1);
        game.Advance(2.5);
        Assert.Equal((2, 3), (seconds, Platform.Preferences.GetInt("volume")));
        game.Logged.Clear();
        Startup.Instance!.SetPause(true);
        // The line has to appear exactly once. If the pause were handled twice, there would be
        // two.
        Assert.Single(game.Logged, "SetPause(False -> True)");
    }

    /// <summary>
    /// The limit is 7200 seconds, and a pause of exactly that length already counts as long. If the
    /// texts are not open, no message appears and the scenes go on.
    /// </summary>
    [Theory]
    [InlineData(7199, true, false)]
    [InlineData(7200, true, true)]
    [InlineData(7200, false, false)]
    public void Only_a_long_pause_ends_with_a_message(double seconds, bool hasTexts, bool showsMessage)
    {
        using var game = new StartedGame().Advance();
        StringAccessor.IsOpened = hasTexts;
        game.PauseFor(seconds);
        Assert.Equal((showsMessage, showsMessage), (NewCommonPopup.IsActivePopups, SceneManager.IsSuspended));
        Assert.False(InputLock.LockInputState);

        game.PauseFor(10); // Another pause doesn't change that.
        Assert.Equal((showsMessage, showsMessage), (NewCommonPopup.IsActivePopups, SceneManager.IsSuspended));
    }

    /// <summary>
    /// Here the clock moves on without a call of SetPause, so the game has to notice the gap
    /// itself.
    /// </summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(3600, false)]
    [InlineData(8 * 3600, true)]
    public void A_suspended_device_counts_as_a_paused_game(double seconds, bool showsMessage)
    {
        using var game = new StartedGame().Advance();
        int runs = 0;
        TaskScheduler.Instance.RegisterScheduledTask(() => runs++, 1);
        game.Advance(0.5);
        var before = ServerTimeHelper.GetTime();
        game.Time.Sleep(seconds);
        game.Advance(1);
        // The task has 0.5 seconds behind it and gets 1 more after the sleep, which makes one run:
        // the time asleep adds none. Under the message, the task doesn't run at all.
        Assert.Equal((showsMessage, showsMessage ? 0 : 1), (NewCommonPopup.IsActivePopups, runs));
        // Unlike the tasks, the server time includes the time asleep. The tolerance of 0.1 covers
        // two frames of Advance.
        Assert.Equal(seconds + 1, (ServerTimeHelper.GetTime() - before).TotalSeconds, 0.1);
    }

    [Fact]
    public void A_changed_clock_of_the_device_does_not_change_the_server_time()
    {
        using var game = new StartedGame().Advance();
        // The second round starts from a restart that took place while the clock was already an
        // hour ahead.
        for (int start = 0; start < 2; start++)
        {
            var before = ServerTimeHelper.GetTime();
            game.Time.UtcNow += TimeSpan.FromHours(1);
            Assert.Equal(before, ServerTimeHelper.GetTime());
            VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
            game.Advance();
        }
    }

    [Fact]
    public void Closed_scenes_leave_no_objects_behind()
    {
        using var game = new StartedGame().Advance();
        int objects = 0;
        List<WeakReference> screens = [];
        for (int i = 0; i < 200; i++)
        {
            Leave(i % 2 == 0 ? GameDefine.ENUM_SCENE_SHOP : GameDefine.ENUM_SCENE_MAIN);
            game.Advance(1.5);
            // The baseline is taken after the first return to the main scene, so objects that the
            // first visit to the shop creates for good don't count as left behind. The last round,
            // 199, ends in the main scene, too, which makes the counts comparable.
            if (i == 1)
                objects = StartedGame.ObjectCount;
        }
        Assert.Equal((objects, GameDefine.ENUM_SCENE_MAIN), (StartedGame.ObjectCount, SceneManager.CurrentSceneId));
        GC.Collect();

        // No handler keeps closed screens in memory. Only the last one may still be referenced.
        Assert.InRange(screens.Count(static screen => !screen.IsAlive), 199, 200);

        // The strong references to a screen stay inside this function. Locals of the test itself
        // could keep a closed screen in memory and spoil the count.
        void Leave(int sceneId)
        {
            var scene = (SceneHost)SceneManager.GetCurrentScene()!;
            screens.Add(new(scene.SceneConfig));
            scene.OpenScene(sceneId);
        }
    }

    [Fact]
    public void The_textures_of_a_screen_are_released_with_it()
    {
        using var game = new StartedGame().Advance();
        var texture = ShowTexture();
        ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_SHOP);
        game.Advance();
        Assert.False(texture.IsAlive);

        // The texture is created in a method of its own, so that the test holds only a weak
        // reference, which doesn't keep it alive.
        static WeakReference ShowTexture()
        {
            var texture = Texture.FromPixels(new byte[4], 1, 1, "large");
            ((SceneHost)SceneManager.GetCurrentScene()!).SceneConfig!.With(new Image { Texture = texture });
            return new(texture);
        }
    }

    [Fact]
    public void A_scene_change_continues_after_a_short_pause()
    {
        using var game = new StartedGame().Advance();
        ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
        game.Advance(0.3);
        // A pause of 60 seconds is below the limit for the message. PauseFor then runs 3 seconds
        // of frames, in which the scene change can finish.
        game.PauseFor(60);
        Assert.Equal(
            (GameDefine.ENUM_SCENE_QUICK_PLAY, false),
            (SceneManager.CurrentSceneId, InputLock.LockInputState)
        );
    }

    [Fact]
    public void After_a_long_pause_during_a_scene_change_the_message_can_be_answered()
    {
        // Tries moments from 0 to about 2 seconds into the scene change, each with a new game, so
        // that no try depends on the one before.
        for (double moment = 0; moment < 2; moment += 0.1)
        {
            using var game = new StartedGame().Advance();
            ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
            game.Advance(moment);
            game.PauseFor(7200);
            // The message has to be answerable: input that stays locked or a cover that stays
            // closed would leave the player stuck.
            Assert.Equal(
                (true, false, false),
                (NewCommonPopup.IsActivePopups, InputLock.LockInputState, InternalSceneTransition.IsFadeOut)
            );
            game.PressBack();
            // The answer restarts the game, so it ends in the main scene and not in the one that
            // was requested.
            Assert.Equal((GameDefine.ENUM_SCENE_MAIN, false), (SceneManager.CurrentSceneId, SceneManager.IsSuspended));
        }
    }
}
