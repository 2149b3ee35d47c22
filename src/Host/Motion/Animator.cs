namespace Orrik.Host;

/// <summary>
/// Moves something in time, one play after another. Switched off by itself it pauses; its object's going cuts the play
/// short.
/// </summary>
public abstract class Animator : Component
{
    /// <summary>Takes the time of the wall, whatever the game's time does.</summary>
    public bool UsesUnscaledTime { get; set; }

    public bool IsPlaying => CurrentPlayback != null;

    /// <summary>The play that runs now.</summary>
    private protected Playback? CurrentPlayback { get; private set; }

    /// <summary>Cuts short what plays.</summary>
    public virtual void Stop() => SetPlayback(null);

    internal abstract void Advance(Playback playback, double seconds);

    internal virtual void Interrupt(Playback playback)
    {
        if (playback == CurrentPlayback)
            SetPlayback(null);
        else
            playback.End(completed: false);
    }

    internal virtual void OnHidden(Playback playback) => Interrupt(playback);

    /// <summary>A new play that ends with this object; on an inactive one it has ended already.</summary>
    private protected Playback CreatePlayback()
    {
        var playback = new Playback(this);
        if (Object.ActiveInHierarchy)
            return Own(playback);
        Log.Warn($"{this} is inactive and plays nothing.");
        playback.End(completed: false);
        return playback;
    }

    private protected void StartPlayback(Playback playback)
    {
        playback.Begin();
        SetPlayback(playback);
    }

    private protected void CompletePlayback()
    {
        var playback = CurrentPlayback;
        CurrentPlayback = null;
        playback?.End(completed: true);
    }

    // The new one is in place before the old one tells its end: a handler may play yet another.
    void SetPlayback(Playback? next)
    {
        var previous = CurrentPlayback;
        CurrentPlayback = next;
        previous?.End(completed: false);
    }
}
