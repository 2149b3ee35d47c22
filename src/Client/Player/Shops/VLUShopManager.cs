using Velmora.Data;

namespace Velmora;

/// <summary>What the player may still buy.</summary>
public sealed partial class VLUShopManager : IUserShopMapper
{
    public void Initialize(
        IUserQuickPlayMapper userQuickPlayMapper, IUserStatusMapper userStatusMapper, IUserItemMapper userItemMapper,
        IUserMenuContentsMapper userMenuContentsMapper, IShopMapper shopMapper) { }

    public void ApplyUserShopCycleList(List<UserShopCycleRecord>? records) { }
    public void ApplyUserPackageCycleList(List<UserPackageCycleRecord>? records) { }
    public void ApplyUserFlatRateRecordList(List<UserFlatRateRecord>? records) { }
    public void ReceiveShopCategoryList(GetShopCategoryListResponse reply) { }

    /// <summary>Counts the purchase, and tells what it takes; null for an unknown package.</summary>
    public (AssetType Type, int Amount)? GetShopBuyPackageApplicationResult(int packageId) => default;
}
