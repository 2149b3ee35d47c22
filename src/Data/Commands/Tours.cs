using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The tours that are open, and those that are running.</summary>
public sealed class GetTourInfoResponse
{
    [JsonPropertyName("openingTourList")] public List<int> OpenTourList { get; set; } = [];
    [JsonPropertyName("runningTourList")] public List<RunningTour> RunningTourList { get; set; } = [];
    [JsonPropertyName("remainingSecTime")] public int RemainingSeconds { get; set; }
}

/// <summary>A running tour.</summary>
[SnakeCase]
public sealed class RunningTour
{
    public int Guid { get; set; }
    public int TourId { get; set; }

    // The IDs of the stars. An empty slot is 0.
    [JsonPropertyName("character_inven_id_1")] public int CharacterInvenId1 { get; set; }
    [JsonPropertyName("character_inven_id_2")] public int CharacterInvenId2 { get; set; }
    [JsonPropertyName("character_inven_id_3")] public int CharacterInvenId3 { get; set; }
    [JsonPropertyName("character_inven_id_4")] public int CharacterInvenId4 { get; set; }

    /// <summary>The account ID of the friend whose star takes part, or 0 if there is none.</summary>
    public int Fuid { get; set; }
    public int Performance { get; set; }
    public int TourBonus { get; set; }
    [JsonPropertyName("use_gold")] public int UsedGold { get; set; }
    public int DurationTime { get; set; }
    [ServerDate] public DateTime StartDate { get; set; }
    [JsonPropertyName("remain_second")] public int RemainingSeconds { get; set; }
}

/// <summary>The remaining time of a tour that has started.</summary>
[SnakeCase]
public sealed class StartTourResponse : StatusResponse
{
    public int TourId { get; set; }
    [JsonPropertyName("remain_second")] public int RemainingSeconds { get; set; }
}

/// <summary>The rewards and the experience of a finished tour.</summary>
[SnakeCase]
public sealed class FinishTourResponse : StatusResponse, IDataRewardProcess
{
    public int TourId { get; set; }
    [JsonPropertyName("rewardList")] public List<Reward> RewardList { get; set; } = [];
    [JsonPropertyName("additionalRewardList")] public List<Reward> AdditionalRewardList { get; set; } = [];
    public List<UserCharacterExp> CharacterExpList { get; set; } = [];
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
}
// csharpier-ignore-end
