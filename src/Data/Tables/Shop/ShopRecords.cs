using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A shop, and how often players can buy there.</summary>
public sealed class ShopBase
{
    [CsvColumn("shop_id")] public int ShopId { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("type")] public ShopType ShopType { get; set; }
    [CsvColumn("limit_type")] public LimitType LimitType { get; set; }
    [CsvColumn("limit_count")] public int LimitCount { get; set; }
}

/// <summary>A package that a shop sells. It contains one or more products.</summary>
public sealed class PackageBase
{
    [CsvColumn("package_id")] public int PackageId { get; set; }
    [CsvColumn("shop_id")] public int ShopId { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    [CsvColumn("event_type")] public PackageEventType EventType { get; set; }
    [CsvColumn("benefit")] public int BeneFit { get; set; }
    [CsvColumn("type")] public PaymentType PaymentType { get; set; }
    [CsvColumn("cost")] public int Cost { get; set; }
    [CsvColumn("limit_type")] public LimitType LimitType { get; set; }
    [CsvColumn("limit_count")] public int LimitCount { get; set; }
}

/// <summary>A product that belongs to a package.</summary>
public sealed class PackageProductBase
{
    [CsvColumn("package_product_id")] public int PackageProductId { get; set; }
    [CsvColumn("package_id")] public int PackageId { get; set; }
    [CsvColumn("product_id")] public int ProductId { get; set; }
}

/// <summary>A product: something that the buyer of a package gets.</summary>
public sealed class ProductBase
{
    [CsvColumn("product_id")] public int ProductId { get; set; }
    [CsvColumn("goods_type")] public GoodsType GoodsType { get; set; }
    [CsvColumn("goods_id")] public int GoodsId { get; set; }
    [CsvColumn("goods_value")] public int GoodsValue { get; set; }
    [CsvColumn("goods_bonus_value")] public int GoodsBonusValue { get; set; }
    [CsvColumn("give_type")] public GiveType GiveType { get; set; }
}

/// <summary>The IDs and prices of a package in the app stores, which sell it for real money.</summary>
public sealed class PackageStoreBase
{
    [CsvColumn("package_id")] public int PackageId { get; set; }
    [CsvColumn("store_product_id_and")] public string StoreProductIdAndroid { get; set; } = "";
    [CsvColumn("price_and")] public int PriceAndroid { get; set; }
    [CsvColumn("store_product_id_ios")] public string StoreProductIdiOS { get; set; } = "";
    [CsvColumn("price_ios")] public float PriceiOS { get; set; }

    // The following properties are set after loading.

    /// <summary>The ID of the package in the store of this platform.</summary>
    public string StoreProductIdCurrent { get; set; } = "";

    /// <summary>The price in US dollars that is reported as revenue.</summary>
    public float DefaultPriceUSD { get; set; }

    /// <summary>The price that is passed to the payment service of the publisher.</summary>
    public float HalvexPrice { get; set; }
}

/// <summary>The period and the days of the week in which a package is on sale.</summary>
public sealed partial class PackageCycleBase
{
    [CsvColumn("package_cycle_id")] public int PackageCycleId { get; set; }
    [CsvColumn("package_id")] public int PackageId { get; set; }
    [CsvColumn("day_of_week")] public string DayOfWeek { get; set; } = "";
    [CsvColumn("start_date")] public CustomDateTime StartDate { get; set; } = new(false, default);
    [CsvColumn("end_date")] public CustomDateTime EndDate { get; set; } = new(false, default);
}

/// <summary>The entry of a package in the shop.</summary>
public sealed class ShopUI
{
    [CsvColumn("package_id")] public int PackageId { get; set; }
    [CsvColumn("shop_tab_type")] public ShopTabType ShopTabType { get; set; }
    [CsvColumn("event_type")] public PackageEventType EventType { get; set; }
    [CsvColumn("shop_tab_name")] public string ShopTabName { get; set; } = "";
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("sub_name")] public string SubName { get; set; } = "";
    [CsvColumn("sub_text")] public string SubText { get; set; } = "";
    [CsvColumn("event_text")] public string EventText { get; set; } = "";
    [CsvColumn("discount_rate")] public string DiscountRate { get; set; } = "";
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    [CsvColumn("is_new")] public CustomBoolean IsNew { get; set; }
    [CsvColumn("sequence")] public int Sequence { get; set; }
}

/// <summary>The texts and the image of a package.</summary>
public sealed class PackageUI
{
    [CsvColumn("package_id")] public int PackageId { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("value")] public string Value { get; set; } = "";
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
}

/// <summary>An offer for more inventory slots, for stars or teachers.</summary>
public sealed class BuyInvenBase
{
    [CsvColumn("buy_inven_id")] public int BuyInvenId { get; set; }
    [CsvColumn("type")] public InvenType InvenType { get; set; }
    [CsvColumn("count")] public int Count { get; set; }
    [CsvColumn("cash")] public int Cash { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
    [CsvColumn("amount")] public int Amount { get; set; }
}
// csharpier-ignore-end
