using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Buys more slots for stars.</summary>
/// <param name="Type">Always "CHARACTER".</param>
/// <param name="AssetType">The currency in which the player pays.</param>
public sealed record BuyInventoryRequest([SortOrder(1)] string Type, [SortOrder(2)] string AssetType) : PerUserRequest;

/// <summary>Buys a package.</summary>
/// <param name="PayLoad">The ID of the order if the player has paid with real money, otherwise an empty text.</param>
/// <param name="PurchaseToken">
/// The ID of the order again, because the publisher issues no other proof of a payment.
/// </param>
/// <param name="Currency">The price of a purchase with real money, otherwise 0.</param>
public sealed record BuyPackageRequest(
    [SortOrder(1)] int PackageId,
    [SortOrder(2), Secret] string PayLoad,
    [SortOrder(3), Secret] string PurchaseToken,
    [SortOrder(5)] int Currency
) : PerUserRequest
{
    /// <summary>The kind of the store. There is only one.</summary>
    [SortOrder(4)]
    public string DeviceOS => "android";
}

// Commands for the shops.
partial class WebRequest2
{
    public WebRequest2 buyInventory(string type, string assetType) =>
        Add(WebProtocol.buyInventory, new BuyInventoryRequest(type, assetType));

    public WebRequest2 buyPackage(int packageId, string payLoad = "", string purchaseToken = "", int currency = 0) =>
        Add(WebProtocol.buyPackage, new BuyPackageRequest(packageId, payLoad, purchaseToken, currency));

    public WebRequest2 getUnpaidUserCpList() => Add(WebProtocol.getUnpaidUserCpList);

    public WebRequest2 getShopStatus() => Add(WebProtocol.getShopStatus);

    public WebRequest2 getPackageCycleStatus() => Add(WebProtocol.getPackageCycleStatus);

    public WebRequest2 getFlatRateReward() => Add(WebProtocol.getFlatRateReward);

    public WebRequest2 getFlatRateRecord() => Add(WebProtocol.getFlatRateRecord);

    public WebRequest2 getCategoryList() => Add(WebProtocol.getCategoryList);

    public WebRequest2 getShopInfo() => Add(WebProtocol.getShopInfo, new Request());
}

partial class WebResponseProcessor
{
    /// <summary>The ID of the premium currency, which can be bought with real money.</summary>
    const int PremiumAssetId = 1;

    static void buyInventory(BuyInventoryRequest request, StatusResponse reply)
    {
        if (reply.Status)
            Player.User.UpdateCharacterInven(TableTexts<AssetType>.Parse(request.AssetType));
    }

    static void buyPackage(BuyPackageRequest request, BuyPackage reply)
    {
        Debug.Log($"buyPackage response : {reply.Status}");
        if (!reply.Status)
            return;
        if (Player.ShopManager.GetShopBuyPackageApplicationResult(request.PackageId) is var (currency, price))
            Player.User.ConsumeAsset(currency, price);
        if (Player.ShopManager.IsSoldInDuelShop(request.PackageId))
            Player.QuestManager.CheckQuest(QuestEvents.DuelShopItemBought);
        long premiumAmount = reply.RewardList.Sum(static reward =>
            reward is { Type: RewardType.RT_ASSET, Id: PremiumAssetId } ? (long)reward.Value : 0
        );
        if (premiumAmount > 0)
            Player.EventManager.CheckChargeMission(amount: request.Currency, price: request.Currency);
        ProcessRewardList(reply.RewardList);
    }

    static void getShopStatus(GetShopCycleRecored reply)
    {
        if (reply.UserShopCycleRecordList is { } records)
            Player.ShopManager.ApplyUserShopCycleList(records);
    }

    static void getPackageCycleStatus(GetPackageCycleRecored reply)
    {
        if (reply.UserPackageCycleRecordList is { } records)
            Player.ShopManager.ApplyUserPackageCycleList(records);
    }

    static void getFlatRateRecord(GetFlatRateRecordResponse reply)
    {
        if (reply.UserFlatRateRecordList is { } records)
            Player.ShopManager.ApplyUserFlatRateRecordList(records);
    }

    static void getCategoryList(GetShopCategoryListResponse reply) => Player.ShopManager.ReceiveShopCategoryList(reply);

    // The caller reads these results if it needs them.
    static void getFlatRateReward() { }

    static void getUnpaidUserCpList() { }

    static void getShopInfo() { }
}
