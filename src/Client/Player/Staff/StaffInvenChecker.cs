namespace Velmora;

/// <summary>Checks whether the player has space for more staff.</summary>
public sealed class StaffInvenChecker(IUserStaffMapper userStaffMapper, IUserStatusMapper userStatusMapper)
{
    /// <summary>Returns whether there is enough space. If not, shows a message.</summary>
    /// <param name="needsCount">Number of members to add.</param>
    public bool Check(int needsCount)
    {
        if (userStatusMapper.Asset.StaffInvenCount >= userStaffMapper.GetStaffCount() + needsCount)
            return true;
        WebRequest2.UI.ShowMessage("OVER_POSSESSION_LIMIT");
        return false;
    }
}
