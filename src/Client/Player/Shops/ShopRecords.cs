using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>How often something may be bought in a cycle, and how often it was. A limit of 0 is none.</summary>
[SnakeCase]
public abstract class PurchaseCycle
{
    readonly DateTime receivedTime = ServerTimeHelper.GetTime();

    public string? LimitType { get; set; }
    public int LimitCount { get; set; }

    /// <summary>Nothing once another cycle has begun.</summary>
    public int Count
    {
        get => RemainTime > 0 && ServerTimeHelper.GetTime() >= receivedTime.AddSeconds(RemainTime) ? 0 : field;
        set;
    }
    public string? UpdDate { get; set; }
    public int RemainCount { get; set; }

    /// <summary>Seconds from the server's answer to the end of the cycle; 0 for none.</summary>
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
    readonly DateTime receivedTime = ServerTimeHelper.GetTime();

    public int FlatRateId { get; set; }
    public int PackageId { get; set; }

    /// <summary>With today.</summary>
    public int RemainDay
    {
        get => Math.Max(0, field - (ServerTimeHelper.GetTime().Date - receivedTime.Date).Days);
        set;
    }
}

/// <summary>A tab of the shop that is open.</summary>
public sealed class UserShopCategory
{
    [JsonPropertyName("category")]
    public ShopTabType ShopTabType { get; set; }
}
