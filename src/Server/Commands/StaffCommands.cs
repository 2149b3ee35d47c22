namespace Velmora.Server;

/// <summary>Those who teach the player's stars.</summary>
static class StaffCommands
{
    [Command("staff.getStaffInvenList")]
    static object GetStaffInvenList(Player player) => new { staffInvenList = player.All<Teacher>() };
}
