namespace Orrik.Host;

/// <summary>Where the clock reads the time: the machine, or a test that sets it by hand.</summary>
public interface IClockSource
{
    /// <summary>Seconds since some fixed moment; never runs back.</summary>
    double Seconds { get; }
    DateTime UtcNow { get; }
    TimeSpan UtcOffset { get; }
}

/// <summary>One source of time and its readings: of the frame, of the game (scaled), and of this very moment.</summary>
public static class Clock
{
    /// <summary>The longest stretch that one frame counts, before scaling.</summary>
    public const double LongestDelta = 0.1;

    static double stopped;
    static double origin;

    /// <summary>The clock of this machine.</summary>
    public static IClockSource Machine { get; } = new MachineClock();

    public static IClockSource Source { get; private set; } = Machine;

    /// <summary>Number of the running frame; 0 before the first.</summary>
    public static long FrameCount { get; private set; }

    /// <summary>Real seconds at the start of this frame: one value all frame, standing still while the program sleeps.</summary>
    public static double FrameStart { get; private set; }

    /// <summary>Seconds of the game: scaled, and never more than <see cref="LongestDelta"/> a frame before scaling.</summary>
    public static double Time { get; private set; }
    public static double Delta { get; private set; }
    public static double UnscaledTime { get; private set; }
    public static double UnscaledDelta { get; private set; }

    /// <summary>How fast the game's time runs; 0 stops it.</summary>
    public static double Scale { get; set; } = 1;

    /// <summary>Real seconds at this moment, on the same line as <see cref="FrameStart"/>.</summary>
    public static double RealTime => Source.Seconds - origin - stopped;

    public static DateTime UtcNow => Source.UtcNow;
    public static DateTime Now => DateTime.SpecifyKind(Source.UtcNow + Source.UtcOffset, DateTimeKind.Local);

    /// <summary>Starts all readings at zero on another source.</summary>
    public static void Reset(IClockSource source)
    {
        Source = source;
        origin = source.Seconds;
        stopped = 0;
        FrameCount = 0;
        FrameStart = Time = Delta = UnscaledTime = UnscaledDelta = 0;
        Scale = 1;
    }

    internal static void NextFrame()
    {
        double now = Math.Max(FrameStart, RealTime);
        UnscaledDelta = Math.Min(now - FrameStart, LongestDelta);
        Delta = UnscaledDelta * Scale;
        UnscaledTime += UnscaledDelta;
        Time += Delta;
        FrameStart = now;
        FrameCount++;
    }

    /// <summary>Takes the time since the last frame out of the readings: the program slept.</summary>
    internal static void SkipSleep() => stopped += Math.Max(0, RealTime - FrameStart);

    sealed class MachineClock : IClockSource
    {
        public double Seconds => System.Diagnostics.Stopwatch.GetTimestamp() / (double)System.Diagnostics.Stopwatch.Frequency;
        public DateTime UtcNow => DateTime.UtcNow;
        public TimeSpan UtcOffset => TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow);
    }
}

/// <summary>A clock that only moves when told to.</summary>
public sealed class ManualClock : IClockSource
{
    public double Seconds { get; private set; }
    public DateTime UtcNow { get; set; } = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
    public TimeSpan UtcOffset { get; set; } = TimeSpan.FromHours(8);

    public void Advance(double seconds)
    {
        Seconds += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }
}
