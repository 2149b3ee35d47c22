namespace Velmora;

/// <summary>Asks before new staff comes whether there is room for it.</summary>
public sealed class StaffInvenChecker(IUserStaffMapper userStaffMapper, IUserStatusMapper userStatusMapper)
{
    public bool Check(int needsCount)
    {
        if (userStatusMapper.Asset.StaffInvenCount >= userStaffMapper.GetStaffCount() + needsCount)
            return true;
        WebRequest2.UI.ShowMessage("OVER_POSSESSION_LIMIT");
        return false;
    }
}
