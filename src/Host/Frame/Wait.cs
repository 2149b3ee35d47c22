namespace Orrik.Host;

/// <summary>What a routine yields to go on later. Yielding null waits for the next frame.</summary>
public sealed class Wait
{
    readonly Kind kind;
    readonly double seconds;
    readonly Func<bool>? condition;

    Wait(Kind kind, double seconds = 0, Func<bool>? condition = null) =>
        (this.kind, this.seconds, this.condition) = (kind, seconds, condition);

    enum Kind
    {
        EndOfFrame,
        Time,
        RealTime,
        Until,
        While,
    }

    /// <summary>After the drawing, before the picture is shown.</summary>
    public static Wait EndOfFrame { get; } = new(Kind.EndOfFrame);

    /// <summary>So many seconds of the game's time.</summary>
    public static Wait Seconds(double seconds) => new(Kind.Time, seconds);

    /// <summary>So many seconds on the wall, whatever the game's time does.</summary>
    public static Wait RealSeconds(double seconds) => new(Kind.RealTime, seconds);

    /// <summary>Asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, condition: condition);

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
