namespace Orrik.Host;

/// <summary>A row of pictures that stand equally long.</summary>
public abstract class Film : IDisposable
{
    public int FrameCount { get; protected init; }
    public double SecondsPerFrame { get; protected init; }
    public double Seconds => FrameCount * SecondsPerFrame;

    /// <summary>Unpacks one picture; null when it is broken. Any thread may call it, but only one at a time.</summary>
    public abstract Texture? DecodeFrame(int index);

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
