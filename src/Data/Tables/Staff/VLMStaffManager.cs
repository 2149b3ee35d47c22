namespace Velmora.Data;

/// <summary>The staff that trains stars.</summary>
public sealed partial class VLMStaffManager() : TableManager("Staff"), IStaffMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public StaffBase? GetStaffBase(int staffId) => null;
    public IReadOnlyList<StaffBase> GetReadOnlyStaffList() => [];
}
