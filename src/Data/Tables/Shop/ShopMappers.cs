namespace Velmora.Data;

public interface IShopMapper
{
    PackageBase? GetPackageBase(int packageId);

    /// <summary>Null for a package that is always on sale.</summary>
    PackageCycleBase? GetPackageCycleListFromPackageId(int packageId);

    IReadOnlyList<int> GetProductIdList(int packageId);
    IReadOnlyList<ShopUI> GetShopUIList();
    IReadOnlyList<PackageUI> GetPackageUIList();
    ShopUI? GetShopUI(int packageId);
    ProductBase? GetProductBase(int productId);
    PackageStoreBase? GetPackageStoreBase(int packageId);
    IReadOnlyList<PackageStoreBase> GetPackageStoreBaseList();
}

public interface ICharacterInvenMapper
{
    /// <summary>The offer after so many purchases; null when there are no more.</summary>
    BuyInvenBase? GetBuyInvenBase(int index);
}
