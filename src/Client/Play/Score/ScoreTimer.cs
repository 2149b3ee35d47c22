using Orrik.Host;

namespace Velmora;

/// <summary>
/// The clock of plays. It returns the start time of the frame, so that it stands still during a frame.
/// </summary>
public static class ScoreTimer
{
    /// <summary>Number of timer units per millisecond.</summary>
    public const long UnitsPerMs = TimeSpan.TicksPerMillisecond;

    /// <summary>Returns the time in units of 100 ns, which can be added up without rounding errors.</summary>
    public static long GetTick() => (long)Math.Round(Clock.FrameStartTime * TimeSpan.TicksPerSecond);
}
