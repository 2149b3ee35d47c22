using Velmora.Data;

namespace Velmora;

/// <summary>Something that the shop sells, as screens show it. What the server hasn't told is null.</summary>
public sealed class ShopItemData
{
    public ShopUI? ShopUI { get; set; }
    public PackageBase? PackageBase { get; set; }

    /// <summary>Null for what isn't paid with real money.</summary>
    public PackageStoreBase? PackageStoreBase { get; set; }

    /// <summary>When it is on sale; null for always.</summary>
    public PackageCycleBase? PackageCycleBase { get; set; }

    public IReadOnlyList<ProductBase> ProductBaseList { get; set; } = [];
    public UserShopCycleRecord? UserShopCycleRecord { get; set; }
    public UserPackageCycleRecord? UserPackageCycleRecord { get; set; }
    public UserFlatRateRecord? UserFlatRateRecord { get; set; }

    /// <summary>The product in the store that takes real money.</summary>
    public ISkuDetailRecord? SkuDetailRecored { get; set; }

    public bool IsNotForSale() => PackageBase?.PaymentType == PaymentType.None;
    public bool CanBuyPackage() => UserPackageCycleRecord is not { LimitCount: not 0 } cycle || cycle.Count < cycle.LimitCount;
}

/// <summary>A product of a store, with its price as players read it.</summary>
public interface ISkuDetailRecord
{
    string storeProductId { get; }
    string Price { get; }
    string StoreNation { get; }
}
