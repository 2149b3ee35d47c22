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

    /// <summary>Where the shop shows it; special packages are packages.</summary>
    public ShopTabType Tab => ShopUI?.ShopTabType is { } tab and not ShopTabType.Special ? tab : ShopTabType.Package;

    /// <summary>
    /// The limit of the whole shop counts before that of the package. A pass can be bought again once it is over.
    /// </summary>
    public PurchaseCycle? Limit => (PurchaseCycle?)UserShopCycleRecord ?? UserPackageCycleRecord;
    public bool IsSoldOut => Limit is { } limit ? limit.IsReached : UserFlatRateRecord is { RemainDay: >= 1 };

    public bool IsNotForSale() => PackageBase?.PaymentType == PaymentType.None;

    public bool CanBuyPackage() => UserPackageCycleRecord is not { IsReached: true };
}

/// <summary>A product of a store, with its price as players read it.</summary>
public interface ISkuDetailRecord
{
    string storeProductId { get; }
    string Price { get; }
    string StoreNation { get; }
}
