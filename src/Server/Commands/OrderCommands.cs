using System.Globalization;

namespace Velmora.Server;

/// <summary>What was bought for money: the publisher tells that it was paid, and the game fetches it.</summary>
static class OrderCommands
{
    /// <summary>Without an order it costs one of the game's own currencies.</summary>
    [Command("shop.buyPackage")]
    static object BuyPackage(Player player, int packageId, string order, string token, string device, int amount)
    {
        var given = order == "" ? player.Buy(packageId) : player.Deliver(order, packageId);
        return new { status = given != null, reward_list = given ?? [] };
    }

    [Command("halvex.getUnpaidUserCpList")]
    static object GetUnpaidUserCpList(Player player) => new
    {
        unpaid_cp_list = player.All<Order>().Where(static order => !order.IsDelivered)
            .Select(static order => new { productid = order.PackageId.ToString(CultureInfo.InvariantCulture), orderid = order.Name }),
    };
}
