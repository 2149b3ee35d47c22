using Velmora.Data;

namespace Velmora;

/// <summary>Something that the shop sells, as screens show it. What the server hasn't told is null.</summary>
public sealed partial class ShopItemData
{
    public ShopUI? ShopUI { get; set; }
    public PackageBase? PackageBase { get; set; }
    public UserShopCycleRecord? UserShopCycleRecord { get; set; }
    public UserPackageCycleRecord? UserPackageCycleRecord { get; set; }
    public UserFlatRateRecord? UserFlatRateRecord { get; set; }

    /// <summary>The product in the store that takes real money.</summary>
    public ISkuDetailRecord? SkuDetailRecored { get; set; }
}

/// <summary>A product of a store, with its price as players read it.</summary>
public interface ISkuDetailRecord
{
    string storeProductId { get; }
    string Price { get; }
    string StoreNation { get; }
}
