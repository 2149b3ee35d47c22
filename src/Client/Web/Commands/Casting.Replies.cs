using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>How likely a casting gives what.</summary>
public sealed class GetGachaProbListResponse
{
    [JsonPropertyName("gachaProbList")]
    public List<GachaProb>? GachaProbList { get; set; }
}

/// <summary>The weight of one kind of product.</summary>
[SnakeCase]
public sealed class GachaProb
{
    public string? ProductType { get; set; }
    public int productGrade { get; set; }
    public string? ProductClass { get; set; }
    public int Prob { get; set; }
}

/// <summary>The castings that give more for some time.</summary>
public sealed class GetGachaProbUpEventResponse
{
    [JsonPropertyName("gachaIdList")]
    public List<GachaProbUpEvent>? GachaProbUpEventList { get; set; }
}

/// <summary>One of them.</summary>
[SnakeCase]
public sealed class GachaProbUpEvent
{
    public int GachaId { get; set; }

    [ServerDate]
    public DateTime StartDate { get; set; }

    [ServerDate]
    public DateTime EndDate { get; set; }

    public bool IsOpen => Period.IsOpen(StartDate, EndDate);

    public int GetRemainTime() => Period.GetRemainingSeconds(StartDate, EndDate);
}

/// <summary>The stars that a casting event favours. Without dates it is not open.</summary>
[SnakeCase]
public sealed class GetPickupGachaListResponse
{
    // csharpier-ignore-start
    public int EventId { get; set; }
    public string? Title { get; set; }
    [JsonPropertyName("start_date"), ServerDate] public DateTime StartDateTime { get; set; } = DateTime.MaxValue;
    [JsonPropertyName("end_date"), ServerDate] public DateTime EndDateTime { get; set; }
    [JsonPropertyName("pickupGachaList")] public List<PickupGachaCharId> PickUpGachaList { get; set; } = [];
    // csharpier-ignore-end

    public bool IsOpen => PickUpGachaList is { Count: > 0 } && Period.IsOpen(StartDateTime, EndDateTime);

    public int GetRemainTime() => IsOpen ? Period.GetRemainingSeconds(StartDateTime, EndDateTime) : 0;
}

/// <summary>One of them.</summary>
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
    [JsonPropertyName("gacha_record_list")] public List<UserGachaFreeStatus>? GachaFreeStatusList { get; set; }
}

/// <summary>What was drawn.</summary>
[SnakeCase]
public sealed class PerformGachaResponse : StatusResponse
{
    public bool IsFree { get; set; }
    [JsonPropertyName("debug_use_asset")] public List<Reward>? UseAsset { get; set; }
    [JsonPropertyName("reward_list")] public List<Reward>? PerformGachaRewardList { get; set; }
}

/// <summary>The star that was scouted.</summary>
public sealed class PerformScoutResponse : StatusResponse
{
    [JsonPropertyName("reward_list")] public List<PerformScoutReward>? PerformGachaRewardList { get; set; }
}

/// <summary>A scout brings a single star, not a list.</summary>
[SnakeCase]
public sealed class PerformScoutReward
{
    public RewardType Type { get; set; }
    public int Id { get; set; }
    public int Value { get; set; }
    public CharacterValue? characterValue { get; set; }

    /// <summary>Her number.</summary>
    [SnakeCase]
    public sealed class CharacterValue
    {
        public int InvenId { get; set; }
    }
}

/// <summary>Whether the bonus came by mail.</summary>
[SnakeCase]
public sealed class GetGachaBonusResponse : StatusResponse
{
    public bool IsMail { get; set; }
}

/// <summary>The slots of the lucky box. They change after these seconds.</summary>
[SnakeCase]
public sealed class GetRouletteListResponse
{
    public List<RouletteList>? RouletteList { get; set; }
    [JsonPropertyName("remain_time")] public int RemainingTime { get; set; }
}

/// <summary>A slot.</summary>
[SnakeCase]
public sealed class RouletteList
{
    public int Sequence { get; set; }
    public int RouletteId { get; set; }
}

/// <summary>The free spins. Times are seconds.</summary>
[SnakeCase]
public sealed class GetRouletteFreeStatusResponse
{
    public int Count { get; set; }
    [JsonPropertyName("remain_time")] public int RemainingTime { get; set; }
    public int Cooltime { get; set; }
}
// csharpier-ignore-end

/// <summary>The slot that was hit, and what it brings.</summary>
[SnakeCase]
public sealed class PerformRouletteResponse
{
    public int Sequence { get; set; }
    public int RouletteId { get; set; }
    public int Cooltime { get; set; }
    public List<Reward>? RewardList { get; set; }
}
