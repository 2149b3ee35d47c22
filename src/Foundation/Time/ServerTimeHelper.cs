using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// The server's clock: set by its replies, moved on by this machine's steady clock, so that a changed date changes
/// nothing.
/// </summary>
public sealed class ServerTimeHelper : Component
{
    /// <summary>The server speaks its local time.</summary>
    static readonly TimeSpan utcOffset = TimeSpan.FromHours(8);

    // Some years before the calendar ends, so that no later sum leaves it.
    static readonly double maxUnixTime = (
        new DateTime(9990, 1, 1, 0, 0, 0, DateTimeKind.Utc) - DateTime.UnixEpoch
    ).TotalSeconds;

    DateTime currentServerTime;
    double lastSync;

    public static ServerTimeHelper? Instance
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    /// <summary>The server's local time now.</summary>
    public static DateTime GetTime() => Instance?.GetServerTime() ?? Clock.UtcNow + utcOffset;

    /// <summary>The same as the seconds since 1970, which know no zone.</summary>
    public static long GetUnixTime() => (long)(GetTime() - utcOffset - DateTime.UnixEpoch).TotalSeconds;

    public DateTime GetServerTime() =>
        currentServerTime + TimeSpan.FromSeconds(Clock.TimeWithSleep - lastSync) + utcOffset;

    /// <summary>
    /// Takes the seconds since 1970 that a reply brought. What is no moment of the calendar leaves the clock as it was.
    /// </summary>
    public void SyncServerTime(double currentUnixTimeStamp)
    {
        if (!(currentUnixTimeStamp >= 0 && currentUnixTimeStamp < maxUnixTime))
            return;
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

    void SetTime(DateTime utc) => (currentServerTime, lastSync) = (utc, Clock.TimeWithSleep);
}
