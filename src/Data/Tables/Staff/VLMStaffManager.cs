namespace Velmora.Data;

/// <summary>The table of the staff.</summary>
public sealed partial class VLMStaffManager
{
    public StaffBase? GetStaffBase(int staffId) => null;
}
