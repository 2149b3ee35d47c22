/*
 * Checks how WidgetScreen derives its logical size from the window and how positions, covers,
 * anchors and insets follow from it. Most tests open a host of a certain size, add widgets below
 * its UI root, run an updater or a step and compare the resulting sizes. The host is kept in a
 * field so that Dispose can close it. WidgetScreen and GameSettingManager hold static state, which
 * the tests reset where they depend on it.
 */
using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The size and position of the UI in windows with different aspect ratios.</summary>
public sealed class ScreenTests : IDisposable
{
    GameHost? host;

    public void Dispose() => host?.Dispose();

    WidgetScreen Open(int width, int height)
    {
        host = GameHost.CreateForTests(width: width, height: height);
        // NowWidth is static and would otherwise still hold the width from an earlier test when
        // Inst is read.
        WidgetScreen.NowWidth = 0; // As at the start of the program.
        return WidgetScreen.Inst;
    }

    /// <summary>
    /// Wider windows keep the height of 1080 and narrower ones the width of 1920. 2960 x 1440 gives
    /// 2960 * 1080 / 1440 = 2220, of which 2219 are expected; 2048 x 1536 gives a height of 1920 *
    /// 1536 / 2048 = 1440. Being wider is not enough for the oversize flag: 2048 x 1080 does not
    /// set it, 2160 x 1080 does.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1920, 1080, false)]
    [InlineData(1280, 720, 1920, 1080, false)]
    [InlineData(2048, 1536, 1920, 1440, false)]
    [InlineData(2048, 1080, 2047, 1080, false)]
    [InlineData(2340, 1080, 2339, 1080, true)]
    [InlineData(2160, 1080, 2159, 1080, true)]
    [InlineData(2960, 1440, 2219, 1080, true)]
    public void A_window_with_another_aspect_ratio_shows_more(
        int width,
        int height,
        int logicalWidth,
        int logicalHeight,
        bool oversize
    )
    {
        Open(width, height);
        Assert.Equal((logicalWidth, logicalHeight), (WidgetScreen.LogicalWidth, WidgetScreen.LogicalHeight));
        Assert.Equal(oversize, WidgetScreen.IsOverSizeWithOriginalScreenRatio);
        Assert.Equal(1080f / height, WidgetScreen.RateScaleHeightReverse);
    }

    [Fact]
    public void Another_rendering_size_does_not_change_the_size_of_the_window()
    {
        Open(2340, 1080);
        WidgetScreen.SetResolution(2340, 1080, fullScreen: true);
        Assert.False(host!.FullScreen); // A song starts with this call.
        // Only a size that differs from the current one switches to full screen here. The original
        // width stays 2340, while the logical width follows the new 16:9 size and becomes 1920.
        WidgetScreen.SetResolution(1280, 720, fullScreen: true);
        Assert.True(host.FullScreen);
        Assert.Equal(
            (2340, 1280, 1920),
            (WidgetScreen.OriginalWidth, WidgetScreen.NowWidth, WidgetScreen.LogicalWidth)
        );
        Assert.Equal((1280, 720), (Screen.RenderWidth, Screen.RenderHeight));
        WidgetScreen.Inst.SetLowResolution(true);
        Assert.Equal(1280, WidgetScreen.NowWidth);
        WidgetScreen.Inst.SetLowResolution(false);
        WidgetScreen.SetResolution(2340, 1080, fullScreen: false);
        Assert.Equal((2340, 2339), (Screen.RenderWidth, WidgetScreen.LogicalWidth));
    }

    [Fact]
    public void A_restart_in_a_wider_window_updates_all_sizes()
    {
        Open(1920, 1080);
        host!.Dispose();
        host = GameHost.CreateForTests(width: 2340, height: 1080);
        // Only the access matters, not the value. Unlike in Open, NowWidth is not reset, so the
        // sizes of the first host must be replaced without that help.
        _ = WidgetScreen.Inst;
        Assert.Equal(
            (2340, 2339, true),
            (WidgetScreen.OriginalWidth, WidgetScreen.LogicalWidth, WidgetScreen.IsOverSizeWithOriginalScreenRatio)
        );
    }

    [Fact]
    public void Positions_are_converted_between_all_coordinate_systems()
    {
        // Pixels count from the top left, game positions from the bottom left and local positions
        // from the centre. Pixel (100, 50) becomes (100 - 800, 450 - 50) = (-700, 400). Only "game
        // to local" applies the factor 1.2: (100 - 800) * 1.2 = -840 and (50 - 450) * 1.2 = -480.
        // One world unit is half the window height, 450.
        Open(1600, 900); // Half sizes: 800 and 450. Each pixel has 1.2 units.
        (string, Vector2 Expected, Vector2 Actual)[] cases =
        [
            ("pixel to local", new(-700, 400), WidgetPosition.PixelPosToWidgetLocalPos(100, 50)),
            ("game to local", new(-840, -480), WidgetPosition.GamePosToWidgetLocalPos(100, 50)),
            ("local to pixel", new(900, 400), WidgetPosition.WidgetLocalPosToPixelPos(100, 50)),
            ("local to game", new(900, 500), WidgetPosition.WidgetLocalPosToGamePos(100, 50)),
            ("world to local", new(450, 225), WidgetPosition.ConvertWidgetWorldPosToLocalPos(1, 0.5f)),
            ("local to world", new(1, 0.5f), WidgetPosition.ConvertWidgetLocalPosToWorldPos(450, 225)),
            ("world to pixel", new(1250, 225), WidgetPosition.WidgetWorldPosToPixelPos(1, 0.5f)),
            ("world to game", new(1250, 675), WidgetPosition.WidgetWorldPosToGamePos(new Vector2(1, 0.5f))),
        ];
        Assert.All(cases, static test => Assert.True((test.Expected - test.Actual).Length() < 0.001f, $"{test}"));
    }

