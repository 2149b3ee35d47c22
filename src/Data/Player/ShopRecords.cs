using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A limit for purchases within a period, such as a day, and the number of purchases so far.</summary>
[SnakeCase]
public abstract class PurchaseCycle
{
    public string LimitType { get; set; } = "";

    /// <summary>Maximum number of purchases in each period, or 0 if there is no limit.</summary>
    public int LimitCount { get; set; }

    /// <summary>Number of purchases in the period.</summary>
    public int Count { get; set; }
    public string UpdDate { get; set; } = "";
    public int RemainCount { get; set; }

    /// <summary>
    /// Seconds from the reply of the server to the end of the period, or 0 if the period doesn't end.
    /// </summary>
    public int RemainTime { get; set; }

    /// <summary>When the game has received the record. Unset on the server.</summary>
    [JsonIgnore] public DateTime ReceivedTime { get; set; }
}

/// <summary>The purchase limit of a whole shop.</summary>
[SnakeCase]
public sealed class UserShopCycleRecord : PurchaseCycle
{
    public int ShopId { get; set; }
}

/// <summary>The purchase limit of a package.</summary>
[SnakeCase]
public sealed class UserPackageCycleRecord : PurchaseCycle
{
    public int PackageId { get; set; }
}

/// <summary>A pass that grants a reward on each day of its duration.</summary>
[SnakeCase]
public sealed class UserFlatRateRecord
{
    public int FlatRateId { get; set; }
    public int PackageId { get; set; }

    /// <summary>Remaining days at the time of the reply, including that day.</summary>
    public int RemainDay { get; set; }

    /// <summary>When the game has received the record. Unset on the server.</summary>
    [JsonIgnore] public DateTime ReceivedTime { get; set; }
}

/// <summary>A tab of the shop that is available.</summary>
public sealed class UserShopCategory
{
    [JsonPropertyName("category")] public ShopTabType ShopTabType { get; set; }
}
// csharpier-ignore-end
