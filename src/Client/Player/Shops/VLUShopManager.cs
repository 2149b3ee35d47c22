/*
 * Joins the rows from the shop mapper with the purchase records that the Apply methods store, and
 * hands out the result as ShopItemData. Initialize has to run first, since the lookups depend on
 * its mappers and on the price list it builds. Both ways of creating an offer end in the private
 * CreateShopItemData, which lets AssignShopItemDataRecored attach the records. Offers hold
 * references to the stored records, so a purchase counted here shows up in offers that already
 * exist. The badge for new songs is computed from the same offers, minus the IDs kept in
 * SeenSongOffers.
 */
using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Combines the offers of the shops with the player's purchases. The server enforces the limits; purchases are also
/// counted here until the server sends updated records.
/// </summary>
public sealed class VLUShopManager : IUserShopMapper
{
    IUserQuickPlayMapper userQuickPlayMapper = null!;
    IUserMenuContentsMapper userMenuContentsMapper = null!;
    IShopMapper shopMapper = null!;

    /// <summary>
    /// The Apply methods replace these lists as a whole and keep the caller's list rather than a
    /// copy. Offers created earlier keep their old records until AssignShopItemDataRecored is
    /// called on them.
    /// </summary>
    List<UserShopCycleRecord> shopCycles = [];
    List<UserPackageCycleRecord> packageCycles = [];
    List<UserFlatRateRecord> flatRates = [];
    List<UserShopCategory> categories = [];
    Dictionary<string, ISkuDetailRecord> storeProducts = [];

    public void Initialize(
        IUserQuickPlayMapper userQuickPlayMapper,
        IUserMenuContentsMapper userMenuContentsMapper,
        IShopMapper shopMapper
    )
    {
        this.userQuickPlayMapper = userQuickPlayMapper;
        this.userMenuContentsMapper = userMenuContentsMapper;
        this.shopMapper = shopMapper;
        // Several packages can share a store product, and ToDictionary throws on a duplicate key,
        // so DistinctBy keeps the first row for each ID and its price counts. A PriceAndroid of
        // 1250 becomes "¥ 12.50".
        storeProducts = shopMapper
            .GetPackageStoreBaseList()
            .DistinctBy(static row => row.StoreProductIdCurrent)
            .ToDictionary(
                static row => row.StoreProductIdCurrent,
                static row =>
                    (ISkuDetailRecord)
                        new SkuDetailRecord(row.StoreProductIdCurrent, FormatPrice(row.PriceAndroid), "cn")
            );
        TickerManager.Instance.FindNode("MUSIC_SHOP_SCENE").SetTerminalEvaluator((string _) => HasNewSong());
    }

    public void ApplyUserShopCycleList(List<UserShopCycleRecord> records)
    {
        shopCycles = records;
        SetReceivedTime(records);
    }

    public void ApplyUserPackageCycleList(List<UserPackageCycleRecord> records)
    {
        packageCycles = records;
        SetReceivedTime(records);
    }

    /// <summary>
    /// Passes don't derive from PurchaseCycle, so SetReceivedTime can't take them. CurrentRemainDay
    /// subtracts the days since this time: 30 days received three days ago leave 27.
    /// </summary>
    public void ApplyUserFlatRateRecordList(List<UserFlatRateRecord> records)
    {
        flatRates = records;
        foreach (var record in records)
            record.ReceivedTime = ServerTimeHelper.GetTime();
    }

    public void ReceiveShopCategoryList(GetShopCategoryListResponse reply) => categories = reply.ShopCategoryList;

    public IReadOnlyList<UserFlatRateRecord> GetUserFlatRateRecordList() => flatRates;

    public IReadOnlyList<UserPackageCycleRecord> GetUserPackageCycleRecordList() => packageCycles;

    public IReadOnlyList<UserShopCategory> GetUserShopCategoryList() => categories;

