using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Sorts teachers. Those who are busy come last in descending order, and first in ascending order.
/// </summary>
public class SortStaffBase<T> : RowSorter<T>
{
    public Func<T, int>? GetGrade { get; set; }

    /// <summary>Returns the duration of a lesson.</summary>
    public Func<T, int>? GetTime { get; set; }
    public Func<T, int>? GetStaffId { get; set; }

    /// <summary>
    /// Returns whether the teacher is busy. If this is null, busy teachers are sorted like the others.
    /// </summary>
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
