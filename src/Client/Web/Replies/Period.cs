using Orrik.Foundation;

namespace Velmora;

/// <summary>The time between two moments, by the server's clock.</summary>
static class Period
{
    public static bool IsOpen(DateTime start, DateTime end) =>
        ServerTimeHelper.GetTime() is var now && start < now && now < end;

    /// <summary>0 as well while it is not open.</summary>
    public static int GetRemainingSeconds(DateTime start, DateTime end) =>
        IsOpen(start, end) ? (int)(end - ServerTimeHelper.GetTime()).TotalSeconds : 0;
}
