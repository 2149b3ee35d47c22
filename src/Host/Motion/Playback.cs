namespace Orrik.Host;

/// <summary>
/// A single run of a clip or tween, which ends exactly once. It is complete, or it ends early because it was stopped,
/// replaced by another animation, or its object was hidden or destroyed.
/// </summary>
public sealed class Playback : IPending, IDisposable
{
    readonly Animator animator;
    Action<Playback>? ended;
    long startFrame;
    bool hasReachedEnd;

    internal Playback(Animator animator) => this.animator = animator;

    public bool IsDone { get; private set; }

    /// <summary>Whether the animation reached its end. False if it was ended early.</summary>
    public bool Completed { get; private set; }

    /// <summary>Raised once at the end. Handlers that are added after the end are called immediately.</summary>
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

    /// <summary>Ends the animation early.</summary>
    public void Stop() => animator.Interrupt(this);

    // The animator owns its playbacks, so they are disposed of when its object is hidden or destroyed.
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
            Log.Error(error, $"the animation of {animator}");
            Stop();
        }
    }

    /// <summary>
    /// Marks the end of the clip as reached. If one of the last events stops the playback, it still counts as
    /// completed.
    /// </summary>
    internal void ReachEnd() => hasReachedEnd = true;

    internal void End(bool completed)
    {
        if (IsDone)
            return;
        IsDone = true;
        Completed = completed || hasReachedEnd;
        animator.Disown(this);
        if (ended == null)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(ended))
            Log.TryRun(() => handler(this), $"{animator}, a handler of the end of an animation");
    }
}
