namespace Velmora.Data;

/// <summary>Finds what the shops sell.</summary>
public interface IShopMapper
{
    PackageBase? GetPackageBase(int packageId);

    /// <summary>Returns when a package is on sale, or null if it always is.</summary>
    PackageCycleBase? GetPackageCycleListFromPackageId(int packageId);

    IReadOnlyList<int> GetProductIdList(int packageId);
    IReadOnlyList<ShopUI> GetShopUIList();
    IReadOnlyList<PackageUI> GetPackageUIList();
    ShopUI? GetShopUI(int packageId);
    ProductBase? GetProductBase(int productId);
    PackageStoreBase? GetPackageStoreBase(int packageId);
    IReadOnlyList<PackageStoreBase> GetPackageStoreBaseList();
}

/// <summary>Finds the offers for more inventory slots.</summary>
public interface ICharacterInvenMapper
{
    /// <summary>Returns the offer after a number of purchases, or null if there are no more.</summary>
    BuyInvenBase? GetBuyInvenBase(int index);
}
