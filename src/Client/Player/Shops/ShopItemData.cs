using Velmora.Data;

namespace Velmora;

/// <summary>
/// An offer of the shop: its table rows together with the player's purchases. Records that the server hasn't sent are
/// null.
/// </summary>
public sealed class ShopItemData
{
    public ShopUI? ShopUI { get; set; }
    public PackageBase? PackageBase { get; set; }

    /// <summary>Null if the package is not sold for real money.</summary>
    public PackageStoreBase? PackageStoreBase { get; set; }

    /// <summary>The period in which the package is sold, or null if it is always available.</summary>
    public PackageCycleBase? PackageCycleBase { get; set; }

    public IReadOnlyList<ProductBase> ProductBaseList { get; set; } = [];
    public UserShopCycleRecord? UserShopCycleRecord { get; set; }
    public UserPackageCycleRecord? UserPackageCycleRecord { get; set; }
    public UserFlatRateRecord? UserFlatRateRecord { get; set; }

    /// <summary>The product in the store, or null if the package is not sold for real money.</summary>
    public ISkuDetailRecord? SkuDetailRecored { get; set; }

    /// <summary>The tab that contains the offer. Special packages share the tab of the other packages.</summary>
    public ShopTabType Tab =>
        ShopUI?.ShopTabType switch
        {
            null or ShopTabType.Special => ShopTabType.Package,
            { } tab => tab,
        };

    /// <summary>
    /// The limit that applies to the offer, or null if there is none. The limit of the shop takes precedence over that
    /// of the package.
    /// </summary>
    public PurchaseCycle? Limit => (PurchaseCycle?)UserShopCycleRecord ?? UserPackageCycleRecord;

    /// <summary>
    /// Whether the player has reached the limit. A daily pass has no limit, but can't be bought again while it is
    /// active.
    /// </summary>
    public bool IsSoldOut => Limit is { } limit ? limit.IsReached : UserFlatRateRecord is { CurrentRemainDay: >= 1 };

    public bool IsNotForSale() => PackageBase?.PaymentType == PaymentType.None;

    public bool CanBuyPackage() => UserPackageCycleRecord is not { IsReached: true };
}

/// <summary>A product of a store that sells for real money.</summary>
public interface ISkuDetailRecord
{
    string storeProductId { get; }

    /// <summary>The formatted price with its currency.</summary>
    string Price { get; }
    string StoreNation { get; }
}
