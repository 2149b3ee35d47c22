using Orrik.Host;

namespace Velmora;

/// <summary>Shows the days of a lesson plan in labels.</summary>
public static class DayOfWeekExtension
{
    static readonly string[] dayKeys = ["MON", "TUE", "WED", "THUR", "FRI", "SAT"];

    public static void SetDayOfWeek(this Label? label, StaffPopupTotalPage.DayOfWeek day) =>
        label.ApplyTextAt(dayKeys, (int)day, "STAFF_SCHEDULE_");
}
