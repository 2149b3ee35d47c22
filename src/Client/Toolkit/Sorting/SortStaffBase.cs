using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Orders members of the staff. Those who teach come last while the order descends, and first while it ascends.
/// </summary>
public class SortStaffBase<T> : RowSorter<T>
{
    public Func<T, int>? GetGrade { get; set; }

    /// <summary>How long her lesson takes.</summary>
    public Func<T, int>? GetTime { get; set; }
    public Func<T, int>? GetStaffId { get; set; }

    /// <summary>Without it nobody asks who teaches.</summary>
    public Func<T, bool>? GetUsing { get; set; }

    public int CompareGrade(T l, T r) => CompareInOrder(l, r, GetGrade);

    public int CompareGetTime(T l, T r) => CompareInOrder(l, r, GetTime);

    public int CompareGetStaffId(T l, T r) => CompareInOrder(l, r, GetStaffId);

    public int CompareGetUsing(T l, T r) => CompareInReverseOrder(l, r, GetUsing);

    public ComparisonList<T> CreateComparsionOrderByStaffBaseGrade() =>
        new([CompareGetUsing, CompareGrade, CompareGetTime, CompareGetStaffId]);

    public ComparisonList<T> CreateComparsionOrderByStaffBaseTime() =>
        new([CompareGetUsing, CompareGetTime, CompareGrade, CompareGetStaffId]);
}

/// <summary>The same for the rows of a list.</summary>
public sealed class SortStaffData : SortStaffBase<StaffSlotData>
{
    public SortStaffData()
    {
        GetGrade = static row => row.StaffData.StaffBase.Grade;
        GetTime = static row => row.StaffData.StaffBase.CompleteTime;
        GetStaffId = static row => row.StaffData.StaffBase.StaffId;
    }
}
