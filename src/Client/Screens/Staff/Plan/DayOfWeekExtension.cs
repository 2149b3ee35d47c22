using Orrik.Host;

namespace Velmora;

/// <summary>Shows the days of a lesson plan in labels.</summary>
public static class DayOfWeekExtension
{
    /// <summary>The last parts of the keys of the names, from Monday to Saturday.</summary>
    internal static readonly string[] DayKeys = ["MON", "TUE", "WED", "THUR", "FRI", "SAT"];

    public static void SetDayOfWeek(this Label? label, StaffPopupTotalPage.DayOfWeek day) =>
        label.ApplyTextAt(DayKeys, (int)day, "STAFF_SCHEDULE_");
}
