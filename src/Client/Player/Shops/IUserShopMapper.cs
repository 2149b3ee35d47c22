using Velmora.Data;

namespace Velmora;

/// <summary>Provides the offers of the shops together with the player's purchases.</summary>
public interface IUserShopMapper
{
    IReadOnlyList<ShopItemData> CreateShopItemDataList(ShopTabType shopTabType);

    /// <summary>Returns the offer for a package, or null if no table contains the package.</summary>
    ShopItemData? CreateShopItemData(int packageId);

    /// <summary>Updates an existing offer with the player's latest purchases.</summary>
    void AssignShopItemDataRecored(ShopItemData data);

    IReadOnlyList<UserFlatRateRecord> GetUserFlatRateRecordList();
    IReadOnlyList<UserPackageCycleRecord> GetUserPackageCycleRecordList();

    /// <summary>Returns the store's product for a package, or null if it is not sold for real money.</summary>
    ISkuDetailRecord? GetSkuDetailRecord(int packageId);

    IReadOnlyList<UserShopCategory> GetUserShopCategoryList();

    /// <summary>Returns the contents of a product as a reward, so that it can be displayed like one.</summary>
    Reward ConvertRewardFromGoods(GoodsType type, int goodsId, int goodsValue);

    /// <summary>Updates the badge for new songs in the shop.</summary>
    void EvaluateTicker();

    /// <summary>Removes the badge until the shop has more new songs.</summary>
    void MarkSongsSeen();
}
