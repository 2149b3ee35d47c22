using Velmora.Data;

namespace Velmora;

/// <summary>What screens ask about the shops.</summary>
public interface IUserShopMapper
{
    IReadOnlyList<ShopItemData> CreateShopItemDataList(ShopTabType shopTabType);

    /// <summary>Null for a package that the tables don't know.</summary>
    ShopItemData? CreateShopItemData(int packageId);

    /// <summary>Brings an entry up to date that is shown already.</summary>
    void AssignShopItemDataRecored(ShopItemData data);

    IReadOnlyList<UserFlatRateRecord> GetUserFlatRateRecordList();
    IReadOnlyList<UserPackageCycleRecord> GetUserPackageCycleRecordList();

    /// <summary>Null for a package that no store sells.</summary>
    ISkuDetailRecord? GetSkuDetailRecord(int packageId);

    IReadOnlyList<UserShopCategory> GetUserShopCategoryList();

    /// <summary>What a product gives, to be shown like a reward.</summary>
    Reward ConvertRewardFromGoods(GoodsType type, int goodsId, int goodsValue);

    void EvaluateTicker();
}
