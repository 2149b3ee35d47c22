/*
 * Replies with anonymous objects whose member names form the shape of the reply, so renaming a
 * member changes what is sent. Most of the work is done by the player object; only the choice of a
 * costume is checked and stored here. The lists are lazy queries, so their elements are computed
 * when the reply is enumerated.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>What the player may still buy, and what her stars wear of it.</summary>
static class ShopCommands
{
    [Command("shop.getPackageCycleStatus")]
    static object GetPackageCycleStatus(Player player) => new
    {
        package_cycle_record_status = player.PurchasesOfLimited().Select(bought => new
        {
            package_id = bought.Package.PackageId, limit_type = TableTexts<LimitType>.TextOf(bought.Package.LimitType), limit_count = bought.Package.LimitCount, count = bought.Count,
            upd_date = player.Now.ToDateDigits(), remain_count = Math.Max(0, bought.Package.LimitCount - bought.Count), remain_time = bought.SecondsLeft,
        }),
    };

    /// <summary>
    /// The id is the position in the list plus one, so the first pass gets 1.
    /// </summary>
    [Command("shop.getFlatRateRecord")]
    static object GetFlatRateRecord(Player player) => new
    {
        flat_rate_record = player.Passes().Select((pass, i) => new { flat_rate_id = i + 1, package_id = pass.PackageId, remain_day = pass.DaysLeft(player.Now) }),
    };

    [Command("shop.getFlatRateReward")]
    static object GetFlatRateReward(Player player)
    {
        // The reply is empty, so the command's effect lies entirely in this call.
        player.SendDailyGems();
        return new { };
    }

    /// <summary>The only shop that may close is open.</summary>
    [Command("shop.getShopInfo")]
    static object GetShopInfo(Call call) => new { shopList = new[] { new { name = "GPSHOP", openYN = "Y" } } };

    /// <summary>Every star has her own look, and another one once she is awakened.</summary>
    [Command("character.setCharacterCostume")]
    static object SetCharacterCostume(Player player, int costumeId, int number)
    {
        var star = player.Find<Star>(number) ?? throw Refusal.Impossible("The player doesn't have this star.");
        // Costume 1 is open to all stars and 2 needs the awakening. Any other must be owned and
        // belong to this character; without a table row the comparison with null gives false.
        bool status = costumeId switch
        {
            1 => true,
            2 => star.IsAwakening,
            _ => player.Has<Costume>(costumeId) && player.Server.World.Tables.CostumeManager.GetCostume(costumeId)?.CharacterId == star.CharacterId,
        };
        if (status)
        {
            star.CostumeId = costumeId;
            player.Put(star);
        }
        return new { status };
    }
}
