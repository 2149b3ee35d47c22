namespace Velmora.Data;

/// <summary>What the shops sell.</summary>
public sealed partial class VLMShopManager() : TableManager("Shop"),
    IShopMapper, ICharacterInvenMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public PackageBase? GetPackageBase(int packageId) => null;
    public PackageCycleBase? GetPackageCycleListFromPackageId(int packageId) => null;
    public IReadOnlyList<int> GetProductIdList(int packageId) => [];
    public IReadOnlyList<ShopUI> GetShopUIList() => [];
    public IReadOnlyList<PackageUI> GetPackageUIList() => [];
    public ShopUI? GetShopUI(int packageId) => null;
    public ProductBase? GetProductBase(int productId) => null;
    public PackageStoreBase? GetPackageStoreBase(int packageId) => null;
    public IReadOnlyList<PackageStoreBase> GetPackageStoreBaseList() => [];

    public BuyInvenBase? GetBuyInvenBase(int index) => null;
}
