/*
 * Checks how the frame rate follows idle time, the kind of scene and a rate fixed by a screen.
 * Each test starts a game, passes time with Advance and compares the rate of the host.
 */
using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public class FrameRateTests
{
    /// <summary>
    /// The times lie close to the changes: 1.9 still gives 30, 2.1 already gives 24.
    /// </summary>
    [Theory]
    [InlineData(1.9, 30)]
    [InlineData(2.1, 24)]
    [InlineData(10.1, 20)]
    [InlineData(15.1, 18)]
    public void The_frame_rate_falls_with_the_time_since_the_last_touch(double idle, int rate)
    {
        using var game = new StartedGame().Advance();
        int touch = Touches.Press(new Vector2(1, 1));
        game.Advance(20);
        // A finger that stays down keeps the rate at 30 even after 20 seconds; idle time runs from
        // the release.
        Assert.Equal(30, game.Host.FrameRate);
        Touches.Release(touch);
        game.Advance(0.1); // The release counts as input, too.
        game.Advance(idle);
        Assert.Equal(rate, game.Host.FrameRate);
    }

    /// <summary>
    /// Null leaves the rate alone, so it falls to 18 when idle. In the in-game scene the result is
    /// 60 although 30 is requested.
    /// </summary>
    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, null, 18)]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, 0, 60)] // 0 stands for the full frame rate.
    [InlineData(GameDefine.ENUM_SCENE_MAIN, 30, 30)]
    [InlineData(GameDefine.ENUM_SCENE_INGAME, 30, 60)]
    public void A_screen_keeps_its_own_frame_rate_until_it_closes(int sceneId, int? fixedRate, int rate)
    {
        using var game = new StartedGame(sceneId).Advance();
        if (fixedRate is { } value)
            VariableFrameController.Current!.OverrideFrameRate(enabled: true, value);
        game.Advance(20);
        Assert.Equal(rate, game.Host.FrameRate);

        ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
        game.Advance();
        Assert.Equal(24, game.Host.FrameRate);
    }

    [Fact]
    public void Keys_and_the_mouse_wheel_count_as_input()
    {
        using var game = new StartedGame().Advance(20);
        foreach (Action act in (Action[])[() => Touches.Wheel(default, 1), () => Keys.Press(Key.A)])
        {
            Assert.Equal(18, game.Host.FrameRate);
            act();
            game.Host.Step();
            Assert.Equal(30, game.Host.FrameRate);
            // Lets the rate fall back to 18, which the next round expects at its beginning.
            game.Advance(20);
        }
    }
}
