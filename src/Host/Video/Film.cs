namespace Orrik.Host;

/// <summary>A row of pictures that stand equally long.</summary>
public abstract class Film : IDisposable
{
    public int Count { get; protected init; }
    public double SecondsPerPicture { get; protected init; }
    public double Seconds => Count * SecondsPerPicture;

    /// <summary>Unpacks one picture; null when it is broken. Any thread may call it, but only one at a time.</summary>
    public abstract Picture? Picture(int index);

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