    /// <summary>
    /// Compares the tab of the row itself, so special packages are returned only for
    /// ShopTabType.Special, although ShopItemData.Tab places them among the other packages. Each
    /// offer keeps the row it was found by.
    /// </summary>
    public IReadOnlyList<ShopItemData> CreateShopItemDataList(ShopTabType shopTabType) =>
        [
            .. shopMapper
                .GetShopUIList()
                .Where(entry => entry.ShopTabType == shopTabType)
                .Select(entry => CreateShopItemData(entry.PackageId, entry)),
        ];

    /// <summary>
    /// The check keeps an unknown ID from producing an offer without a package. A package without a
    /// shop row still yields an offer, whose ShopUI is null.
    /// </summary>
    public ShopItemData? CreateShopItemData(int packageId) =>
        shopMapper.GetPackageBase(packageId) == null
            ? null
            : CreateShopItemData(packageId, shopMapper.GetShopUI(packageId));

    /// <summary>
    /// Without a package there is nothing to look up and the data stays as it is. Otherwise a
    /// record that is no longer found is overwritten with null, so no outdated limit remains.
    /// </summary>
    public void AssignShopItemDataRecored(ShopItemData data)
    {
        if (data.PackageBase is not { } package)
            return;
        data.UserShopCycleRecord = FindShopCycle(package);
        data.UserPackageCycleRecord = FindPackageCycle(package);
        data.UserFlatRateRecord = flatRates.Find(record => record.PackageId == package.PackageId);
        if (data.PackageStoreBase != null)
            data.SkuDetailRecored = GetSkuDetailRecord(package.PackageId);
    }

    public ISkuDetailRecord? GetSkuDetailRecord(int packageId) =>
        shopMapper.GetPackageStoreBase(packageId) is { } product
            ? storeProducts.GetValueOrDefault(product.StoreProductIdCurrent)
            : null;

    public bool IsSoldInDuelShop(int packageId) => shopMapper.GetShopUI(packageId)?.ShopTabType == ShopTabType.Pvp;

    /// <summary>
    /// Counts a purchase and returns what to deduct from the account, or null if no table contains the package.
    /// </summary>
    public (AssetType Type, int Amount)? GetShopBuyPackageApplicationResult(int packageId)
    {
        if (shopMapper.GetPackageBase(packageId) is not { } package)
            return null;
        // Does nothing if the shop or package has no record. Call this method once per purchase,
        // because each call counts: with a limit of 3, a count of 2 becomes 3 and the offer is
        // sold out.
        FindShopCycle(package)?.Count += 1;
        FindPackageCycle(package)?.Count += 1;
        // Any other payment type deducts nothing, but the purchase has been counted all the same.
        return package.PaymentType switch
        {
            PaymentType.Cash => (AssetType.Cash, package.Cost),
            PaymentType.ChargedCash => (AssetType.ChargedCash, package.Cost),
            PaymentType.PeakPoint => (AssetType.PeakPoint, package.Cost),
            PaymentType.Gold => (AssetType.Gold, package.Cost),
            _ => (AssetType.Cash, 0),
        };
    }

    /// <summary>
    /// For currencies goodsId is ignored: 500 gold becomes an RT_ASSET reward with ID 2 and value
    /// 500.
    /// </summary>
    public Reward ConvertRewardFromGoods(GoodsType type, int goodsId, int goodsValue)
    {
        // The IDs of currencies are those in the table of assets.
        var (reward, id) = type switch
        {
            GoodsType.Cash => (RewardType.RT_ASSET, 1),
            GoodsType.Gold => (RewardType.RT_ASSET, 2),
            GoodsType.Stamina => (RewardType.RT_ASSET, 4),
            GoodsType.ActionPoint => (RewardType.RT_ASSET, 12),
            GoodsType.Item => (RewardType.RT_ITEM, goodsId),
            GoodsType.Character => (RewardType.RT_CHARACTER, goodsId),
            GoodsType.CharacterDetail => (RewardType.RT_CHARACTER_DETAIL, goodsId),
            GoodsType.CharacterPiece => (RewardType.RT_CHARACTER_PIECE, goodsId),
            GoodsType.Song => (RewardType.RT_SONG, goodsId),
            _ => (RewardType.RT_NONE, 0),
        };
        return new(reward, id, goodsValue);
    }

