using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The level, the balances and other data of the account.</summary>
[SnakeCase]
public sealed record GetGameAssetResponse : GameAsset
{
    public int LastStageId { get; init; }
    public int TotalStar { get; init; }
}

// csharpier-ignore-start
/// <summary>The balance of the premium currency.</summary>
public sealed class GetGameAssetCashResponse
{
    /// <summary>Null if the balance has not changed.</summary>
    [JsonPropertyName("cashInfo")] public CashInfo? CurrentCashInfo { get; set; }
}

/// <summary>The balance of the premium currency, which can be bought or received as a reward.</summary>
[SnakeCase]
public sealed class CashInfo
{
    public int Guid { get; set; }

    /// <summary>The whole balance.</summary>
    public int Cash { get; set; }

    /// <summary>The part of the balance that was bought.</summary>
    public int ChargedCash { get; set; }
}

/// <summary>The items that the player owns.</summary>
public sealed class GetItemInvenListResponse
{
    [JsonPropertyName("itemInvenList")] public List<UserItem> ItemList { get; set; } = [];
}

/// <summary>The star pieces that the player owns.</summary>
public sealed class GetCharacterPieceInvenListResponse
{
    [JsonPropertyName("characterPieceInvenList")] public List<UserCharacterPiece> CharacterPieceInvenList { get; set; } = [];
}
// csharpier-ignore-end

/// <summary>The number of players in each region.</summary>
[SnakeCase]
public sealed class GetRegionCountListResponse
{
    public int TotalCount { get; set; }
    public List<RegionCountInfo> RegionList { get; set; } = [];
}

/// <summary>The number of players in one region.</summary>
[SnakeCase]
public sealed class RegionCountInfo
{
    public int RegionId { get; set; }
    public int Count { get; set; }
}
