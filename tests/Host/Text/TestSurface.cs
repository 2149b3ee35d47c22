using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>A canvas on which tests paint widgets, and which finds the painted area.</summary>
sealed class TestSurface(int width = 800, int height = 400) : IDisposable
{
    readonly SKSurface surface = SKSurface.Create(
        new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul)
    );

    public SKCanvas Canvas => surface.Canvas;

    /// <summary>Paints a widget with its pivot at this point.</summary>
    public TestSurface Paint(Widget widget, float x, float y)
    {
        widget.PaintColor = widget.Color;
        Canvas.Save();
        Canvas.Translate(x, y);
        widget.Paint(Canvas);
        Canvas.Restore();
        return this;
    }

    public SKBitmap GetPixels()
    {
        using var image = surface.Snapshot();
        return SKBitmap.FromImage(image);
    }

    /// <summary>
    /// Returns the bounds of everything that was painted. Faint pixels of antialiased edges are ignored.
    /// </summary>
    public SKRectI GetPaintedBounds()
    {
        using var pixels = GetPixels();
        var bytes = pixels.GetPixelSpan();
        var bounds = new SKRectI(width, height, 0, 0);
        for (int i = 0; i < width * height; i++)
            if (bytes[4 * i + 3] > 24)
                bounds = new(
                    Math.Min(bounds.Left, i % width),
                    Math.Min(bounds.Top, i / width),
                    Math.Max(bounds.Right, i % width + 1),
                    Math.Max(bounds.Bottom, i / width + 1)
                );
        return bounds;
    }

    public void Dispose() => surface.Dispose();
}
