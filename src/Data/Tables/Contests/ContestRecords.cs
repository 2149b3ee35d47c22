namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// A row that is valid for a period. Both days have the format "yyyyMMdd"; an empty one means that there is no limit.
/// </summary>
public abstract partial class StartEndDate
{
    [CsvColumn("start_day")] public string StartDay { get; set; } = "";
    [CsvColumn("end_day")] public string EndDay { get; set; } = "";

    /// <summary>The first and the last day of the period. Set after loading.</summary>
    public DateTime StartDateTime { get; set; } = DateTime.MinValue;

    public DateTime EndDateTime { get; set; } = DateTime.MaxValue;
}

/// <summary>A tier of the weekly ranking.</summary>
public interface IRankTierInfo
{
    int RankTierId { get; }
    int Tier { get; }
    RankTierCountType CountType { get; }
    int TierValue { get; }
    int LimitPerson { get; }
    string UIStringKey { get; }
}

/// <summary>A reward of a tier.</summary>
public interface IRankTierRewardBase
{
    int RankTierRewardId { get; }
    int Tier { get; }
    RewardBase Reward { get; }
}

/// <summary>A tier with all of its rewards and its texts.</summary>
public interface IRankTierRewardData
{
    int Tier { get; }
    IReadOnlyList<IRankTierRewardBase> RewardList { get; }
    string TierRangeDesc { get; }
    string TierSubDesc { get; }
    string TierName { get; }
}

/// <summary>
/// A tier of the weekly ranking. <see cref="TierValue"/> is the last place that belongs to it, or a percentage of all
/// players.
/// </summary>
public sealed class RankTierInfo : StartEndDate, IRankTierInfo
{
    [CsvColumn("rank_tier_id")] public int RankTierId { get; set; }
    [CsvColumn("tier")] public int Tier { get; set; }
    [CsvColumn("count_type")] public RankTierCountType CountType { get; set; }
    [CsvColumn("tier_value")] public int TierValue { get; set; }
    [CsvColumn("limit_person")] public int LimitPerson { get; set; }
    [CsvColumn("ui_string_key")] public string UIStringKey { get; set; } = "";
}

/// <summary>A reward of a tier of the weekly ranking.</summary>
public sealed class RankTierRewardBase : StartEndDate, IRankTierRewardBase
{
    [CsvColumn("rank_tier_reward_id")] public int RankTierRewardId { get; set; }
    [CsvColumn("tier")] public int Tier { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
}

/// <summary>A tier of the duels, which players reach with a rating of <see cref="LimitElo"/>.</summary>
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

/// <summary>A reward of a tier of the duels.</summary>
public sealed class GhostPVPTierReward : IRankTierRewardBase
{
    [CsvColumn("pvp_rank_reward_id")] public int RankTierRewardId { get; set; }
    [CsvColumn("ranking_grade")] public int Tier { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
}

/// <summary>
/// The price of replacing the rivals in duels. It depends on how often the player has already replaced them.
/// </summary>
public sealed class GhostPVPRefreshCost
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("min_count")] public int MinCount { get; set; }
    [CsvColumn("max_count")] public int MaxCount { get; set; }
    [CsvColumn("type")] public AssetType Type { get; set; }
    [CsvColumn("value")] public int Value { get; set; }
}
// csharpier-ignore-end
