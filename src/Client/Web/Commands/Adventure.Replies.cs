using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>When an adventure runs. One without an end runs for ever.</summary>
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
    public bool IsOpenPermanently => EndDate == DateTime.MinValue;

    public int GetRemainTime() => IsOpen ? (int)(EndDate - ServerTimeHelper.GetTime()).TotalSeconds : 0;

    public int GetRemainTimeToOpen() =>
        !IsOpen && WillBeOpen ? (int)(StartDate - ServerTimeHelper.GetTime()).TotalSeconds : -1;
}
// csharpier-ignore-start

/// <summary>The adventures that there are.</summary>
public sealed class GetAdventureSeasonResponse
{
    [JsonPropertyName("seasonInfo")] public List<SeasonInfo>? SeasonInfos { get; set; }
}

/// <summary>The action points, and the seconds to the next state.</summary>
[SnakeCase]
public sealed class AdventureAsset
{
    public int AP { get; set; }
    [JsonPropertyName("exchange_count")] public int APExchageCount { get; set; }
    public int RemainTime { get; set; }
}

/// <summary>The adventures with the action points.</summary>
public sealed class GetAdventureInfoResponse
{
    [JsonPropertyName("seasonInfo")] public List<SeasonInfo>? SeasonInfos { get; set; }
    [JsonPropertyName("adventureAsset")] public AdventureAsset? AdventureAsset { get; set; }
}
// csharpier-ignore-end

/// <summary>Where the player and the legend stand, and whom she has beaten.</summary>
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

    /// <summary>Stars are counted where they were earned.</summary>
    public void UpdateAsset(int addStarCount, int addRivalKillCount, int addLegendKillCount)
    {
        RivalKillCount += addRivalKillCount;
        LegendKillCount += addLegendKillCount;
    }
}
// csharpier-ignore-start

/// <summary>The state of an adventure with all its places.</summary>
public sealed class GetAdventureRecordListResponse
{
    [JsonPropertyName("seasonAsset")] public AdventureSeasonAsset? SeasonAsset { get; set; }
    [JsonPropertyName("adventureRecordList")] public List<AdventureStageRecord>? AdventureRecord { get; set; }
}

/// <summary>How the player judged on a place.</summary>
[SnakeCase]
public sealed class GetAdventureUserPatternResponse : UserPattern
{
    public int SeasonId { get; set; }
    public int StageId { get; set; }
    public int Score { get; set; }
    public int ClearType { get; set; }
}

/// <summary>What a play of an adventure brought.</summary>
[SnakeCase]
public sealed class AdventureResultResponse
{
    public int StarCount { get; set; }
    [YesNo] public bool ClearYN { get; set; }
    public List<Reward>? RewardList { get; set; }
    public List<Reward>? KillRewardList { get; set; }
}
// csharpier-ignore-end
