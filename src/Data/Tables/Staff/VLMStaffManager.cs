namespace Velmora.Data;

/// <summary>The table of the teachers, who train stars.</summary>
public sealed class VLMStaffManager() : TableManager("Staff"), IStaffMapper
{
    readonly GameTable<int, StaffBase> staff = new("Staff/vl2_bt_staff_", static row => row.StaffId);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [staff];
    }

    public StaffBase? GetStaffBase(int staffId) => staff.Find(staffId);

    public IReadOnlyList<StaffBase> GetReadOnlyStaffList() => staff.Rows;
}
