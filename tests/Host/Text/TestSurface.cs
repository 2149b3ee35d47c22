using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>A dark picture to paint labels on, and to ask where their ink went.</summary>
sealed class TestSurface(int width = 800, int height = 400) : IDisposable
{
    readonly SKSurface surface = SKSurface.Create(
        new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul)
    );

    public SKCanvas Canvas => surface.Canvas;

    /// <summary>Paints a widget whose pivot stands here.</summary>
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

    /// <summary>The smallest area around all that was painted; thin traces of smoothed edges don't count.</summary>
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
