using Orrik.Host;

namespace Velmora;

/// <summary>The time by which plays run: that of the frame, so that all of a frame happens at one moment.</summary>
public static class ScoreTimer
{
    /// <summary>Units of a millisecond.</summary>
    public const long UnitsPerMs = TimeSpan.TicksPerMillisecond;

    /// <summary>In units of 100 ns, which add up without error.</summary>
    public static long GetTick() => (long)Math.Round(Clock.FrameStartTime * TimeSpan.TicksPerSecond);
}