    public void EvaluateTicker()
    {
        TickerManager.Instance.FindNode("MUSIC_SHOP_SCENE").EvaluateOnce();
        TickerManager.Instance.FindNode("SHOP_NEW").UpdateNodeTicker();
    }

    public void MarkSongsSeen()
    {
        var seen = GameStateManager.Instance.GetState<SeenSongOffers>();
        // Replaces the list instead of extending it, so songs that were bought or are no longer
        // new drop out. This has to precede EvaluateTicker, because HasNewSong compares the offers
        // with these IDs.
        seen.Ids = [.. CreateShopItemDataList(ShopTabType.Music).Where(IsNewSong).Select(GetPackageId)];
        seen.Save();
        EvaluateTicker();
    }

    /// <summary>
    /// Product IDs without a table row give null, which OfType removes.
    /// </summary>
    ShopItemData CreateShopItemData(int packageId, ShopUI? entry)
    {
        ShopItemData data = new()
        {
            ShopUI = entry,
            PackageBase = shopMapper.GetPackageBase(packageId),
            PackageStoreBase = shopMapper.GetPackageStoreBase(packageId),
            PackageCycleBase = shopMapper.GetPackageCycleListFromPackageId(packageId),
            ProductBaseList =
            [
                .. shopMapper.GetProductIdList(packageId).Select(shopMapper.GetProductBase).OfType<ProductBase>(),
            ],
        };
        AssignShopItemDataRecored(data);
        return data;
    }

    /// <summary>Whether the shop has a new song that the player has neither bought nor looked at.</summary>
    bool HasNewSong()
    {
        if (userMenuContentsMapper.GetMenuContentsState("SHOP") != MenuState.ST_UNLOCK)
            return false;
        var seen = GameStateManager.Instance.GetState<SeenSongOffers>().Ids;
        return CreateShopItemDataList(ShopTabType.Music)
            .Any(item => IsNewSong(item) && !seen.Contains(GetPackageId(item)));
    }

    /// <summary>
    /// Requires an offer from CreateShopItemDataList, where ShopUI is always set.
    /// </summary>
    static int GetPackageId(ShopItemData item) => item.ShopUI!.PackageId;

    /// <summary>
    /// Only the first product decides whether the player owns the offer, and a package without
    /// products is never new.
    /// </summary>
    bool IsNewSong(ShopItemData item) =>
        item.ShopUI!.IsNew && item.CanBuyPackage() && item.ProductBaseList is [var product, ..] && !HasSong(product);

    /// <summary>
    /// An unknown song has no entry and counts as not owned, as does a product that isn't a song.
    /// </summary>
    bool HasSong(ProductBase product) =>
        product.GoodsType == GoodsType.Song
        && userQuickPlayMapper.GetUserSong(product.GoodsId) is { State: not StageState.ST_LOCKED };

    /// <summary>
    /// CurrentCount adds RemainTime to this time: a record with 3600 seconds that arrived at 10:00
    /// counts 0 purchases from 11:00 on.
    /// </summary>
    static void SetReceivedTime(IEnumerable<PurchaseCycle> records)
    {
        foreach (var record in records)
            record.ReceivedTime = ServerTimeHelper.GetTime();
    }

    // If the server has sent several records for a shop or a package, the first one counts.
    UserShopCycleRecord? FindShopCycle(PackageBase package) =>
        shopCycles.Find(record => record.ShopId == package.ShopId);

    UserPackageCycleRecord? FindPackageCycle(PackageBase package) =>
        packageCycles.Find(record => record.PackageId == package.PackageId);

    /// <summary>Formats a price in yuan.</summary>
    /// <param name="hundredths">The price in hundredths of a yuan.</param>
    public static string FormatPrice(int hundredths) =>
        string.Create(CultureInfo.InvariantCulture, $"¥ {hundredths / 100.0:F2}");

    sealed record SkuDetailRecord(string storeProductId, string Price, string StoreNation) : ISkuDetailRecord;
}
