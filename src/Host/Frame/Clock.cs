using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Orrik.Host;

/// <summary>Provides the time to <see cref="Clock"/>: the system's clock, or one that a test sets by hand.</summary>
public interface IClockSource
{
    /// <summary>
    /// Seconds since an arbitrary fixed moment. Never decreases, and does not count while the computer sleeps.
    /// </summary>
    double Seconds { get; }

    /// <summary>
    /// Seconds since an arbitrary fixed moment. Never decreases, and also counts while the computer sleeps.
    /// </summary>
    double SecondsWithSleep { get; }

    DateTime UtcNow { get; }
    TimeSpan UtcOffset { get; }
}

/// <summary>
/// Provides the time: the current time, the time at the start of the frame, and the game time, which can be slowed down
/// or stopped.
/// </summary>
public static partial class Clock
{
    /// <summary>
    /// The maximum duration of a frame in seconds, before scaling. Longer frames slow the game down instead of letting
    /// it jump.
    /// </summary>
    public const double MaxDeltaTime = 0.1;

    /// <summary>The total time that <see cref="SkipSleep"/> has excluded.</summary>
    static double suspendedSeconds;

    /// <summary>The value of <see cref="IClockSource.Seconds"/> when this source was set.</summary>
    static double startSeconds;

    /// <summary>The value of <see cref="TotalSleep"/> when the game was last notified of a pause.</summary>
    static double reportedSleep;

    /// <summary>The clock of the operating system.</summary>
    public static IClockSource SystemSource { get; } = new SystemClock();

    public static IClockSource Source { get; private set; } = SystemSource;

    /// <summary>The number of the current frame, starting at 1. 0 before the first frame.</summary>
    public static long FrameCount { get; private set; }

    /// <summary>
    /// Real time in seconds at the start of the current frame. Does not count while the program is suspended.
    /// </summary>
    public static double FrameStartTime { get; private set; }

    /// <summary>The local date and time at the start of the current frame.</summary>
    public static DateTime FrameDateTime { get; private set; }

    /// <summary>Game time in seconds: the sum of all <see cref="DeltaTime"/>s.</summary>
    public static double Time { get; private set; }

    /// <summary>
    /// Game time in seconds since the previous frame: <see cref="UnscaledDeltaTime"/> times <see cref="Scale"/>.
    /// </summary>
    public static double DeltaTime { get; private set; }

    /// <summary>The sum of all <see cref="UnscaledDeltaTime"/>s, in seconds.</summary>
    public static double UnscaledTime { get; private set; }

    /// <summary>Seconds since the previous frame, at most <see cref="MaxDeltaTime"/>.</summary>
    public static double UnscaledDeltaTime { get; private set; }

    /// <summary>The speed of the game time: 1 is normal, 0 stops it.</summary>
    public static double Scale { get; set; } = 1;

    /// <summary>The real time in seconds at this moment. Comparable with <see cref="FrameStartTime"/>.</summary>
    public static double RealTime => Source.Seconds - startSeconds - suspendedSeconds;

    /// <summary>
    /// Seconds that also count while the program or the computer sleeps. Changing the system's date has no effect on
    /// them.
    /// </summary>
    public static double TimeWithSleep => Source.SecondsWithSleep;

    /// <summary>
    /// How far <see cref="Now"/> and <see cref="UtcNow"/> are ahead of the source, to try the game at another date.
    /// </summary>
    public static TimeSpan DateOffset { get; set; }

    public static DateTime UtcNow => Source.UtcNow + DateOffset;
    public static DateTime Now => DateTime.SpecifyKind(UtcNow + Source.UtcOffset, DateTimeKind.Local);

    /// <summary>Switches to another source and resets all values.</summary>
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

    /// <summary>Seconds for which the computer has slept since the last call of <see cref="SkipSleep"/>.</summary>
    internal static double UnreportedSleep => TotalSleep - reportedSleep;

    /// <summary>
    /// Excludes the time since the start of the last frame from all values, because the program was suspended.
    /// </summary>
    internal static void SkipSleep()
    {
        suspendedSeconds += Math.Max(0, RealTime - FrameStartTime);
        reportedSleep = TotalSleep;
    }

    /// <summary>Seconds for which the computer has slept, relative to an arbitrary start.</summary>
    static double TotalSleep => Source.SecondsWithSleep - Source.Seconds;

    sealed partial class SystemClock : IClockSource
    {
        /// <summary>The clock CLOCK_BOOTTIME of Linux.</summary>
        const int SinceBoot = 7;

        public double Seconds => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

        /// <summary>On other systems than Linux this is the same as <see cref="Seconds"/>.</summary>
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

/// <summary>A clock for tests, which only advances when it is told to.</summary>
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

    /// <summary>Simulates that the computer sleeps.</summary>
    public void Sleep(double seconds)
    {
        sleptSeconds += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }
}
