using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The probabilities of the rewards of a casting.</summary>
public sealed class GetGachaProbListResponse
{
    [JsonPropertyName("gachaProbList")]
    public List<GachaProb> GachaProbList { get; set; } = [];
}

/// <summary>The probability of one kind of reward.</summary>
[SnakeCase]
public sealed class GachaProb
{
    public string ProductType { get; set; } = "";
    public int productGrade { get; set; }
    public string ProductClass { get; set; } = "";
    public int Prob { get; set; }
}

/// <summary>The castings whose probabilities are raised for some time.</summary>
public sealed class GetGachaProbUpEventResponse
{
    [JsonPropertyName("gachaIdList")]
    public List<GachaProbUpEvent> GachaProbUpEventList { get; set; } = [];
}

/// <summary>A period in which the probabilities of a casting are raised.</summary>
[SnakeCase]
public sealed class GachaProbUpEvent
{
    public int GachaId { get; set; }

    [ServerDate]
    public DateTime StartDate { get; set; }

    [ServerDate]
    public DateTime EndDate { get; set; }
}

/// <summary>
/// The casting event that makes some stars more probable. If the server sends no dates, the event is not open.
/// </summary>
[SnakeCase]
public sealed class GetPickupGachaListResponse
{
    // csharpier-ignore-start
    public int EventId { get; set; }
    public string Title { get; set; } = "";
    [JsonPropertyName("start_date"), ServerDate] public DateTime StartDateTime { get; set; } = DateTime.MaxValue;
    [JsonPropertyName("end_date"), ServerDate] public DateTime EndDateTime { get; set; }

    /// <summary>Null if nothing has changed.</summary>
    [JsonPropertyName("pickupGachaList")] public List<PickupGachaCharId>? PickUpGachaList { get; set; }
    // csharpier-ignore-end
}

/// <summary>A star that a casting event makes more probable.</summary>
[SnakeCase]
public sealed class PickupGachaCharId
{
    public int Sequence { get; set; }
    public int CharacterId { get; set; }
}

// csharpier-ignore-start
/// <summary>The free draws of each casting.</summary>
public sealed class GetGachaFreeStatusResponse
{
    [JsonPropertyName("gacha_record_list")] public List<UserGachaFreeStatus> GachaFreeStatusList { get; set; } = [];
}

/// <summary>The rewards that were drawn.</summary>
[SnakeCase]
public sealed class PerformGachaResponse : StatusResponse
{
    public bool IsFree { get; set; }

    /// <summary>What the draw has cost. Only set if the request asks for it, for tests.</summary>
    [JsonPropertyName("debug_use_asset")] public List<Reward> UseAsset { get; set; } = [];
    [JsonPropertyName("reward_list")] public List<Reward> PerformGachaRewardList { get; set; } = [];
}

/// <summary>The star that was scouted.</summary>
public sealed class PerformScoutResponse : StatusResponse
{
    [JsonPropertyName("reward_list")] public List<PerformScoutReward> PerformGachaRewardList { get; set; } = [];
}

/// <summary>The scouted star. Unlike other rewards, it is always a single one.</summary>
[SnakeCase]
public sealed class PerformScoutReward
{
    public RewardType Type { get; set; }
    public int Id { get; set; }
    public int Value { get; set; }
    public CharacterValue characterValue { get; set; } = new();

    /// <summary>Contains the ID of the new star in the player's inventory.</summary>
    [SnakeCase]
    public sealed class CharacterValue
    {
        public int InvenId { get; set; }
    }
}

/// <summary>Whether the bonus was granted, and whether it was sent by mail.</summary>
[SnakeCase]
public sealed class GetGachaBonusResponse : StatusResponse
{
    public bool IsMail { get; set; }
}

/// <summary>The slots of the lucky box.</summary>
[SnakeCase]
public sealed class GetRouletteListResponse
{
    public List<RouletteList> RouletteList { get; set; } = [];

    /// <summary>Seconds until the slots change.</summary>
    [JsonPropertyName("remain_time")] public int RemainingTime { get; set; }
}

/// <summary>A slot of the lucky box.</summary>
[SnakeCase]
public sealed class RouletteList
{
    public int Sequence { get; set; }
    public int RouletteId { get; set; }
}

/// <summary>The free draws from the lucky box. Times are in seconds.</summary>
[SnakeCase]
public sealed class GetRouletteFreeStatusResponse
{
    public int Count { get; set; }
    [JsonPropertyName("remain_time")] public int RemainingTime { get; set; }
    public int Cooltime { get; set; }
}
// csharpier-ignore-end

/// <summary>The slot that was drawn from the lucky box, and its rewards.</summary>
[SnakeCase]
public sealed class PerformRouletteResponse
{
    public int Sequence { get; set; }
    public int RouletteId { get; set; }
    public int Cooltime { get; set; }
    public List<Reward> RewardList { get; set; } = [];
}
