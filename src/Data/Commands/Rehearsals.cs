using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The player's rehearsals of the week.</summary>
public sealed class GetRehearsalInfoResponse
{
    [JsonPropertyName("rehearsalInfo")] public RehearsalInfo RehearsalInfo { get; set; } = new();
}

/// <summary>The number of rehearsals, and their songs.</summary>
public sealed class RehearsalInfo
{
    [JsonPropertyName("assetInfo")] public RehearsalAssetInfo Asset { get; set; } = new();
    [JsonPropertyName("recordInfo")] public List<RehearsalRecordInfo> Record { get; set; } = [];
}

/// <summary>The number of rehearsals of the week, and whether the reward has been received.</summary>
[SnakeCase]
public sealed class RehearsalAssetInfo
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    public int PlayCount { get; set; }
    [YesNo] public bool RewardYN { get; set; }
}

/// <summary>A song of the rehearsals, and the player's result.</summary>
[SnakeCase]
public sealed class RehearsalRecordInfo
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    public int Sequence { get; set; }
    public int SongId { get; set; }
    public string Difficulty { get; set; } = "";
    public int Score { get; set; }
    [YesNo] public bool PlayYN { get; set; }
}

/// <summary>Whether the player has received a reward for a rehearsal, and its amount.</summary>
[SnakeCase]
public sealed class RehearsalResultResponse : StatusResponse
{
    [JsonPropertyName("rewardYN"), YesNo] public bool RewardYN { get; set; }
    public int PeakPoint { get; set; }
}
// csharpier-ignore-end
