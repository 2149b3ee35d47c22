using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

// csharpier-ignore-start

/// <summary>The limits of the shops.</summary>
public sealed class GetShopCycleRecored
{
    [JsonPropertyName("package_cycle_record_status")] public List<UserShopCycleRecord>? UserShopCycleRecordList { get; set; }
}

/// <summary>The limits of the packages, under the same key.</summary>
public sealed class GetPackageCycleRecored
{
    [JsonPropertyName("package_cycle_record_status")] public List<UserPackageCycleRecord>? UserPackageCycleRecordList { get; set; }
}

/// <summary>What a package brought.</summary>
[SnakeCase]
public sealed class BuyPackage : StatusResponse
{
    public List<Reward>? RewardList { get; set; }
}

/// <summary>The passes of the player.</summary>
public sealed class GetFlatRateRecordResponse
{
    [JsonPropertyName("flat_rate_record")] public List<UserFlatRateRecord>? UserFlatRateRecordList { get; set; }
}

/// <summary>The tabs of the shop.</summary>
public sealed class GetShopCategoryListResponse
{
    [JsonPropertyName("category_list")] public List<UserShopCategory>? ShopCategoryList { get; set; }
}

/// <summary>Which shops are open.</summary>
public sealed class GetShopInfoResponse
{
    [JsonPropertyName("shopList")] public List<ShopOpenStatus>? ShopList { get; set; }
}

/// <summary>One of them.</summary>
[SnakeCase]
public sealed class ShopOpenStatus
{
    public string? Name { get; set; }
    [JsonPropertyName("openYN"), YesNo] public bool OpenYN { get; set; }
}

/// <summary>Orders that were paid and not delivered.</summary>
public sealed class GetUnpaidUserCpListResponse
{
    [JsonPropertyName("unpaid_cp_list")] public List<InvoiceInfo>? UnPaidInvoiceList { get; set; }
}

/// <summary>One such order. The product is a package number.</summary>
public sealed class InvoiceInfo
{
    [JsonPropertyName("productid")] public string? ProductId { get; set; }
    [JsonPropertyName("orderid")] public string? OrderId { get; set; }
}
// csharpier-ignore-end
