using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>How often the player can still buy the offers of the shops.</summary>
public sealed class GetShopCycleRecored
{
    /// <summary>Null if nothing has changed.</summary>
    [JsonPropertyName("package_cycle_record_status")] public List<UserShopCycleRecord>? UserShopCycleRecordList { get; set; }
}

/// <summary>How often the player can still buy the packages.</summary>
public sealed class GetPackageCycleRecored
{
    /// <summary>Null if nothing has changed.</summary>
    [JsonPropertyName("package_cycle_record_status")] public List<UserPackageCycleRecord>? UserPackageCycleRecordList { get; set; }
}

/// <summary>The contents of a package that the player has bought.</summary>
[SnakeCase]
public sealed class BuyPackage : StatusResponse
{
    public List<Reward> RewardList { get; set; } = [];
}

/// <summary>The player's passes, which give rewards on several days.</summary>
public sealed class GetFlatRateRecordResponse
{
    /// <summary>Null if nothing has changed.</summary>
    [JsonPropertyName("flat_rate_record")] public List<UserFlatRateRecord>? UserFlatRateRecordList { get; set; }
}

/// <summary>The categories of the shop.</summary>
public sealed class GetShopCategoryListResponse
{
    [JsonPropertyName("category_list")] public List<UserShopCategory> ShopCategoryList { get; set; } = [];
}

/// <summary>The shops, and whether they are open.</summary>
public sealed class GetShopInfoResponse
{
    [JsonPropertyName("shopList")] public List<ShopOpenStatus> ShopList { get; set; } = [];
}

/// <summary>A shop, and whether it is open.</summary>
[SnakeCase]
public sealed class ShopOpenStatus
{
    public string Name { get; set; } = "";
    [JsonPropertyName("openYN"), YesNo] public bool OpenYN { get; set; }
}

/// <summary>Orders that have been paid but not delivered yet.</summary>
public sealed class GetUnpaidUserCpListResponse
{
    [JsonPropertyName("unpaid_cp_list")] public List<InvoiceInfo> UnPaidInvoiceList { get; set; } = [];
}

/// <summary>An order that has been paid but not delivered yet.</summary>
public sealed class InvoiceInfo
{
    /// <summary>The ID of the package.</summary>
    [JsonPropertyName("productid")] public string ProductId { get; set; } = "";
    [JsonPropertyName("orderid")] public string OrderId { get; set; } = "";
}
// csharpier-ignore-end
