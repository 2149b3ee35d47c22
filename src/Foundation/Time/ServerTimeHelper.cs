using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// The clock of the server. Replies of the server set it, and in between it follows a monotonic clock of this device,
/// so changes of the device's date have no effect.
/// </summary>
public sealed class ServerTimeHelper : Component
{
    /// <summary>Offset of the server's local time from UTC.</summary>
    static readonly TimeSpan utcOffset = TimeSpan.FromHours(8);

    /// <summary>
    /// End of the accepted range, in seconds since 1970. It lies before the last date of <see cref="DateTime"/>, so
    /// that callers can add durations to the current time.
    /// </summary>
    static readonly double maxUnixTime = (
        new DateTime(9990, 1, 1, 0, 0, 0, DateTimeKind.Utc) - DateTime.UnixEpoch
    ).TotalSeconds;

    /// <summary>The time (UTC) to which the clock was last set.</summary>
    DateTime currentServerTime;

    /// <summary>Value of <see cref="Clock.TimeWithSleep"/> when the clock was last set.</summary>
    double lastSync;

    public static ServerTimeHelper? Instance
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    /// <summary>Returns the server's current local time. Before the clock exists, the device's clock is used.</summary>
    public static DateTime GetTime() => Instance?.GetServerTime() ?? Clock.UtcNow + utcOffset;

    /// <summary>Returns the current time in seconds since 1970 (UTC).</summary>
    public static long GetUnixTime() => (long)(GetTime() - utcOffset - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>Returns the server's current local time.</summary>
    public DateTime GetServerTime() =>
        currentServerTime + TimeSpan.FromSeconds(Clock.TimeWithSleep - lastSync) + utcOffset;

    /// <summary>Sets the clock. Values outside of the accepted range are ignored.</summary>
    /// <param name="currentUnixTimeStamp">Current time in seconds since 1970 (UTC), from a reply of the server.</param>
    public void SyncServerTime(double currentUnixTimeStamp)
    {
        bool isValid = currentUnixTimeStamp >= 0 && currentUnixTimeStamp < maxUnixTime; // False for NaN.
        if (isValid)
            SetTime(DateTime.UnixEpoch.AddSeconds(currentUnixTimeStamp));
    }

    protected override void Created()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.SurvivesRestart = true;
        SetTime(Clock.UtcNow);
    }

    void SetTime(DateTime utc)
    {
        currentServerTime = utc;
        lastSync = Clock.TimeWithSleep;
    }
}
