using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The account itself.</summary>
[SnakeCase]
public sealed record GetGameAssetResponse : GameAsset
{
    public int LastStageId { get; init; }
    public int TotalStar { get; init; }
}
// csharpier-ignore-start

/// <summary>How much of the premium currency is bought.</summary>
public sealed class GetGameAssetCashResponse
{
    [JsonPropertyName("cashInfo")] public CashInfo? CurrentCashInfo { get; set; }
}

/// <summary>The premium currency: all of it, and the bought part.</summary>
[SnakeCase]
public sealed class CashInfo
{
    public int Guid { get; set; }
    public int Cash { get; set; }
    public int ChargedCash { get; set; }

    public int FreeCash => Cash - ChargedCash;
}

/// <summary>The items that the player has.</summary>
public sealed class GetItemInvenListResponse
{
    [JsonPropertyName("itemInvenList")] public List<UserItem>? ItemList { get; set; }
}

/// <summary>The star pieces that the player has.</summary>
public sealed class GetCharacterPieceInvenListResponse
{
    [JsonPropertyName("characterPieceInvenList")] public List<UserCharacterPiece>? CharacterPieceInvenList { get; set; }
}
// csharpier-ignore-end

/// <summary>How many players live in each region.</summary>
[SnakeCase]
public sealed class GetRegionCountListResponse
{
    public int TotalCount { get; set; }
    public List<RegionCountInfo>? RegionList { get; set; }
}

/// <summary>The players of one region.</summary>
[SnakeCase]
public sealed class RegionCountInfo
{
    public int RegionId { get; set; }
    public int Count { get; set; }
}
