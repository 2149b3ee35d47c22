/*
 * Holds the shop tables in memory and answers lookups by package, product or row position.
 * GetLoadBatches hands out all tables as one batch, and the code after its yield runs only when
 * the caller asks for the next batch. That code groups the product ids by package and fills
 * derived price fields in the store rows. Lookups that rely on either need the enumeration to have
 * run to its end.
 */
namespace Velmora.Data;

/// <summary>The tables of the shops and of what they sell.</summary>
public sealed class VLMShopManager() : TableManager("Shop"), IShopMapper, ICharacterInvenMapper
{
    readonly GameTable<int, ShopBase> shops = new(
        "Shop/vl2_bt_shop",
        static row => row.ShopId,
        DuplicateKeys.KeepFirst
    );
    /// <summary>
    /// These rows have no key, so GetBuyInvenBase finds them by their position in the table.
    /// </summary>
    readonly GameTable<BuyInvenBase> inventoryOffers = new("Shop/vl2_bt_buy_inven");
    readonly GameTable<int, PackageBase> packages = new(
        "Shop/vl2_bt_package",
        static row => row.PackageId,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, PackageCycleBase> cycles = new(
        "Shop/vl2_bt_package_cycle",
        static row => row.PackageId,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, PackageStoreBase> storeProducts = new(
        "Shop/vl2_bt_package_store",
        static row => row.PackageId,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, ProductBase> products = new("Shop/vl2_bt_product", static row => row.ProductId);
    /// <summary>
    /// A package can have several products, so PackageId can't be a unique key here;
    /// GetProductIdList reads productsByPackage instead.
    /// </summary>
    readonly GameTable<PackageProductBase> packageProducts = new("Shop/vl2_bt_package_product");
    readonly GameTable<int, ShopUI> shopEntries = new("Shop/shopUI_", static row => row.PackageId);
    readonly GameTable<PackageUI> packageEntries = new("Shop/packageUI_");

    /// <summary>
    /// Starts without rows so that the field is never null, and is replaced as a whole after
    /// loading.
    /// </summary>
    RowGroups<int, int> productsByPackage = new([]);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return
        [
            shops,
            inventoryOffers,
            packages,
            cycles,
            storeProducts,
            products,
            packageProducts,
            shopEntries,
            packageEntries,
        ];
        // Rows with the packages and products (7, 70) and (7, 71) put 70 and 71 in the group of
        // package 7.
        productsByPackage = new(packageProducts.Rows.Select(static row => (row.PackageId, row.ProductId)));
        foreach (var product in storeProducts.Rows)
        {
            // The rows are changed in place, so GetPackageStoreBase and GetPackageStoreBaseList
            // return the same objects with these values set.
            product.StoreProductIdCurrent = product.StoreProductIdAndroid;
            product.DefaultPriceUSD = product.PriceiOS; // Only the column for iOS contains US dollars.
            product.HalvexPrice = product.PriceAndroid;
        }
    }

    public PackageBase? GetPackageBase(int packageId) => packages.Find(packageId);

    public PackageCycleBase? GetPackageCycleListFromPackageId(int packageId) => cycles.Find(packageId);

    public IReadOnlyList<int> GetProductIdList(int packageId) => productsByPackage[packageId];

    public IReadOnlyList<ShopUI> GetShopUIList() => shopEntries.Rows;

    public IReadOnlyList<PackageUI> GetPackageUIList() => packageEntries.Rows;

    public ShopUI? GetShopUI(int packageId) => shopEntries.Find(packageId);

    public ProductBase? GetProductBase(int productId) => products.Find(productId);

    public PackageStoreBase? GetPackageStoreBase(int packageId) => storeProducts.Find(packageId);

    public IReadOnlyList<PackageStoreBase> GetPackageStoreBaseList() => storeProducts.Rows;

    /// <summary>
    /// The index counts from 0; a negative index or one past the last row gives null.
    /// </summary>
    public BuyInvenBase? GetBuyInvenBase(int index) => inventoryOffers.Rows.ElementAtOrDefault(index);
}
