namespace Orrik.Host;

/// <summary>
/// Moves one value between two ends, there and back. Add it to the object whose value it moves.
/// An object that is hidden meanwhile shows the end when it comes back.
/// </summary>
public abstract class Tween : Animator
{
    double remainingDelay;
    int direction = 1;

    public double Seconds { get; set; } = 0.3;

    /// <summary>Seconds before each play begins to move.</summary>
    public double Delay { get; set; }

    public Curve Curve { get; set; } = Ease.Linear;
    public bool Loops { get; set; }

    /// <summary>Told when a play came to its end by itself.</summary>
    public Action? Finished { get; set; }

    /// <summary>Seconds on the way from the start to the end.</summary>
    public double ElapsedSeconds { get; private set; }

    /// <summary>From where it stands to its end.</summary>
    public Playback PlayForwards() => StartPlaying(1);

    /// <summary>From where it stands to its start.</summary>
    public Playback PlayBackwards() => StartPlaying(-1);

    public Playback PlayFromStart()
    {
        ElapsedSeconds = 0;
        ApplyValue();
        return StartPlaying(1);
    }

    /// <summary>Shows the value of this share of the way; a curve may lead beyond 0 and 1.</summary>
    protected abstract void Apply(float fraction, bool finished);

    internal override void Advance(Playback playback, double seconds)
    {
        remainingDelay -= seconds;
        if (remainingDelay > 0)
            return;
        ElapsedSeconds -= remainingDelay * direction;
        remainingDelay = 0;
        bool isAtEnd =
            !IsEndless
            && (
                direction > 0
                    ? ElapsedSeconds >= Seconds - RunningAnimations.Tolerance
                    : ElapsedSeconds <= RunningAnimations.Tolerance
            );
        if (IsEndless)
            ElapsedSeconds -= Math.Floor(ElapsedSeconds / Seconds) * Seconds;
        if (isAtEnd)
            JumpToEnd();
        else
            ApplyValue();
        if (!isAtEnd || playback.IsDone)
            return;
        CompletePlayback();
        if (Finished is { } handler)
            Log.TryRun(handler, $"{this}, its end");
    }

    internal override void OnHidden(Playback playback)
    {
        if (playback == CurrentPlayback && Object.IsAlive && !IsEndless)
            JumpToEnd();
        Interrupt(playback);
    }

    bool IsEndless => Loops && Seconds > 0;

    Playback StartPlaying(int newDirection)
    {
        var playback = CreatePlayback();
        direction = newDirection;
        remainingDelay = Delay;
        // Without a length it is there at once; its end is told in the next frame.
        if (playback.IsDone || Seconds <= 0 && Delay <= 0)
            JumpToEnd();
        if (!playback.IsDone)
            StartPlayback(playback);
        return playback;
    }

    void JumpToEnd()
    {
        ElapsedSeconds = direction > 0 ? Math.Max(0, Seconds) : 0;
        ApplyValue(finished: true);
    }

    void ApplyValue(bool finished = false)
    {
        float fraction =
            Seconds > 0 ? (float)(ElapsedSeconds / Seconds)
            : finished && direction > 0 ? 1
            : 0;
        Apply(Curve(fraction), finished);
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
        return PlayFromStart();
    }

    /// <summary>Plays from the present value to another.</summary>
    public Playback PlayTo(T to, double seconds, double delay = 0, Curve? curve = null) =>
        Play(Value, to, seconds, delay, curve);

    protected abstract T Lerp(T from, T to, float fraction);

    protected override void Apply(float fraction, bool finished) => Value = Lerp(From, To, fraction);
}
