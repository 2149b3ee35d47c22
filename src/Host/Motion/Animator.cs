namespace Orrik.Host;

/// <summary>
/// Base class of components that animate something, with one <see cref="Playback"/> at a time. If the component is
/// disabled, the animation pauses. If its object is hidden or destroyed, the animation ends early.
/// </summary>
public abstract class Animator : Component
{
    /// <summary>
    /// Whether the animation ignores <see cref="Clock.Scale"/>, so that it continues when the game's time is slowed
    /// down or stopped.
    /// </summary>
    public bool UsesUnscaledTime { get; set; }

    public bool IsPlaying => CurrentPlayback != null;

    /// <summary>The current playback, or null.</summary>
    private protected Playback? CurrentPlayback { get; private set; }

    /// <summary>Stops the current animation before its end.</summary>
    public virtual void Stop() => SetPlayback(null);

    /// <summary>Continues the animation by this many seconds.</summary>
    internal abstract void Advance(Playback playback, double seconds);

    /// <summary>Ends a playback before it is complete.</summary>
    internal virtual void Interrupt(Playback playback)
    {
        if (playback == CurrentPlayback)
            SetPlayback(null);
        else
            playback.End(completed: false);
    }

    /// <summary>Called when the object was hidden or destroyed during a playback.</summary>
    internal virtual void OnHidden(Playback playback) => Interrupt(playback);

    /// <summary>
    /// Creates a playback that ends when this object is hidden or destroyed. If the object is already inactive, the
    /// returned playback has ended.
    /// </summary>
    private protected Playback CreatePlayback()
    {
        var playback = new Playback(this);
        if (Object.ActiveInHierarchy)
            return Own(playback);
        Log.Warn($"{this} can't play an animation, because its object is inactive.");
        playback.End(completed: false);
        return playback;
    }

    /// <summary>Starts a playback, which ends the current one.</summary>
    private protected void StartPlayback(Playback playback)
    {
        playback.Begin();
        SetPlayback(playback);
    }

    /// <summary>Ends the current playback as complete.</summary>
    private protected void CompletePlayback()
    {
        var playback = CurrentPlayback;
        CurrentPlayback = null;
        playback?.End(completed: true);
    }

    // Set the new playback before ending the old one: a handler of the old one may start yet another.
    void SetPlayback(Playback? next)
    {
        var previous = CurrentPlayback;
        CurrentPlayback = next;
        previous?.End(completed: false);
    }
}
