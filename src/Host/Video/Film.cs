namespace Orrik.Host;

/// <summary>A video without sound, whose frames are all shown for the same time.</summary>
public abstract class Film : IDisposable
{
    public int FrameCount { get; protected init; }

    /// <summary>The time for which each frame is shown.</summary>
    public double SecondsPerFrame { get; protected init; }

    /// <summary>The length of the film.</summary>
    public double Seconds => FrameCount * SecondsPerFrame;

    /// <summary>
    /// Decodes a frame. Returns null if it is damaged. Can be called from any thread, but only by one at a time.
    /// </summary>
    public abstract Texture? DecodeFrame(int index);

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
