using Orrik.Foundation;

namespace Velmora;

/// <summary>Compares periods with the current time of the server.</summary>
static class Period
{
    /// <summary>Returns whether the current time lies between two times.</summary>
    public static bool IsOpen(DateTime start, DateTime end)
    {
        var now = ServerTimeHelper.GetTime();
        return start < now && now < end;
    }

    /// <summary>Returns the seconds until the end, or 0 if the period is over or has not started yet.</summary>
    public static int GetRemainingSeconds(DateTime start, DateTime end) =>
        IsOpen(start, end) ? (int)(end - ServerTimeHelper.GetTime()).TotalSeconds : 0;
}
