using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Positions of widgets that are not placed by a container, also after they have changed their size.</summary>
public sealed class WidgetPlacementTests : IDisposable
{
    GameHost host = GameHost.CreateForTests();

    public WidgetPlacementTests()
    {
        Platform.Preferences = new MemoryPreferences();
        GameSettingManager.Restart();
    }

    public void Dispose()
    {
        host.Dispose();
        GameSettingManager.Restart();
    }

    /// <summary>Returns the left, top, right and bottom edge, seen from the center of the window, y upwards.</summary>
    static (float, float, float, float) GetEdges(Widget widget)
    {
        var position = widget.Object.WorldPosition;
        var bounds = widget.PaintBounds;
        return (
            position.X + bounds.Left,
            position.Y - bounds.Top,
            position.X + bounds.Right,
            position.Y - bounds.Bottom
        );
    }

    [Theory]
    [InlineData(Pivot.Center)]
    [InlineData(Pivot.TopLeft)]
    [InlineData(Pivot.BottomRight)]
    public void The_upper_left_corner_stays_when_the_widget_grows(Pivot pivot)
    {
        var widget = new Widget { Pivot = pivot }.AtTopLeft(100, 40);
        host.UiRoot.With(widget);
        widget.SetSize(300, 60);
        Assert.Equal((-860, 500, -560, 440), GetEdges(widget));
        Assert.Equal(pivot, widget.Pivot);
    }

    [Theory]
    [InlineData(1920, 960)]
    [InlineData(2520, 1260)]
    public void Anchored_widgets_follow_the_edges_of_the_window(int width, float side)
    {
        host.Dispose();
        host = GameHost.CreateForTests(width: width, height: 1080);
        Widget corner = new Widget().Anchored(top: 28, right: 48);
        Widget bar = new Widget { Height = 12 }.Anchored(left: 10, right: 20, bottom: 0);
        host.UiRoot.With(corner, new Widget().At(300, -200).With(bar));
        corner.SetSize(80, 60);
        host.Step();
        Assert.Equal((side - 128, 512, side - 48, 452), GetEdges(corner));
        Assert.Equal((10 - side, -528, side - 20, -540), GetEdges(bar));
    }

    [Fact]
    public void In_a_tall_window_the_top_bar_is_at_the_edge_and_cards_stay_centered()
    {
        host.Dispose();
        host = GameHost.CreateForTests(width: 960, height: 720);
        Widget bar = new Widget { Height = 80 }.Anchored(0, top: 28, right: 0);
        Widget card = new Widget { Width = 100, Height = 600 }.Anchored(left: 48, screenTop: 200);
        host.UiRoot.With(bar, card);
        host.Step();
        Assert.Equal((-960, 692, 960, 612), GetEdges(bar));
        Assert.Equal((-912, 340, -812, -260), GetEdges(card));
    }

    /// <summary>Only controls respect the margins that the player has set. Backgrounds still fill the window.</summary>
    [Theory]
    [InlineData(1920, 960)]
    [InlineData(2520, 1260 - 2 * 33)] // The setting is two steps of 33 units.
    public void Controls_stay_out_of_the_margins_at_the_sides(int width, float side)
    {
        host.Dispose();
        host = GameHost.CreateForTests(width: width, height: 1080);
        Widget corner = new Widget().Anchored(top: 28, right: 48);
        Widget background = new Widget().Anchored(0, 0, 0, 0);
        host.UiRoot.With(corner, background);
        host.Step();
        GameSettingManager.Instance.ImportSetting(new() { UIPositionValue = 2 });
        iPhoneXAnchorInsetUpdater.UpdateAnchor(corner.Object);
        host.Step();
        Assert.Equal((side - 48, width), (GetEdges(corner).Item3, background.Width));
    }

    /// <summary>The positions are not exactly representable as floating-point numbers.</summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(300.3f)]
    [InlineData(912.3f)]
    public void An_anchored_row_still_adapts_to_the_size_of_its_children(float offset)
    {
        var label = new Widget { Width = 33.3f, Height = 10.1f };
        var row = Row(7.7f, new Widget { Width = 61.9f, Height = 11.3f }, label).Anchored(right: 48, top: 28);
        host.UiRoot.With(new Widget().At(offset, -offset).With(row));
        for (int i = 0; i < 5; i++)
            host.Step();
        label.Width = 200;
        label.Height = 40;
        host.Step();
        Assert.Equal((61.9f + 7.7f + 200, 40), (row.Width, row.Height));
        Assert.Equal(Screen.Width / 2 - 48, GetEdges(row).Item3, 0.01f);
    }

    [Fact]
    public void A_widget_that_is_anchored_in_a_card_follows_its_edges()
    {
        var card = new Widget { Width = 400, Height = 200 }.At(100, 0);
        var price = new Widget { Width = 50, Height = 20 }.AnchoredInParent(right: 10, bottom: 5);
        host.UiRoot.With(card.With(price));
        host.Step();
        Assert.Equal((240, -75, 290, -95), GetEdges(price));
        price.Width = 90;
        card.Height = 300;
        host.Step();
        Assert.Equal((200, -125, 290, -145), GetEdges(price));
    }

    /// <summary>The background keeps its aspect ratio, and its edges stay outside of the window.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1440, 1080)]
    [InlineData(2520, 1080)]
    public void A_background_covers_the_window_and_moves_more_slowly_than_the_map(int width, int height)
    {
        host.Dispose();
        host = GameHost.CreateForTests(width: width, height: height);
        var map = new Widget().At(500, 0);
        var sky = new Widget { Width = 400, Height = 200 }.CoveringWindow(map, parallaxFactor: 0.25f, maxOffset: 50);
        host.UiRoot.With(sky, map);
        host.Step();
        Assert.Equal((0, 2), (sky.Object.X, sky.Width / sky.Height));
        foreach (var (offset, expected) in ((float, float)[])[(100, 25), (-100, -25), (4000, 50)])
        {
            map.At(500 + offset, 0);
            host.Step();
            Assert.Equal(expected, sky.Object.X);
            var (left, top, right, bottom) = GetEdges(sky);
            Assert.True(
                left <= -Screen.VisibleWidth / 2
                    && right >= Screen.VisibleWidth / 2
                    && top >= Screen.VisibleHeight / 2
                    && bottom <= -Screen.VisibleHeight / 2
            );
        }
    }

    /// <summary>A drag cancels the press, and a switch at the end of the row has clicks of its own.</summary>
    [Fact]
    public void A_row_is_darkened_while_pressed_and_clicked_on_release()
    {
        int clicks = 0;
        var toggle = Switch();
        var row = OptionRow(600, "bell", Theme.Pink, "Notices", toggle).OnClick(() => clicks++);
        host.UiRoot.With(row);
        host.Step();

        int finger = Press(960);
        Assert.Equal(Theme.Lists.PressedTint, row.BackgroundWidget!.Color);
        Touches.Release(finger);
        host.Step();
        Assert.Equal((SkiaSharp.SKColors.White, 1), (row.BackgroundWidget.Color, clicks));

        finger = Press(960);
        Touches.Move(finger, new(960, 640));
        host.Step();
        Assert.Equal(SkiaSharp.SKColors.White, row.BackgroundWidget.Color);
        Touches.Release(finger);
        host.Step();

        finger = Press(1200);
        Touches.Release(finger);
        host.Step();
        Assert.Equal((1, true), (clicks, toggle.CheckValue));

        int Press(float x)
        {
            int touch = Touches.Press(new(x, 540));
            host.Step();
            return touch;
        }
    }
}
