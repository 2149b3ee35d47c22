namespace Velmora;

/// <summary>Sorts the rows in the list of teachers.</summary>
public sealed class SortStaffData : SortStaffBase<StaffSlotData>
{
    public SortStaffData()
    {
        GetGrade = static row => row.StaffData.StaffBase.Grade;
        GetTime = static row => row.StaffData.StaffBase.CompleteTime;
        GetStaffId = static row => row.StaffData.StaffBase.StaffId;
    }
}
