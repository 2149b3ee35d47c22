using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>A drawing with its size in pixels.</summary>
public sealed record Picture(int Width, int Height, Shape Drawing)
{
    /// <summary>
    /// Width of the borders that keep their size when the sprite is stretched (left, top, right, bottom), in pixels.
    /// </summary>
    public SKRectI Border { get; init; }

    /// <summary>
    /// Returns the drawing commands in serialized form. Two pictures with the same commands look the same. This is much
    /// faster than drawing them.
    /// </summary>
    public byte[] Serialize()
    {
        using var recorder = new SKPictureRecorder();
        Drawing.Paint(recorder.BeginRecording(SKRect.Create(Width, Height)));
        using var recording = recorder.EndRecording();
        using var commands = recording.Serialize();
        return commands.ToArray();
    }

    public SKImage Render()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Drawing.Paint(surface.Canvas);
        return surface.Snapshot();
    }
}
