using Orrik.Foundation;

namespace Velmora;

/// <summary>Times as players read them.</summary>
public static partial class TimeExtension
{
    /// <summary>Days, else hours, else minutes, with the unit's name.</summary>
    public static string TimeSpanToDHMString(this TimeSpan span) =>
        span.TotalDays > 1 ? $"{span.TotalDays:F0}{"DAY".UiLocalize()}"
        : span.TotalHours > 1 ? $"{span.TotalHours:F0}{"HOUR".UiLocalize()}"
        : $"{(span.TotalMinutes > 1 ? span.TotalMinutes : 0):F0}{"MINUTE".UiLocalize()}";
}