    [Fact]
    public void A_cover_fills_the_whole_window()
    {
        Open(2340, 1080);
        var cover = new VL2WidgetFitOutsideAnchor { widget = new Widget() };
        host!.UiRoot.With(cover);
        host.Step();
        // The cover is 2 units wider than the logical width of 2339. It stays close to 16:9, so
        // its height grows far beyond the 1080 of the screen.
        Assert.Equal((2341, 1318), (cover.widget.Width, cover.widget.Height));
    }

    /// <summary>
    /// Group and widget are matched by name without regard to case, and "set_Ratio2" shows that the
    /// group may have a suffix. A match adds one unit on each side, 1920 + 2 = 1922; "ratio_full"
    /// is left as it is.
    /// </summary>
    [Theory]
    [InlineData("SET_ratio", "Ratio_Left", 1922)]
    [InlineData("set_Ratio2", "ratio_", 1922)]
    [InlineData("set_ratio", "ratio_full", 1920)]
    [InlineData("other", "ratio_left", 1920)]
    public void Widgets_that_cover_their_frame_extend_over_its_edges(string group, string name, float width)
    {
        host = GameHost.CreateForTests();
        var frame = new Widget { Width = 1920, Height = 1080 }.Named("Frame");
        var widget = new Widget().Named(name);
        widget.Object.Add<Anchors>().SetTarget(frame.Object);
        host.UiRoot.With(frame, new Widget().With(new Widget().Named(group).With(widget)));
        host.Step();
        FullScreenAnchorUpdater.UpdateAnchor(host.UiRoot);
        host.Step();
        Assert.Equal(width, widget.Width);
    }

    /// <summary>
    /// Three steps leave 2339 - 198 = 2141 units and seven leave 2339 - 330 = 2009. A 16:9 window
    /// ignores the setting.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 3, 1920)]
    [InlineData(2340, 1080, 3, 2339 - 2 * 3 * 33)] // Each step adds 33 units on both sides.
    [InlineData(2340, 1080, 7, 2339 - 2 * 5 * 33)] // Five steps are the maximum.
    public void Controls_stay_clear_of_the_notch_of_wide_displays(int width, int height, int steps, float expected)
    {
        Open(width, height);
        GameSettingManager.Restart();
        GameSettingManager.Instance.ImportSetting(new() { UIPositionValue = steps });
        var fullWidth = new Widget().Named("Ratio_Full");
        var bottom = new Widget().Named("Ratio_Bottom_Inset").At(40, -500);
        host!.UiRoot.With(new Widget().Named("Set_Ratio").With(fullWidth, bottom));
        iPhoneXAnchorInsetUpdater.UpdateAnchor(host.UiRoot);
        // The bottom widget loses its horizontal offset of 40 but keeps its height of -500.
        Assert.Equal((expected, 0, -500), (fullWidth.Width, bottom.Object.X, bottom.Object.Y));
        // The stored setting itself is cut to five, but only in a wide window.
        Assert.Equal(width > 1920 ? Math.Min(steps, 5) : steps, GameSettingManager.Instance.UIPositionValue);
        // The settings are shared by the whole process, so the imported value must not stay for
        // the next test.
        GameSettingManager.Restart();
    }

    [Fact]
    public void A_tracker_is_hidden_while_its_target_is_inactive()
    {
        host = GameHost.CreateForTests();
        var target = new Widget().At(100, 50);
        var follower = new Widget();
        host.UiRoot.With(target, follower);
        VL2TargetObjectTracker.Begin(follower.Object, target.Object);
        host.Step();
        Assert.Equal(new(100, 50, 0), follower.Object.Position);
        target.Object.Active = false;
        host.Step();
        Assert.False(follower.Object.Active);
        // Tracking has to go on while the follower is hidden, or it could not come back with its
        // target.
        target.Object.Active = true;
        host.Step();
        Assert.True(follower.Object.Active);
        target.Object.Destroy();
        // A destroyed target is given two steps to hide its follower, where an inactive one gets a
        // single step.
        host.Step();
        host.Step();
        Assert.False(follower.Object.Active);
    }

    [Fact]
    public void Depths_are_applied_by_their_names()
    {
        // Both entries have the same name, and the first one, 50, must win. Names are
        // case-sensitive: "front" finds nothing, returns false and leaves the depth at 3.
        var depths = new VL2WidgetDepthSet { depthSet = [new("Front", 50), new("Front", 60)] };
        var panel = new Panel { Depth = 3 };
        Assert.False(depths.ApplyDepth(panel, "front"));
        Assert.True(depths.ApplyRenderQueue(panel, "Front"));
        Assert.Equal((3, 50), (panel.Depth, panel.StartRenderQueue));
    }
}
