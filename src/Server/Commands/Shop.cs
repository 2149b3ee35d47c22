using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the shops: purchases, their limits, and passes.</summary>
static class ShopCommands
{
    /// <summary>
    /// Buys a package. Without an order, the player pays with a currency of the game; an order was paid with money.
    /// </summary>
    [Command("shop.buyPackage")]
    static object BuyPackage(Player player, int packageId, string orderName, string token, string device, int amount)
    {
        var rewards = orderName == "" ? player.Buy(packageId) : player.Deliver(orderName, packageId);
        return new { status = rewards != null, reward_list = rewards ?? [] };
    }

    [Command("halvex.getUnpaidUserCpList")]
    static object GetUnpaidUserCpList(Player player) =>
        new
        {
            unpaid_cp_list = player
                .GetAll<Order>()
                .Where(static order => !order.IsDelivered)
                .Select(static order => new
                {
                    productid = order.PackageId.ToString(CultureInfo.InvariantCulture),
                    orderid = order.Name,
                }),
        };

    /// <summary>Buys space for more stars. Each purchase costs more than the one before.</summary>
    [Command("shop.buyInventory")]
    static object BuyInventory(Player player, string type, AssetType currency)
    {
        var account = player.Account;
        if (
            type != "CHARACTER"
            || player.Server.GameData.Tables.ShopManager.GetBuyInvenBase(account.StarPlacesBought) is not { } offer
        )
            return new { status = false };
        int price = currency switch
        {
            AssetType.Gold => offer.Gold,
            AssetType.Cash => offer.Cash,
            _ => throw CommandException.InvalidRequest($"Space for stars isn't sold for {currency}."),
        };
        bool status = player.Pay(currency, price);
        if (status)
        {
            account.StarPlacesBought++;
            account.StarPlaces += offer.Amount;
        }
        return new { status };
    }

    [Command("shop.getPackageCycleStatus")]
    static object GetPackageCycleStatus(Player player) =>
        new
        {
            package_cycle_record_status = player
                .GetLimitedPurchases()
                .Select(bought => new
                {
                    package_id = bought.Package.PackageId,
                    limit_type = TableTexts<LimitType>.Format(bought.Package.LimitType),
                    limit_count = bought.Package.LimitCount,
                    count = bought.Count,
                    upd_date = player.Now.FormatDateTime(),
                    remain_count = Math.Max(0, bought.Package.LimitCount - bought.Count),
                    remain_time = bought.SecondsLeft,
                }),
        };

    [Command("shop.getFlatRateRecord")]
    static object GetFlatRateRecord(Player player) =>
        new
        {
            flat_rate_record = player
                .GetValidPasses()
                .Select(
                    (pass, index) =>
                        new
                        {
                            flat_rate_id = index + 1,
                            package_id = pass.PackageId,
                            remain_day = pass.GetRemainingDays(player.Now),
                        }
                ),
        };

    /// <summary>Returns the shops that can be closed. There is only one, and it is always open.</summary>
    [Command("shop.getShopInfo")]
    static object GetShopInfo(Call call) => new { shopList = new[] { new { name = "GPSHOP", openYN = "Y" } } };
}
