using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>A drawing with its size in pixels.</summary>
public sealed record Picture(int Width, int Height, Shape Drawing)
{
    /// <summary>How far from each side a sprite that is stretched keeps its form: left, top, right, bottom.</summary>
    public SKRectI Border { get; init; }

    /// <summary>Nothing is meant to be seen.</summary>
    public bool IsEmpty { get; init; }

    /// <summary>What it draws, step by step. Pictures whose steps are the same look the same.</summary>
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
