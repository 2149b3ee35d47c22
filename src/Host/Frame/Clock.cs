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
    public const double MaxDeltaTime = 0.1;

    static double suspendedSeconds;
    static double startSeconds;
    static double reportedSleep;

    /// <summary>The clock of this machine.</summary>
    public static IClockSource SystemSource { get; } = new SystemClock();

    public static IClockSource Source { get; private set; } = SystemSource;

    /// <summary>Number of the running frame; 0 before the first.</summary>
    public static long FrameCount { get; private set; }

    /// <summary>
    /// Real seconds at the start of this frame: one value all frame, standing still while the program sleeps.
    /// </summary>
    public static double FrameStartTime { get; private set; }

    /// <summary>The date and time at the start of this frame.</summary>
    public static DateTime FrameDateTime { get; private set; }

    /// <summary>
    /// Seconds of the game: scaled, and never more than <see cref="MaxDeltaTime"/> a frame before scaling.
    /// </summary>
    public static double Time { get; private set; }
    public static double DeltaTime { get; private set; }
    public static double UnscaledTime { get; private set; }
    public static double UnscaledDeltaTime { get; private set; }

    /// <summary>How fast the game's time runs; 0 stops it.</summary>
    public static double Scale { get; set; } = 1;

    /// <summary>Real seconds at this moment, on the same line as <see cref="FrameStartTime"/>.</summary>
    public static double RealTime => Source.Seconds - startSeconds - suspendedSeconds;

    /// <summary>
    /// Real seconds that never stand still, whether the program or the machine sleeps. Nobody can set them.
    /// </summary>
    public static double TimeWithSleep => Source.SecondsWithSleep;

    public static DateTime UtcNow => Source.UtcNow;
    public static DateTime Now => DateTime.SpecifyKind(Source.UtcNow + Source.UtcOffset, DateTimeKind.Local);

    /// <summary>Starts all readings at zero on another source.</summary>
    public static void Reset(IClockSource source)
    {
        Source = source;
        startSeconds = source.Seconds;
        suspendedSeconds = 0;
        reportedSleep = TotalSleep;
        FrameCount = 0;
        FrameDateTime = Now;
        FrameStartTime = Time = DeltaTime = UnscaledTime = UnscaledDeltaTime = 0;
        Scale = 1;
    }

    internal static void NextFrame()
    {
        double now = Math.Max(FrameStartTime, RealTime);
        UnscaledDeltaTime = Math.Min(now - FrameStartTime, MaxDeltaTime);
        DeltaTime = UnscaledDeltaTime * Scale;
        UnscaledTime += UnscaledDeltaTime;
        Time += DeltaTime;
        FrameStartTime = now;
        FrameDateTime = Now;
        FrameCount++;
    }

    /// <summary>How long the machine slept that nobody has been told of.</summary>
    internal static double UnreportedSleep => TotalSleep - reportedSleep;

    /// <summary>Takes the time since the last frame out of the readings: the program slept.</summary>
    internal static void SkipSleep()
    {
        suspendedSeconds += Math.Max(0, RealTime - FrameStartTime);
        reportedSleep = TotalSleep;
    }

    static double TotalSleep => Source.SecondsWithSleep - Source.Seconds;

    sealed partial class SystemClock : IClockSource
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
    double sleptSeconds;

    public double Seconds { get; private set; }
    public double SecondsWithSleep => Seconds + sleptSeconds;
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
        sleptSeconds += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }
}
