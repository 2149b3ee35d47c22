/*
 * Answers the shop's requests, either by changing the player's data or by building a list from it.
 * Each method is bound to a command by the name in its attribute. Package purchases are handed
 * over to the player object, whereas space for stars is priced, paid and booked here. That
 * purchase depends on a counter in the account, which chooses the next offer and may only grow
 * once the payment has succeeded.
 */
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
    static BuyPackage BuyPackage(
        Player player,
        int packageId,
        string orderName,
        string token,
        string device,
        int amount
    )
    {
        // An empty order name leads to Buy, any other to Deliver. Null from either becomes a false
        // status with an empty list, while an empty list that isn't null still counts as success.
        var rewards = orderName == "" ? player.Buy(packageId) : player.Deliver(orderName, packageId);
        return new() { Status = rewards != null, RewardList = rewards ?? [] };
    }

    /// <summary>
    /// Filters on IsDelivered, so an order drops out of the reply once that is set. The package id
    /// is formatted with the invariant culture, which keeps the text independent of the server's
    /// locale.
    /// </summary>
    [Command("halvex.getUnpaidUserCpList")]
    static GetUnpaidUserCpListResponse GetUnpaidUserCpList(Player player) =>
        new()
        {
            UnPaidInvoiceList =
            [
                .. player
                    .GetAll<Order>()
                    .Where(static order => !order.IsDelivered)
                    .Select(static order => new InvoiceInfo
                    {
                        ProductId = order.PackageId.ToString(CultureInfo.InvariantCulture),
                        OrderId = order.Name,
                    }),
            ],
        };

    /// <summary>Buys space for more stars. Each purchase costs more than the one before.</summary>
    [Command("shop.buyInventory")]
    static StatusResponse BuyInventory(Player player, string type, AssetType currency)
    {
        var account = player.Account;
        // The number of earlier purchases selects the offer. If the tables have none for it, the
        // request is refused before anything is paid.
        if (
            type != "CHARACTER"
            || player.Server.GameData.Tables.ShopManager.GetBuyInvenBase(account.StarPlacesBought) is not { } offer
        )
            return new() { Status = false };
        // An unsupported currency throws here, before the payment, instead of returning a false
        // status.
        int price = currency switch
        {
            AssetType.Gold => offer.Gold,
            AssetType.Cash => offer.Cash,
            _ => throw CommandException.InvalidRequest($"Space for stars isn't sold for {currency}."),
        };
        bool status = player.Pay(currency, price);
        if (status)
        {
            // Runs only after a successful payment. If 2 purchases were made before, the offer for
            // 2 was used, and the next request looks up the one for 3.
            account.StarPlacesBought++;
            account.StarPlaces += offer.Amount;
        }
        return new() { Status = status };
    }

    /// <summary>
    /// The remaining count stops at zero: with a limit of 3 and 5 purchases, it is 0 and not -2.
    /// UpdDate is the time of this reply, not of a purchase.
    /// </summary>
    [Command("shop.getPackageCycleStatus")]
    static GetPackageCycleRecored GetPackageCycleStatus(Player player) =>
        new()
        {
            UserPackageCycleRecordList =
            [
                .. player
                    .GetLimitedPurchases()
                    .Select(bought => new UserPackageCycleRecord
                    {
                        PackageId = bought.Package.PackageId,
                        LimitType = TableTexts<LimitType>.Format(bought.Package.LimitType),
                        LimitCount = bought.Package.LimitCount,
                        Count = bought.Count,
                        UpdDate = player.Now.FormatDateTime(),
                        RemainCount = Math.Max(0, bought.Package.LimitCount - bought.Count),
                        RemainTime = bought.SecondsLeft,
                    }),
            ],
        };

    /// <summary>
    /// FlatRateId is the position in this reply, counted from 1, and isn't read from the pass.
    /// Three valid passes get 1, 2 and 3, so PackageId is what identifies a pass.
    /// </summary>
    [Command("shop.getFlatRateRecord")]
    static GetFlatRateRecordResponse GetFlatRateRecord(Player player) =>
        new()
        {
            UserFlatRateRecordList =
            [
                .. player
                    .GetValidPasses()
                    .Select(
                        (pass, index) =>
                            new UserFlatRateRecord
                            {
                                FlatRateId = index + 1,
                                PackageId = pass.PackageId,
                                RemainDay = pass.GetRemainingDays(player.Now),
                            }
                    ),
            ],
        };

    /// <summary>Returns the shops that can be closed. There is only one, and it is always open.</summary>
    [Command("shop.getShopInfo")]
    static GetShopInfoResponse GetShopInfo(Call call) =>
        new() { ShopList = [new() { Name = "GPSHOP", OpenYN = true }] };
}
