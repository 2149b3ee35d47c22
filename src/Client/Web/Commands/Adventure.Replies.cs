using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The period in which an adventure season is open.</summary>
[SnakeCase]
public sealed class SeasonInfo : IAdventureSeasonInfo
{
    public int SeasonID { get; set; }

    [ServerDate]
    public DateTime StartDate { get; set; } = DateTime.MaxValue;

    [ServerDate]
    public DateTime EndDate { get; set; }

    public bool WillBeOpen => StartDate > ServerTimeHelper.GetTime();
    public bool IsClosed => EndDate <= ServerTimeHelper.GetTime();
    public bool IsOpen => StartDate < ServerTimeHelper.GetTime() && (IsOpenPermanently || !IsClosed);

    /// <summary>Whether the season has no end.</summary>
    public bool IsOpenPermanently => EndDate == DateTime.MinValue;

    /// <summary>Returns the seconds until the end of the season, or 0 if it isn't open.</summary>
    public int GetRemainTime() => IsOpen ? (int)(EndDate - ServerTimeHelper.GetTime()).TotalSeconds : 0;

    /// <summary>Returns the seconds until the season opens, or -1 if it has already opened.</summary>
    public int GetRemainTimeToOpen() =>
        !IsOpen && WillBeOpen ? (int)(StartDate - ServerTimeHelper.GetTime()).TotalSeconds : -1;
}

// csharpier-ignore-start
/// <summary>All adventure seasons.</summary>
public sealed class GetAdventureSeasonResponse
{
    [JsonPropertyName("seasonInfo")] public List<SeasonInfo>? SeasonInfos { get; set; }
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
    [JsonPropertyName("seasonInfo")] public List<SeasonInfo>? SeasonInfos { get; set; }
    [JsonPropertyName("adventureAsset")] public AdventureAsset? AdventureAsset { get; set; }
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

    public void UpdateMyPosition(int stageId) => MyStageId = stageId;

    /// <summary>
    /// Adds the result of a play. The number of stars is ignored, because it is counted in the record of each stage.
    /// </summary>
    public void UpdateAsset(int addStarCount, int addRivalKillCount, int addLegendKillCount)
    {
        RivalKillCount += addRivalKillCount;
        LegendKillCount += addLegendKillCount;
    }
}

// csharpier-ignore-start
/// <summary>The state of an adventure season and of all its stages.</summary>
public sealed class GetAdventureRecordListResponse
{
    [JsonPropertyName("seasonAsset")] public AdventureSeasonAsset? SeasonAsset { get; set; }
    [JsonPropertyName("adventureRecordList")] public List<AdventureStageRecord>? AdventureRecord { get; set; }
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
    public List<Reward>? RewardList { get; set; }
    public List<Reward>? KillRewardList { get; set; }
}
// csharpier-ignore-end
