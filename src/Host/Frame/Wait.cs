namespace Orrik.Host;

/// <summary>
/// A condition that a <see cref="Routine"/> yields to continue later. Yielding null waits for the next frame.
/// </summary>
public sealed class Wait
{
    readonly Kind kind;
    readonly double seconds;
    readonly Func<bool>? condition;

    Wait(Kind kind, double seconds = 0, Func<bool>? condition = null)
    {
        this.kind = kind;
        this.seconds = seconds;
        this.condition = condition;
    }

    enum Kind
    {
        EndOfFrame,
        Time,
        RealTime,
        Until,
        While,
    }

    /// <summary>Continues when the frame has been drawn, before it is shown.</summary>
    public static Wait EndOfFrame { get; } = new(Kind.EndOfFrame);

    /// <summary>Waits for a number of seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new(Kind.Time, seconds);

    /// <summary>Waits for a number of seconds of real time, whatever the speed of the game time is.</summary>
    public static Wait RealSeconds(double seconds) => new(Kind.RealTime, seconds);

    /// <summary>Waits until a condition is true. The condition is checked once per frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, condition: condition);

    /// <summary>Waits while a condition is true. The condition is checked once per frame.</summary>
    public static Wait While(Func<bool> condition) => new(Kind.While, condition: condition);

    internal bool IsEndOfFrame => kind == Kind.EndOfFrame;

    internal double DueTime =>
        kind switch
        {
            Kind.Time => Clock.Time + seconds,
            Kind.RealTime => Clock.RealTime + seconds,
            _ => 0,
        };

    internal bool IsOver(double due) =>
        kind switch
        {
            Kind.Time => Clock.Time >= due,
            Kind.RealTime => Clock.RealTime >= due,
            Kind.Until => condition!(),
            Kind.While => !condition!(),
            _ => true,
        };
}
