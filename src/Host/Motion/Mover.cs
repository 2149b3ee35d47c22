namespace Orrik.Host;

/// <summary>
/// Moves something in time, one play after another. Switched off by itself it pauses; its object's going cuts the play
/// short.
/// </summary>
public abstract class Mover : Component
{
    /// <summary>Takes the time of the wall, whatever the game's time does.</summary>
    public bool Unscaled { get; set; }

    public bool IsPlaying => Playing != null;

    /// <summary>The play that runs now.</summary>
    private protected Playback? Playing { get; private set; }

    /// <summary>Cuts short what plays.</summary>
    public virtual void Stop() => Switch(null);

    internal abstract void Advance(Playback play, double seconds);

    internal virtual void Cut(Playback play)
    {
        if (play == Playing)
            Switch(null);
        else
            play.End(completed: false);
    }

    internal virtual void Hidden(Playback play) => Cut(play);

    /// <summary>A new play that ends with this object; on an inactive one it has ended already.</summary>
    private protected Playback NewPlay()
    {
        var play = new Playback(this);
        if (Object.ActiveInTree)
            return Own(play);
        Log.Warn($"{this} is inactive and plays nothing.");
        play.End(completed: false);
        return play;
    }

    private protected void Begin(Playback play)
    {
        play.Begin();
        Switch(play);
    }

    private protected void Complete()
    {
        var play = Playing;
        Playing = null;
        play?.End(completed: true);
    }

    // The new one is in place before the old one tells its end: a handler may play yet another.
    void Switch(Playback? next)
    {
        var old = Playing;
        Playing = next;
        old?.End(completed: false);
    }
}
