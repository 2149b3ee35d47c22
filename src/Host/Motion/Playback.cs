namespace Orrik.Host;

/// <summary>
/// One play of a clip or tween. It ends once: complete, or cut short by a stop, another play, a hidden or destroyed
/// object.
/// </summary>
public sealed class Playback : IPending, IDisposable
{
    readonly Animator animator;
    Action<Playback>? ended;
    long startFrame;
    bool hasReachedEnd;

    internal Playback(Animator animator) => this.animator = animator;

    public bool IsDone { get; private set; }

    /// <summary>Whether it came to its end by itself.</summary>
    public bool Completed { get; private set; }

    /// <summary>Told once. Who asks after the end is told at once.</summary>
    public event Action<Playback>? Ended
    {
        add
        {
            if (IsDone)
                value?.Invoke(this);
            else
                ended += value;
        }
        remove => ended -= value;
    }

    /// <summary>Cuts it short.</summary>
    public void Stop() => animator.Interrupt(this);

    void IDisposable.Dispose() => animator.OnHidden(this);

    internal void Begin()
    {
        startFrame = Clock.FrameCount;
        RunningAnimations.Add(this);
    }

    internal void Step()
    {
        if (IsDone || startFrame == Clock.FrameCount || !animator.IsOn || !animator.IsAlive)
            return;
        try
        {
            animator.Advance(this, animator.UsesUnscaledTime ? Clock.UnscaledDeltaTime : Clock.DeltaTime);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{animator}, moving");
            Stop();
        }
    }

    /// <summary>From here on nothing cuts it short: what its last events do comes after its end.</summary>
    internal void ReachEnd() => hasReachedEnd = true;

    internal void End(bool completed)
    {
        if (IsDone)
            return;
        (IsDone, Completed) = (true, completed || hasReachedEnd);
        animator.Disown(this);
        if (ended == null)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(ended))
            Log.TryRun(() => handler(this), $"{animator}, the end of a play");
    }
}
