using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A limit for purchases within a period, such as a day, and the number of purchases so far.</summary>
[SnakeCase]
public abstract class PurchaseCycle
{
    readonly DateTime receivedTime = ServerTimeHelper.GetTime();

    public string? LimitType { get; set; }

    /// <summary>Maximum number of purchases in each period, or 0 if there is no limit.</summary>
    public int LimitCount { get; set; }

    /// <summary>Number of purchases in the current period. Becomes 0 when the period ends.</summary>
    public int Count
    {
        get => RemainTime > 0 && ServerTimeHelper.GetTime() >= receivedTime.AddSeconds(RemainTime) ? 0 : field;
        set;
    }
    public string? UpdDate { get; set; }
    public int RemainCount { get; set; }

    /// <summary>
    /// Seconds from the reply of the server to the end of the period, or 0 if the period doesn't end.
    /// </summary>
    public int RemainTime { get; set; }

    public bool IsReached => LimitCount > 0 && Count >= LimitCount;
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
    readonly DateTime receivedTime = ServerTimeHelper.GetTime();

    public int FlatRateId { get; set; }
    public int PackageId { get; set; }

    /// <summary>Remaining days, including today.</summary>
    public int RemainDay
    {
        get => Math.Max(0, field - (ServerTimeHelper.GetTime().Date - receivedTime.Date).Days);
        set;
    }
}

/// <summary>A tab of the shop that is available.</summary>
public sealed class UserShopCategory
{
    [JsonPropertyName("category")]
    public ShopTabType ShopTabType { get; set; }
}
