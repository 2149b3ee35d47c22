using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

// csharpier-ignore-start

/// <summary>The rehearsals of the week.</summary>
public sealed class GetRehearsalInfoResponse
{
    [JsonPropertyName("rehearsalInfo")] public RehearsalInfo? RehearsalInfo { get; set; }
}

/// <summary>How often the player rehearsed, and what.</summary>
public sealed class RehearsalInfo
{
    [JsonPropertyName("assetInfo")] public RehearsalAssetInfo? Asset { get; set; }
    [JsonPropertyName("recordInfo")] public List<RehearsalRecordInfo>? Record { get; set; }
}

/// <summary>The rehearsals so far.</summary>
[SnakeCase]
public sealed class RehearsalAssetInfo
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    public int PlayCount { get; set; }
    [YesNo] public bool RewardYN { get; set; }
}

/// <summary>One song of the rehearsal.</summary>
[SnakeCase]
public sealed class RehearsalRecordInfo
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    public int Sequence { get; set; }
    public int SongId { get; set; }
    public string? Difficulty { get; set; }
    public int Score { get; set; }
    [YesNo] public bool PlayYN { get; set; }
}

/// <summary>Whether a rehearsal was rewarded, and with how much.</summary>
[SnakeCase]
public sealed class RehearsalResultResponse : StatusResponse
{
    [JsonPropertyName("rewardYN"), YesNo] public bool RewardYN { get; set; }
    public int PeakPoint { get; set; }
}
// csharpier-ignore-end
