using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class OrderTests : IDisposable
{
    static readonly SKColor Red = SKColors.Red;
    static readonly SKColor Green = SKColors.Lime;
    static readonly SKColor Blue = SKColors.Blue;

    readonly Drawn drawn = new();

    public void Dispose() => drawn.Dispose();

    static Panel Screen(int depth, int sortingOrder, params ReadOnlySpan<Component> children) =>
        new Panel { Depth = depth, SortingOrder = sortingOrder }.With(children);

    [Fact]
    public void NumbersPlaceWidgetsInTheirPanelAndNoFurther()
    {
        var screen = drawn.Add(
            Screen(0, 0, new Block(100, 100, Red, depth: 900), new Block(100, 100, Green, depth: 3))
        );
        Assert.Equal(Red, drawn.At(0, 0));

        var popup = drawn.Add(Screen(0, 0, new Block(100, 100, Blue)));
        Assert.Equal(Blue, drawn.At(0, 0));

        screen.Depth = 1;
        Assert.Equal(Red, drawn.At(0, 0));

        popup.SortingOrder = 1;
        Assert.Equal(Blue, drawn.At(0, 0));
    }

    [Fact]
    public void PanelsInAScreenGoByQueueDepthAndTree()
    {
        var first = Screen(0, 0, new Block(100, 100, Green));
        var second = Screen(0, 0, new Block(100, 100, Blue));
        drawn.Add(Screen(50, 0, first, second, new Block(100, 100, Red, depth: 5)));
        Assert.Equal(Blue, drawn.At(0, 0)); // inner panels lie over the widgets of their screen, whatever its own depth

        first.Depth = 1;
        Assert.Equal(Green, drawn.At(0, 0));

        second.StartQueue = 10;
        Assert.Equal(Blue, drawn.At(0, 0));

        (first.Depth, second.Depth, second.StartQueue) = (-1, -1, 0);
        Assert.Equal(Red, drawn.At(0, 0));
    }

    [Fact]
    public void WhatIsTouchedFirstIsWhatIsSeen()
    {
        var low = new Block(100, 100, Red);
        var high = new Block(100, 100, Green, depth: 1);
        drawn.Add(new Panel { Clipping = Clipping.Hard, RegionSize = new(200, 60) }.With(high, low));
        drawn.Host.Step();
        Assert.Same(high, Camera.Hit(new(960, 540), static _ => 0));
        Assert.Same(low, Camera.Hit(new(960, 540), widget => widget == high ? null : 0));
        Assert.Null(Camera.Hit(new(960, 580), static _ => 0)); // cut away
        Assert.Null(Camera.Hit(new(1015, 540), static _ => 0));
        Assert.Same(high, Camera.Hit(new(1015, 540), static _ => 10));
    }

    [Fact]
    public void ABrokenWidgetSpoilsNoOther()
    {
        var lines = new List<string>();
        Log.Sink = (_, line) => lines.Add(line);
        try
        {
            drawn.Add(Screen(0, 0, new Broken(), new Block(100, 100, Green)));
            Assert.Equal(Green, drawn.At(0, 0));
            Assert.Equal(Green, drawn.At(40, 40));
            Assert.Contains("Broken", Assert.Single(lines)); // once, not in every frame
        }
        finally
        {
            Log.Sink = null;
        }
    }

    sealed class Broken : Widget
    {
        protected internal override void Paint(SKCanvas canvas)
        {
            canvas.Save();
            canvas.ClipRect(SKRect.Empty);
            throw new InvalidOperationException("broken");
        }
    }
}
