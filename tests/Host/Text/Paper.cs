using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>A dark picture to paint labels on, and to ask where their ink went.</summary>
sealed class Paper(int width = 800, int height = 400) : IDisposable
{
    readonly SKSurface surface = SKSurface.Create(
        new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul)
    );

    public SKCanvas Canvas => surface.Canvas;

    /// <summary>Paints a widget whose pivot stands here.</summary>
    public Paper Paint(Widget widget, float x, float y)
    {
        widget.Shade = widget.Color;
        Canvas.Save();
        Canvas.Translate(x, y);
        widget.Paint(Canvas);
        Canvas.Restore();
        return this;
    }

    public SKBitmap Pixels()
    {
        using var image = surface.Snapshot();
        return SKBitmap.FromImage(image);
    }

    /// <summary>The smallest area around all that was painted; thin traces of smoothed edges don't count.</summary>
    public SKRectI Ink()
    {
        using var pixels = Pixels();
        var bytes = pixels.GetPixelSpan();
        var ink = new SKRectI(width, height, 0, 0);
        for (int i = 0; i < width * height; i++)
            if (bytes[4 * i + 3] > 24)
                ink = new(
                    Math.Min(ink.Left, i % width),
                    Math.Min(ink.Top, i / width),
                    Math.Max(ink.Right, i % width + 1),
                    Math.Max(ink.Bottom, i / width + 1)
                );
        return ink;
    }

    public void Dispose() => surface.Dispose();
}
