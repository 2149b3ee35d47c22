using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What the displays of a play have in common.</summary>
static class InGameLayout
{
    /// <summary>A dark plate over the stage.</summary>
    public static Shape InGamePanel(float width, float height) => new(width, height, Theme.Rgb(0x0e0828, 0xb8), 28) { Pivot = Pivot.TopLeft };

    /// <summary>A text that stands on its left or right end.</summary>
    public static Label Number(float size, SKColor color, Pivot pivot = Pivot.Left) => new() { Size = size, Color = color, Pivot = pivot };

    public static T Standing<T>(this T widget, Pivot pivot) where T : Widget
    {
        widget.Pivot = pivot;
        return widget;
    }

    public static Bar Gauge(float width, float height, SKColor track, Gradient fill, float share = 0) => new()
    {
        Width = width, Height = height, Value = share,
        Track = new Shape(0, height, track, Shape.Round), Fill = new Shape(0, height, fill, Shape.Round),
    };
}
