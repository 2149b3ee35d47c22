namespace Orrik.Host;

/// <summary>
/// One play of a clip or tween. It ends once: complete, or cut short by a stop, another play, a hidden or destroyed
/// object.
/// </summary>
public sealed class Playback : IPending, IDisposable
{
    readonly Mover mover;
    Action<Playback>? ended;
    long since;
    bool reachedEnd;

    internal Playback(Mover mover) => this.mover = mover;

    public bool Done { get; private set; }

    /// <summary>Whether it came to its end by itself.</summary>
    public bool Completed { get; private set; }

    /// <summary>Told once. Who asks after the end is told at once.</summary>
    public event Action<Playback>? Ended
    {
        add
        {
            if (Done)
                value?.Invoke(this);
            else
                ended += value;
        }
        remove => ended -= value;
    }

    /// <summary>Cuts it short.</summary>
    public void Stop() => mover.Cut(this);

    void IDisposable.Dispose() => mover.Hidden(this);

    internal void Begin()
    {
        since = Clock.FrameCount;
        Motion.Add(this);
    }

    internal void Step()
    {
        if (Done || since == Clock.FrameCount || !mover.IsOn || !mover.Alive)
            return;
        try
        {
            mover.Advance(this, mover.Unscaled ? Clock.UnscaledDelta : Clock.Delta);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{mover}, moving");
            Stop();
        }
    }

    /// <summary>From here on nothing cuts it short: what its last events do comes after its end.</summary>
    internal void ReachEnd() => reachedEnd = true;

    internal void End(bool completed)
    {
        if (Done)
            return;
        (Done, Completed) = (true, completed || reachedEnd);
        mover.Disown(this);
        if (ended == null)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(ended))
            Log.Guard(() => handler(this), $"{mover}, the end of a play");
    }
}
