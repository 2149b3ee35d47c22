/*
 * Whole runs of the game are tested here: the first start, starts that fail, restarts from awkward
 * moments, absences of the player, and what scenes leave in memory. Each test builds a
 * StartedGame, lets time go by on its manual clock, and then reads the static state of the game,
 * such as SceneManager, InputLock and NewCommonPopup. An absence shorter than 7200 seconds lets
 * the game go on, while a longer one suspends the scene behind a message whose answer starts the
 * game afresh.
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
        using var game = new StartedGame(GameDefine.ENUM_SCENE_QUICK_PLAY).Pass();
        // The second number counts the registered scenes, so adding or removing a scene means
        // changing it here.
        Assert.Equal((GameDefine.ENUM_SCENE_QUICK_PLAY, 34), (SceneManager.CurrentSceneId, SceneManager.Scenes.Count));
        // Single also fails if two scenes share this id.
        Assert.IsType<QuickPlayScene>(
            Startup.CreateScenes().Single(static scene => scene.SceneId == GameDefine.ENUM_SCENE_QUICK_PLAY)
        );
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>
    /// An unknown start scene has to be named by its id, and a missing text table by its path. The
    /// second case starts without the file for popup texts.
    /// </summary>
    [Theory]
    [InlineData(99, true, "99")]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, false, "String/popup_strings_cn")]
    public void What_keeps_it_from_starting_is_told_once_then_it_ends(int startScene, bool texts, string named)
    {
        using var game = new StartedGame(startScene, texts).Pass();
        // Single makes sure that one cause leads to one message, not to a chain of them.
        Assert.Contains(named, Assert.Single(game.Device.Told));
        Assert.Equal((game.Device.Told[0], true), (GameProcess.Failure, game.Device.HasQuit));
    }

    /// <summary>
    /// The two heights lie on both sides of the limit: 1079 lines keep full resolution, 1080 begin
    /// with the low one.
    /// </summary>
    [Theory]
    [InlineData(1079, false)]
    [InlineData(1080, true)]
    public void Large_screens_begin_with_fewer_pixels_until_the_player_decides(int height, bool low)
    {
        using var game = new StartedGame(height: height).Pass();
        var settings = GameSettingManager.Instance;
        Assert.Equal(low, settings.LowResolutionMode);

        // Importing and saving default settings counts as the player's decision. The screen is
        // still as high after the restart, but low resolution must not be chosen again.
        settings.ImportSetting(new());
        settings.Save();
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
        game.Pass();
        Assert.False(settings.LowResolutionMode);
    }

    public static TheoryData<string> Moments => ["in a scene", "with popups", "in a change", "asleep too long"];

    [Theory, MemberData(nameof(Moments))]
    public void It_starts_afresh_from_any_moment(string moment)
    {
        using var game = new StartedGame().Pass();
        Machine.Preferences.SetInt("volume", 3);
        int objects = StartedGame.Objects;
        // Each round starts from what the last one left, so a small leak would add up over 20
        // restarts.
        for (int i = 0; i < 20; i++)
        {
            var scene = (SceneVL2)SceneManager.GetCurrentScene()!;
            switch (moment)
            {
                case "with popups":
                    for (int popup = 0; popup < 3; popup++)
                        NewCommonPopup.CreateOneEx("TIMEOUT").Open();
                    game.Pass(1);
                    break;
                case "in a change":
                    scene.OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
                    // Moves the restart through the change of scene in steps of 0.05 seconds, from
                    // its very beginning to 0.95 seconds into it.
                    game.Pass(0.05 * i);
                    break;
                case "asleep too long":
                    game.BeAway(7200);
                    game.PressBack(); // answers the message
                    break;
            }
            // In the remaining case, the answer to the message has already restarted the game.
            if (moment != "asleep too long")
                VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
            game.Pass();
            // The id of the scene is the same as before, so comparing objects is what shows that a
            // restart took place.
            Assert.NotSame(scene, SceneManager.GetCurrentScene());
            Assert.Equal(
                (objects, GameDefine.ENUM_SCENE_MAIN, false),
                (StartedGame.Objects, SceneManager.CurrentSceneId, InputLock.LockInputState)
            );
        }

        int seconds = 0;
        TaskScheduler.Instance.RegisterScheduledTask(() => seconds++, 1);
        game.Pass(2.5);
        // In 2.5 seconds a task with an interval of one second runs twice, after 1 and 2 seconds.
        // A third run would hint at schedulers that still tick from earlier starts. The volume is
        // kept because the restarts don't reset local data.
        Assert.Equal((2, 3), (seconds, Machine.Preferences.GetInt("volume")));
        game.Logged.Clear();
        Startup.Instance!.SetPause(true);
        // If handlers of earlier starts were still connected, this line would be logged more than
        // once.
        Assert.Single(game.Logged, "SetPause(False -> True)");
    }

    /// <summary>
    /// The limit is inclusive: 7199 seconds pass unnoticed and 7200 ask. While the texts aren't
    /// open, even 7200 seconds bring no message.
    /// </summary>
    [Theory]
    [InlineData(7199, true, false)]
    [InlineData(7200, true, true)]
    [InlineData(7200, false, false)]
    public void Only_a_long_absence_ends_in_a_message(double seconds, bool texts, bool asks)
    {
        using var game = new StartedGame().Pass();
        StringAccessor.IsOpened = texts;
        game.BeAway(seconds);
        // The message and the suspended scene belong together, so both follow the same expected
        // value.
        Assert.Equal((asks, asks), (NewCommonPopup.IsActivePopups, SceneManager.IsSuspended));
        Assert.False(InputLock.LockInputState);

        game.BeAway(10); // also changes nothing about the message
        Assert.Equal((asks, asks), (NewCommonPopup.IsActivePopups, SceneManager.IsSuspended));
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(3600, false)]
    [InlineData(8 * 3600, true)]
    public void A_machine_that_slept_with_the_window_open_counts_as_an_absence(double seconds, bool asks)
    {
        using var game = new StartedGame().Pass();
        int runs = 0;
        TaskScheduler.Instance.RegisterScheduledTask(() => runs++, 1);
        game.Pass(0.5);
        var before = ServerTimeHelper.GetTime();
        game.Time.Sleep(seconds);
        game.Pass(1);
        // The task has waited 0.5 seconds before the sleep and gets one more second after it,
        // which makes one run. The hour asleep isn't made up for with 3600 runs. Behind the
        // message, the task doesn't run at all.
        Assert.Equal((asks, asks ? 0 : 1), (NewCommonPopup.IsActivePopups, runs));
        // Server time does include the sleep: after 3600 seconds asleep and one awake, it has
        // moved by 3601, give or take 0.1.
        Assert.Equal(seconds + 1, (ServerTimeHelper.GetTime() - before).TotalSeconds, 0.1);
    }

    [Fact]
    public void The_devices_clock_moves_no_timer()
    {
        using var game = new StartedGame().Pass();
        // The second round repeats the check on a game that was itself started after the device's
        // clock had been moved.
        for (int start = 0; start < 2; start++)
        {
            var before = ServerTimeHelper.GetTime();
            game.Time.UtcNow += TimeSpan.FromHours(1);
            Assert.Equal(before, ServerTimeHelper.GetTime());
            VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
            game.Pass();
        }
    }

    [Fact]
    public void Scenes_that_were_left_leave_nothing_behind()
    {
        using var game = new StartedGame().Pass();
        int objects = 0;
        List<WeakReference> screens = [];
        // Even rounds go to the shop and odd ones back to the main scene, so the last round, 199,
        // ends where round 1 did and the object counts can be compared.
        for (int i = 0; i < 200; i++)
        {
            Leave(i % 2 == 0 ? GameDefine.ENUM_SCENE_SHOP : GameDefine.ENUM_SCENE_MAIN);
            game.Pass(1.5);
            // Both scenes have been visited once by now, so whatever is created on a first visit
            // and kept is part of the count.
            if (i == 1)
                objects = StartedGame.Objects;
        }
        Assert.Equal((objects, GameDefine.ENUM_SCENE_MAIN), (StartedGame.Objects, SceneManager.CurrentSceneId));
        GC.Collect();
        Assert.InRange(screens.Count(static screen => !screen.IsAlive), 199, 200); // no handler holds them; only the last may still be known

        // A method of its own, so that no local variable of the test keeps a left scene or its
        // screen reachable when the garbage is collected.
        void Leave(int sceneId)
        {
            var scene = (SceneHost)SceneManager.GetCurrentScene()!;
            screens.Add(new(scene.SceneConfig));
            scene.OpenScene(sceneId);
        }
    }

    [Fact]
    public void The_pictures_of_a_screen_go_with_it()
    {
        using var game = new StartedGame().Pass();
        var picture = ShowPicture();
        ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_SHOP);
        game.Pass();
        // The test doesn't collect garbage itself, so it passes only if a collection happens while
        // the scene changes.
        Assert.False(picture.IsAlive);

        // Returns just a weak reference, and keeps the strong one out of the test's own variables,
        // where it could hold the picture in memory.
        static WeakReference ShowPicture()
        {
            var picture = Picture.FromPixels(new byte[4], 1, 1, "large");
            ((SceneHost)SceneManager.GetCurrentScene()!).SceneConfig!.With(new Image { Picture = picture });
            return new(picture);
        }
    }

    [Fact]
    public void A_change_goes_on_after_a_short_sleep()
    {
        using var game = new StartedGame().Pass();
        ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
        // Stops in the middle of the change. The 60 seconds that follow are far below the limit
        // for a message, so the change has to finish.
        game.Pass(0.3);
        game.BeAway(60);
        Assert.Equal(
            (GameDefine.ENUM_SCENE_QUICK_PLAY, false),
            (SceneManager.CurrentSceneId, InputLock.LockInputState)
        );
    }

    [Fact]
    public void A_long_sleep_in_a_change_leaves_a_message_that_can_be_answered()
    {
        // Tries moments 0.1 seconds apart, from before the change to after it, each with a new
        // game.
        for (double moment = 0; moment < 2; moment += 0.1)
        {
            using var game = new StartedGame().Pass();
            ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
            game.Pass(moment);
            game.BeAway(7200);
            // The message is of use only if the fade has ended and input is free again; otherwise
            // the player would be stuck in front of it.
            Assert.Equal(
                (true, false, false),
                (NewCommonPopup.IsActivePopups, InputLock.LockInputState, InternalSceneTransition.IsFadeOut)
            );
            game.PressBack();
            // The answer leads to the start scene and not to the one that the interrupted change
            // was heading for.
            Assert.Equal((GameDefine.ENUM_SCENE_MAIN, false), (SceneManager.CurrentSceneId, SceneManager.IsSuspended));
        }
    }
}
