namespace Velmora;

/// <summary>All lessons of the staff, day by day.</summary>
public partial class StaffPopupTotalPage
{
    public enum DayOfWeek { Monday, Tuesday, Wednesday, Thursday, Friday, Saturday }
}
