using System.Runtime.InteropServices;

namespace Orrik.Host;

/// <summary>Where the clock reads the time: the machine, or a test that sets it by hand.</summary>
public interface IClockSource
{
    /// <summary>Seconds since some fixed moment; never runs back.</summary>
    double Seconds { get; }

    /// <summary>The same, but it also counts while the machine sleeps.</summary>
    double SecondsWithSleep { get; }
    DateTime UtcNow { get; }
    TimeSpan UtcOffset { get; }
}

/// <summary>One source of time and its readings: of the frame, of the game (scaled), and of this very moment.</summary>
public static partial class Clock
{
    /// <summary>The longest stretch that one frame counts, before scaling.</summary>
    public const double LongestDelta = 0.1;

    static double stopped;
    static double origin;
    static double knownSleep;

    /// <summary>The clock of this machine.</summary>
    public static IClockSource Machine { get; } = new MachineClock();

    public static IClockSource Source { get; private set; } = Machine;

    /// <summary>Number of the running frame; 0 before the first.</summary>
    public static long FrameCount { get; private set; }

    /// <summary>
    /// Real seconds at the start of this frame: one value all frame, standing still while the program sleeps.
    /// </summary>
    public static double FrameStart { get; private set; }

    /// <summary>The date and time at the start of this frame.</summary>
    public static DateTime FrameDate { get; private set; }

    /// <summary>
    /// Seconds of the game: scaled, and never more than <see cref="LongestDelta"/> a frame before scaling.
    /// </summary>
    public static double Time { get; private set; }
    public static double Delta { get; private set; }
    public static double UnscaledTime { get; private set; }
    public static double UnscaledDelta { get; private set; }

    /// <summary>How fast the game's time runs; 0 stops it.</summary>
    public static double Scale { get; set; } = 1;

    /// <summary>Real seconds at this moment, on the same line as <see cref="FrameStart"/>.</summary>
    public static double RealTime => Source.Seconds - origin - stopped;

    /// <summary>
    /// Real seconds that never stand still, whether the program or the machine sleeps. Nobody can set them.
    /// </summary>
    public static double SteadyTime => Source.SecondsWithSleep;

    public static DateTime UtcNow => Source.UtcNow;
    public static DateTime Now => DateTime.SpecifyKind(Source.UtcNow + Source.UtcOffset, DateTimeKind.Local);

    /// <summary>Starts all readings at zero on another source.</summary>
    public static void Reset(IClockSource source)
    {
        Source = source;
        origin = source.Seconds;
        stopped = 0;
        knownSleep = Sleep;
        FrameCount = 0;
        FrameDate = Now;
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
        FrameDate = Now;
        FrameCount++;
    }

    /// <summary>How long the machine slept that nobody has been told of.</summary>
    internal static double UntoldSleep => Sleep - knownSleep;

    /// <summary>Takes the time since the last frame out of the readings: the program slept.</summary>
    internal static void SkipSleep()
    {
        stopped += Math.Max(0, RealTime - FrameStart);
        knownSleep = Sleep;
    }

    static double Sleep => Source.SecondsWithSleep - Source.Seconds;

    sealed partial class MachineClock : IClockSource
    {
        const int SinceBoot = 7;

        public double Seconds =>
            System.Diagnostics.Stopwatch.GetTimestamp() / (double)System.Diagnostics.Stopwatch.Frequency;

        /// <summary>Elsewhere than on Linux the ordinary clock has to do.</summary>
        public double SecondsWithSleep =>
            OperatingSystem.IsLinux() && ReadClock(SinceBoot, out var now) == 0
                ? now.Seconds + now.Nanoseconds / 1e9
                : Seconds;

        public DateTime UtcNow => DateTime.UtcNow;
        public TimeSpan UtcOffset => TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow);

        [LibraryImport("libc", EntryPoint = "clock_gettime")]
        private static partial int ReadClock(int clock, out Moment now);

        readonly record struct Moment(nint Seconds, nint Nanoseconds);
    }
}

/// <summary>A clock that only moves when told to.</summary>
public sealed class ManualClock : IClockSource
{
    double slept;

    public double Seconds { get; private set; }
    public double SecondsWithSleep => Seconds + slept;
    public DateTime UtcNow { get; set; } = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
    public TimeSpan UtcOffset { get; set; } = TimeSpan.FromHours(8);

    public void Advance(double seconds)
    {
        Seconds += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }

    /// <summary>The machine sleeps.</summary>
    public void Sleep(double seconds)
    {
        slept += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }
}
