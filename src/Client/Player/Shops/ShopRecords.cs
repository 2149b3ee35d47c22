using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>How often something may be bought in a cycle, and how often it was. A limit of 0 is none.</summary>
[SnakeCase]
public abstract class PurchaseCycle
{
    public string? LimitType { get; set; }
    public int LimitCount { get; set; }
    public int Count { get; set; }
    public string? UpdDate { get; set; }
    public int RemainCount { get; set; }
    public int RemainTime { get; set; }

    public bool IsReached => LimitCount > 0 && Count >= LimitCount;
}

/// <summary>The limit of a whole shop.</summary>
[SnakeCase]
public sealed class UserShopCycleRecord : PurchaseCycle
{
    public int ShopId { get; set; }
}

/// <summary>The limit of a package.</summary>
[SnakeCase]
public sealed class UserPackageCycleRecord : PurchaseCycle
{
    public int PackageId { get; set; }
}

/// <summary>A pass that gives something every day for as long as it lasts.</summary>
[SnakeCase]
public sealed class UserFlatRateRecord
{
    public int FlatRateId { get; set; }
    public int PackageId { get; set; }
    public int RemainDay { get; set; }
}

/// <summary>A tab of the shop that is open.</summary>
public sealed class UserShopCategory
{
    [JsonPropertyName("category")] public ShopTabType ShopTabType { get; set; }
}
