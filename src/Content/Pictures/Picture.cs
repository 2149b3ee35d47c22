using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>A drawing with its size in pixels.</summary>
public sealed record Picture(int Width, int Height, Shape Drawing)
{
    /// <summary>How far from each side a sprite that is stretched keeps its form: left, top, right, bottom.</summary>
    public SKRectI Border { get; init; }

    /// <summary>Nothing is meant to be seen.</summary>
    public bool IsEmpty { get; init; }

    public SKImage Render()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Drawing.Paint(surface.Canvas);
        return surface.Snapshot();
    }
}
