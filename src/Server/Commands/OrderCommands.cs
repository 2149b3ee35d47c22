using System.Globalization;

namespace Velmora.Server;

/// <summary>What was bought for money: the publisher tells that it was paid, and the game fetches it.</summary>
static class OrderCommands
{
    /// <summary>For the game's own currencies nothing is sold yet.</summary>
    [Command("shop.buyPackage")]
    static object BuyPackage(Player player, int packageId, string order, string token, string device, int amount) =>
        new { status = order != "", reward_list = order == "" ? [] : player.Deliver(order, packageId) };

    [Command("halvex.getUnpaidUserCpList")]
    static object GetUnpaidUserCpList(Player player) => new
    {
        unpaid_cp_list = player.All<Order>().Where(static order => !order.IsDelivered)
            .Select(static order => new { productid = order.PackageId.ToString(CultureInfo.InvariantCulture), orderid = order.Name }),
    };
}
