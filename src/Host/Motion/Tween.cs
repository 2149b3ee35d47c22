namespace Orrik.Host;

/// <summary>
/// Moves one value between two ends, there and back. Add it to the object whose value it moves.
/// An object that is hidden meanwhile shows the end when it comes back.
/// </summary>
public abstract class Tween : Mover
{
    double wait;
    int way = 1;

    public double Seconds { get; set; } = 0.3;

    /// <summary>Seconds before each play begins to move.</summary>
    public double Delay { get; set; }

    public Curve Curve { get; set; } = Ease.Linear;
    public bool Loops { get; set; }

    /// <summary>Told when a play came to its end by itself.</summary>
    public Action? Finished { get; set; }

    /// <summary>Seconds on the way from the start to the end.</summary>
    public double At { get; private set; }

    /// <summary>From where it stands to its end.</summary>
    public Playback Forwards() => Run(1);

    /// <summary>From where it stands to its start.</summary>
    public Playback Back() => Run(-1);

    public Playback FromBeginning()
    {
        At = 0;
        Show();
        return Run(1);
    }

    /// <summary>Shows the value of this share of the way; a curve may lead beyond 0 and 1.</summary>
    protected abstract void Apply(float share, bool finished);

    internal override void Advance(Playback play, double seconds)
    {
        wait -= seconds;
        if (wait > 0)
            return;
        At -= wait * way;
        wait = 0;
        bool finished = !Endless && (way > 0 ? At >= Seconds - Motion.Hair : At <= Motion.Hair);
        if (Endless)
            At -= Math.Floor(At / Seconds) * Seconds;
        if (finished)
            Land();
        else
            Show();
        if (!finished || play.Done)
            return;
        Complete();
        if (Finished is { } told)
            Log.Guard(told, $"{this}, its end");
    }

    internal override void Hidden(Playback play)
    {
        if (play == Playing && Object.Alive && !Endless)
            Land();
        Cut(play);
    }

    bool Endless => Loops && Seconds > 0;

    Playback Run(int direction)
    {
        var play = NewPlay();
        way = direction;
        wait = Delay;
        // Without a length it is there at once; its end is told in the next frame.
        if (play.Done || Seconds <= 0 && Delay <= 0)
            Land();
        if (!play.Done)
            Begin(play);
        return play;
    }

    void Land()
    {
        At = way > 0 ? Math.Max(0, Seconds) : 0;
        Show(finished: true);
    }

    void Show(bool finished = false)
    {
        float share =
            Seconds > 0 ? (float)(At / Seconds)
            : finished && way > 0 ? 1
            : 0;
        Apply(Curve(share), finished);
    }
}

/// <summary>A tween between two values of one kind.</summary>
public abstract class Tween<T> : Tween
    where T : struct
{
    public T From { get; set; }
    public T To { get; set; }

    /// <summary>What it moves.</summary>
    public abstract T Value { get; set; }

    /// <summary>Takes the present value as start or end.</summary>
    public void StartHere() => From = Value;

    public void EndHere() => To = Value;

    /// <summary>Plays from one value to another.</summary>
    public Playback Play(T from, T to, double seconds, double delay = 0, Curve? curve = null)
    {
        (From, To, Seconds, Delay, Curve) = (from, to, seconds, delay, curve ?? Ease.Linear);
        return FromBeginning();
    }

    /// <summary>Plays from the present value to another.</summary>
    public Playback PlayTo(T to, double seconds, double delay = 0, Curve? curve = null) =>
        Play(Value, to, seconds, delay, curve);

    protected abstract T Mix(T from, T to, float share);

    protected override void Apply(float share, bool finished) => Value = Mix(From, To, share);
}
