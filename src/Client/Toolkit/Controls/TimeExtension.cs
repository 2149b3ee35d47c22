using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Formats times for players. The latest text of each kind is cached, because countdowns ask for the same second in
/// many frames.
/// </summary>
public static class TimeExtension
{
    const int NoSeconds = -99999;

    static (int Seconds, string Text) cachedHms = (NoSeconds, "");
    static (int Seconds, string Text) cachedTotalHms = (NoSeconds, "");
    static (int Seconds, string Text) cachedTotalMs = (NoSeconds, "");

    /// <summary>Returns hours, minutes and seconds without the days: "05:30:00" for 29.5 hours.</summary>
    public static string SecondsToHMSString(int seconds) =>
        GetCachedText(ref cachedHms, seconds, static time => $"{time.Hours:D2}:{time.Minutes:D2}:{time.Seconds:D2}");

    /// <summary>Returns all hours, minutes and seconds: "29:30:00" for 29.5 hours.</summary>
    public static string SecondsToTotalHMSString(int seconds) =>
        GetCachedText(
            ref cachedTotalHms,
            seconds,
            static time => $"{(int)time.TotalHours:D2}:{time.Minutes:D2}:{time.Seconds:D2}"
        );

    /// <summary>Returns all minutes and seconds: "90:00" for 1.5 hours.</summary>
    public static string SecondsToTotalMSString(int seconds) =>
        GetCachedText(ref cachedTotalMs, seconds, static time => $"{(int)time.TotalMinutes:D2}:{time.Seconds:D2}");

    public static string SecondsToTotalDayOrHMSString(int seconds) =>
        TimeSpan.FromSeconds(seconds) is { TotalDays: >= 1 } time
            ? $"{time.Days}{"DAY".UiLocalize()}"
            : SecondsToTotalHMSString(seconds);

    /// <summary>
    /// Returns days, hours and minutes with their units, from the largest unit that isn't 0. Empty for negative times.
    /// </summary>
    public static string TimsSpanToDHMLongString(TimeSpan span)
    {
        if (span < TimeSpan.Zero)
            return "";
        string text = $"{span.Minutes}{"MINUTE".UiLocalize()}";
        if (span.Days >= 1 || span.Hours >= 1)
            text = $"{span.Hours}{"HOUR".UiLocalize()} {text}";
        return span.Days >= 1 ? $"{span.Days}{"DAY".UiLocalize()} {text}" : text;
    }

    /// <summary>Returns the time in its largest unit only: days, hours or minutes.</summary>
    public static string TimeSpanToDHMString(this TimeSpan span)
    {
        if (span.TotalDays > 1)
            return $"{span.TotalDays:F0}{"DAY".UiLocalize()}";
        if (span.TotalHours > 1)
            return $"{span.TotalHours:F0}{"HOUR".UiLocalize()}";
        double minutes = span.TotalMinutes > 1 ? span.TotalMinutes : 0;
        return $"{minutes:F0}{"MINUTE".UiLocalize()}";
    }

    /// <summary>Returns how long ago a player was last logged in, or an empty string if that is unknown.</summary>
    public static string GetLastLoginTimeString(CustomDateTime? lastLogin) =>
        lastLogin is { UseDateTime: true } time
            ? "HX_FRIEND_RECENT_LOGIN_TIME".UiLocalize(
                (ServerTimeHelper.GetTime() - time.DateTime).TimeSpanToDHMString()
            )
            : "";

    static string GetCachedText(ref (int Seconds, string Text) cached, int seconds, Func<TimeSpan, string> format)
    {
        if (cached.Seconds != seconds)
            cached = (seconds, format(TimeSpan.FromSeconds(seconds)));
        return cached.Text;
    }
}
