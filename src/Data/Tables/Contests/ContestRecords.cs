namespace Velmora.Data;

// csharpier-ignore-start

/// <summary>A row that holds for some days, written "yyyyMMdd". Empty ends are open.</summary>
public abstract partial class StartEndDate
{
    [CsvColumn("start_day")] public string StartDay { get; set; } = "";
    [CsvColumn("end_day")] public string EndDay { get; set; } = "";

    /// <summary>The first and the last day, set at load.</summary>
    public DateTime StartDateTime { get; set; } = DateTime.MinValue;

    public DateTime EndDateTime { get; set; } = DateTime.MaxValue;
}

public interface IRankTierInfo
{
    int RankTierId { get; }
    int Tier { get; }
    RankTierCountType CountType { get; }
    int TierValue { get; }
    int LimitPerson { get; }
    string UIStringKey { get; }
}

public interface IRankTierRewardBase
{
    int RankTierRewardId { get; }
    int Tier { get; }
    RewardBase Reward { get; }
}

/// <summary>All that one tier earns, with its texts.</summary>
public interface IRankTierRewardData
{
    int Tier { get; }
    IReadOnlyList<IRankTierRewardBase> RewardList { get; }
    string TierRangeDesc { get; }
    string TierSubDesc { get; }
    string TierName { get; }
}

/// <summary>A tier of the weekly ranking.</summary>
public sealed class RankTierInfo : StartEndDate, IRankTierInfo
{
    [CsvColumn("rank_tier_id")] public int RankTierId { get; set; }
    [CsvColumn("tier")] public int Tier { get; set; }
    [CsvColumn("count_type")] public RankTierCountType CountType { get; set; }
    [CsvColumn("tier_value")] public int TierValue { get; set; }
    [CsvColumn("limit_person")] public int LimitPerson { get; set; }
    [CsvColumn("ui_string_key")] public string UIStringKey { get; set; } = "";
}

/// <summary>What a tier of the weekly ranking earns.</summary>
public sealed class RankTierRewardBase : StartEndDate, IRankTierRewardBase
{
    [CsvColumn("rank_tier_reward_id")] public int RankTierRewardId { get; set; }
    [CsvColumn("tier")] public int Tier { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
}

/// <summary>A tier of the battles with other players' recordings.</summary>
public sealed class GhostPVPRankTier
{
    [CsvColumn("pvp_ranking_id")] public int TierId { get; set; }
    [CsvColumn("ranking_grade")] public int Tier { get; set; }
    [CsvColumn("ranking_name")] public string RankingName { get; set; } = "";
    [CsvColumn("limit_elo")] public int LimitElo { get; set; }
    [CsvColumn("type_ranking")] public RankTierCountType CountType { get; set; }
    [CsvColumn("min_ranking")] public int MinValue { get; set; }
    [CsvColumn("max_ranking")] public int MaxValue { get; set; }
}

/// <summary>What such a tier earns.</summary>
public sealed class GhostPVPTierReward : IRankTierRewardBase
{
    [CsvColumn("pvp_rank_reward_id")] public int RankTierRewardId { get; set; }
    [CsvColumn("ranking_grade")] public int Tier { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
}

/// <summary>What new opponents cost, by how often they were asked for.</summary>
public sealed class GhostPVPRefreshCost
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("min_count")] public int MinCount { get; set; }
    [CsvColumn("max_count")] public int MaxCount { get; set; }
    [CsvColumn("type")] public AssetType Type { get; set; }
    [CsvColumn("value")] public int Value { get; set; }
}
// csharpier-ignore-end
