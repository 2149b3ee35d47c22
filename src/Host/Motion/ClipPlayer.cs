namespace Orrik.Host;

/// <summary>Plays the clips of its object, one at a time. A clip that it doesn't have has length zero.</summary>
public partial class ClipPlayer : Component
{
    /// <summary>Starts when the object becomes active.</summary>
    public string? DefaultClip { get; set; }

    public void Add(Clip clip) => throw new NotImplementedException();
    public bool Has(string clip) => throw new NotImplementedException();
    public double LengthOf(string clip) => throw new NotImplementedException();
    public bool IsPlaying => throw new NotImplementedException();

    /// <summary>Plays it from its beginning. The answer ends once: through, or cut short by a stop, another clip, a hidden or destroyed object.</summary>
    public Playback Play(string clip) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}

/// <summary>One play of a clip or tween.</summary>
public sealed partial class Playback : IPending
{
    public bool Done { get; private set; }

    /// <summary>Whether it came to its end by itself.</summary>
    public bool Completed { get; private set; }

    public event Action<Playback>? Ended;

    internal void End(bool completed)
    {
        if (Done) return;
        (Done, Completed) = (true, completed);
        Ended?.Invoke(this);
    }
}
