using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>All adventure seasons.</summary>
public sealed class GetAdventureSeasonResponse
{
    [JsonPropertyName("seasonInfo")] public List<SeasonInfo> SeasonInfos { get; set; } = [];
}

/// <summary>The player's action points, which are needed to move on the map of an adventure.</summary>
[SnakeCase]
public sealed class AdventureAsset
{
    public int AP { get; set; }

    /// <summary>How often the player has exchanged items for action points in the current period.</summary>
    [JsonPropertyName("exchange_count")] public int APExchageCount { get; set; }

    /// <summary>Seconds until this data has to be reloaded.</summary>
    public int RemainTime { get; set; }
}

/// <summary>All adventure seasons, and the player's action points.</summary>
public sealed class GetAdventureInfoResponse
{
    [JsonPropertyName("seasonInfo")] public List<SeasonInfo> SeasonInfos { get; set; } = [];
    [JsonPropertyName("adventureAsset")] public AdventureAsset AdventureAsset { get; set; } = new();
}
// csharpier-ignore-end

/// <summary>
/// The state of an adventure season: the positions of the player and of the legend boss on the map, and the defeated
/// opponents.
/// </summary>
[SnakeCase]
public sealed class AdventureSeasonAsset
{
    public int SeasonID { get; set; }
    public int TotalStarCount { get; set; }
    public int MyStageId { get; set; }
    public int LegendStageId { get; set; }
    public int LegendKillCount { get; set; }
    public int RivalKillCount { get; set; }

    [JsonPropertyName("clear_all_yn"), YesNo]
    public bool ClearAll { get; set; }
}

// csharpier-ignore-start
/// <summary>The state of an adventure season and of all its stages.</summary>
public sealed class GetAdventureRecordListResponse
{
    [JsonPropertyName("seasonAsset")] public AdventureSeasonAsset SeasonAsset { get; set; } = new();
    [JsonPropertyName("adventureRecordList")] public List<AdventureStageRecord> AdventureRecord { get; set; } = [];
}

/// <summary>How precisely the player has hit the notes of a stage.</summary>
[SnakeCase]
public sealed class GetAdventureUserPatternResponse : UserPattern
{
    public int SeasonId { get; set; }
    public int StageId { get; set; }
    public int Score { get; set; }
    public int ClearType { get; set; }
}

/// <summary>The result of a play on a stage, and its rewards.</summary>
[SnakeCase]
public sealed class AdventureResultResponse
{
    public int StarCount { get; set; }
    [YesNo] public bool ClearYN { get; set; }
    public List<Reward> RewardList { get; set; } = [];

    /// <summary>
    /// The rewards for a defeated rival or legend. If this is null, the map still shows earlier ones that the player has
    /// not seen yet.
    /// </summary>
    public List<Reward>? KillRewardList { get; set; }
}
// csharpier-ignore-end
