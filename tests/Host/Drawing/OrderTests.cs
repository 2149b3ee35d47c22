/*
 * Checks which widget ends up on top by stacking blocks in the center of the window and reading
 * the color there. It also checks the search for the widget at a point and that a failing widget
 * harms no other. The sorting tests change one key after another, so that a stronger key has to
 * overrule the weaker ones set before it.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class OrderTests : IDisposable
{
    static readonly SKColor Red = SKColors.Red;
    static readonly SKColor Green = SKColors.Lime;
    static readonly SKColor Blue = SKColors.Blue;

    readonly DrawnGame game = new();

    public void Dispose() => game.Dispose();

    static Panel CreateScreen(int depth, int sortingOrder, params ReadOnlySpan<Component> children) =>
        new Panel { Depth = depth, SortingOrder = sortingOrder }.With(children);

    [Fact]
    public void The_depth_of_a_widget_only_counts_inside_its_panel()
    {
        var screen = game.Add(
            CreateScreen(0, 0, new Block(100, 100, Red, depth: 900), new Block(100, 100, Green, depth: 3))
        );
        Assert.Equal(Red, game.ReadColor(0, 0));

        var popup = game.Add(CreateScreen(0, 0, new Block(100, 100, Blue)));
        // Both panels have depth 0, so the later one wins. The red block's depth of 900 does not
        // reach beyond its own panel.
        Assert.Equal(Blue, game.ReadColor(0, 0));

        screen.Depth = 1;
        Assert.Equal(Red, game.ReadColor(0, 0));

        // The screen still has the greater depth, so this shows that the sorting order is compared
        // first.
        popup.SortingOrder = 1;
        Assert.Equal(Blue, game.ReadColor(0, 0));
    }

    [Fact]
    public void Panels_in_a_screen_are_sorted_by_queue_then_depth_then_tree_order()
    {
        var first = CreateScreen(0, 0, new Block(100, 100, Green));
        var second = CreateScreen(0, 0, new Block(100, 100, Blue));
        game.Add(CreateScreen(50, 0, first, second, new Block(100, 100, Red, depth: 5)));
        // Inner panels are above the widgets of their screen, whatever the screen's own depth is.
        Assert.Equal(Blue, game.ReadColor(0, 0));

        first.Depth = 1;
        Assert.Equal(Green, game.ReadColor(0, 0));

        second.StartRenderQueue = 10;
        Assert.Equal(Blue, game.ReadColor(0, 0));

        first.Depth = -1;
        second.Depth = -1;
        // The queue goes back to 0 so that depth alone decides. With a negative depth, both inner
        // panels fall below the red block of their screen.
        second.StartRenderQueue = 0;
        Assert.Equal(Red, game.ReadColor(0, 0));
    }

    [Fact]
    public void The_topmost_visible_widget_is_found_first()
    {
        var lower = new Block(100, 100, Red);
        var upper = new Block(100, 100, Green, depth: 1);
        game.Add(new Panel { Clipping = Clipping.Hard, RegionSize = new(200, 60) }.With(upper, lower));
        // No color is read in this test, so nothing else would run a frame before the search.
        game.Host.Step();
        // The callback returns how far outside its edge a widget may still be hit, or null to skip
        // it. The blocks reach 50 pixels from the center, so x = 1015 is 5 too far: it misses with
        // 0 and hits with 10. The point y = 580 is 40 away, inside the blocks but outside the
        // panel's 30.
        Assert.Same(upper, Camera.FindWidget(new(960, 540), static _ => 0));
        Assert.Same(lower, Camera.FindWidget(new(960, 540), widget => widget == upper ? null : 0));
        Assert.Null(Camera.FindWidget(new(960, 580), static _ => 0)); // Cut off by the panel.
        Assert.Null(Camera.FindWidget(new(1015, 540), static _ => 0));
        Assert.Same(upper, Camera.FindWidget(new(1015, 540), static _ => 10));
    }

    [Fact]
    public void A_widget_that_fails_to_paint_does_not_affect_others()
    {
        var messages = new List<string>();
        Log.Sink = (_, message) => messages.Add(message);
        try
        {
            game.Add(CreateScreen(0, 0, new Broken(), new Block(100, 100, Green)));
            Assert.Equal(Green, game.ReadColor(0, 0));
            Assert.Equal(Green, game.ReadColor(40, 40));
            Assert.Contains("Broken", Assert.Single(messages)); // The error is logged once, not in every frame.
        }
        finally
        {
            // The sink is static and would otherwise keep collecting messages after this test.
            Log.Sink = null;
        }
    }

    sealed class Broken : Widget
    {
        protected internal override void Paint(SKCanvas canvas)
        {
            // The exception leaves an unmatched Save and an empty clip behind. Unless the host
            // restores the canvas, the green block painted next would be invisible.
            canvas.Save();
            canvas.ClipRect(SKRect.Empty);
            throw new InvalidOperationException("broken");
        }
    }
}
