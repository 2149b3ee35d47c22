namespace Orrik.Host;

/// <summary>
/// Animates a value between a start and an end, in both directions. Add it to the object whose value it changes. If the
/// object is hidden during the animation, the value jumps to its end.
/// </summary>
public abstract class Tween : Animator
{
    double remainingDelay;
    int direction = 1;

    /// <summary>The duration of the animation in seconds, without the delay.</summary>
    public double Seconds { get; set; } = 0.3;

    /// <summary>The time in seconds before each animation begins to move.</summary>
    public double Delay { get; set; }

    public Curve Curve { get; set; } = Ease.Linear;

    /// <summary>Whether the animation repeats until it is stopped.</summary>
    public bool Loops { get; set; }

    /// <summary>Called when an animation was completed, but not when it was stopped early.</summary>
    public Action? Finished { get; set; }

    /// <summary>The current position between the start (0) and the end (<see cref="Seconds"/>).</summary>
    public double ElapsedSeconds { get; private set; }

    /// <summary>Plays from the current position to the end.</summary>
    public Playback PlayForwards() => StartPlaying(1);

    /// <summary>Plays from the current position back to the start.</summary>
    public Playback PlayBackwards() => StartPlaying(-1);

    /// <summary>Plays from the start to the end.</summary>
    public Playback PlayFromStart()
    {
        ElapsedSeconds = 0;
        ApplyValue();
        return StartPlaying(1);
    }

    /// <summary>Sets the animated value.</summary>
    /// <param name="fraction">
    /// The position between start (0) and end (1). Some easing functions leave this range.
    /// </param>
    /// <param name="finished">Whether this is the last value of the animation.</param>
    protected abstract void Apply(float fraction, bool finished);

    internal override void Advance(Playback playback, double seconds)
    {
        remainingDelay -= seconds;
        if (remainingDelay > 0)
            return;
        // If the delay ended during this frame, it is negative by the time that has passed since.
        ElapsedSeconds -= remainingDelay * direction;
        remainingDelay = 0;
        bool isAtEnd =
            direction > 0
                ? ElapsedSeconds >= Seconds - RunningAnimations.Tolerance
                : ElapsedSeconds <= RunningAnimations.Tolerance;
        bool finished = isAtEnd && !IsEndless;
        if (IsEndless)
            ElapsedSeconds -= Math.Floor(ElapsedSeconds / Seconds) * Seconds;
        if (finished)
            JumpToEnd();
        else
            ApplyValue();
        if (!finished || playback.IsDone)
            return;
        CompletePlayback();
        if (Finished is { } handler)
            Log.TryRun(handler, $"{this}, the handler of its end");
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
        // An animation without a duration reaches its end immediately, but is only completed in the next frame.
        if (playback.IsDone || (Seconds <= 0 && Delay <= 0))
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
        float fraction = 0;
        if (Seconds > 0)
            fraction = (float)(ElapsedSeconds / Seconds);
        else if (finished && direction > 0)
            fraction = 1;
        Apply(Curve(fraction), finished);
    }
}

/// <summary>Animates a value of a certain type.</summary>
public abstract class Tween<T> : Tween
    where T : struct
{
    public T From { get; set; }
    public T To { get; set; }

    /// <summary>The animated value.</summary>
    public abstract T Value { get; set; }

    /// <summary>Animates from one value to another.</summary>
    public Playback Play(T from, T to, double seconds, double delay = 0, Curve? curve = null)
    {
        From = from;
        To = to;
        Seconds = seconds;
        Delay = delay;
        Curve = curve ?? Ease.Linear;
        return PlayFromStart();
    }

    /// <summary>Animates from the current value to another.</summary>
    public Playback PlayTo(T to, double seconds, double delay = 0, Curve? curve = null) =>
        Play(Value, to, seconds, delay, curve);

    protected abstract T Lerp(T from, T to, float fraction);

    protected override void Apply(float fraction, bool finished) => Value = Lerp(From, To, fraction);
}
