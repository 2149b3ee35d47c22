using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Formats durations, sprite names and the version.
partial class VL2Util
{
    public readonly record struct TimeValue(int hour, int min, int sec);

    public static TimeValue SecondsToTime(int seconds) => new(seconds / 3600, seconds % 3600 / 60, seconds % 60);

    /// <summary>
    /// Formats a duration. The placeholders of a format such as "{0}:{1}:{2}" receive the hours, minutes and seconds
    /// with at least two digits each.
    /// </summary>
    public static string SecondsToTimeStringFormat(string format, int seconds)
    {
        var time = SecondsToTime(seconds);
        return format.Fill(time.hour.ToString("00"), time.min.ToString("00"), time.sec.ToString("00"));
    }

    public static string TimeSpanToString(TimeSpan span) => span.TimeSpanToDHMString();

    public static string StaffThumnailName(int iPlanetID) => $"{iPlanetID:D5}_{iPlanetID:D3}planet_thumb";

    /// <summary>Shows the version and, unless the game uses the live servers, the type of server.</summary>
    public static void SetCurrentBuildVersionToLabel(Label label)
    {
        label.Text = $"{VL2Settings.BundleVersion} ({VL2Settings.VersionCode})";
        if (VL2Settings.ServerType != GameDefine.ServerType.LIVE)
            label.Text += $" [{VL2Settings.ServerType}]";
    }
}
