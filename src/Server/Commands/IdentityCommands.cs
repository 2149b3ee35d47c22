/*
 * Changes the player's name and region through Player, and reports how many players each region
 * has.
 */
namespace Velmora.Server;

/// <summary>Names and regions.</summary>
static class IdentityCommands
{
    /// <summary>Without a name only the region changes, and without a region only the name.</summary>
    [Command("user.setUserNickname")]
    static object SetUserNickname(Player player, string nickname, int regionId)
    {
        // An empty name counts as success without calling Rename. A refused name also stops the
        // move, so the two changes don't end up half done.
        bool status = nickname == "" || player.Rename(nickname);
        if (status && regionId != 0) player.MoveTo(regionId);
        return new { status };
    }

    [Command("game.setRegion")]
    static object SetRegion(Player player, int regionId)
    {
        player.MoveTo(regionId);
        return new { status = true };
    }

    [Command("game.getRegionCountList")]
    static object GetRegionCountList(Call call)
    {
        var regions = call.Player.Regions();
        return new { total_count = regions.Values.Sum(), region_list = regions.Select(static region => new { region_id = region.Key, count = region.Value }) };
    }
}
