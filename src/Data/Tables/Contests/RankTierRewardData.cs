namespace Velmora.Data;

/// <summary>All that one tier earns, with its texts.</summary>
public sealed class RankTierRewardData(int tier, string tierRangeDesc, string tierSubDesc, string tierName)
    : IRankTierRewardData
{
    public RankTierRewardData(int tier, string tierRangeDesc, string tierName)
        : this(tier, tierRangeDesc, "", tierName) { }

    public int Tier => tier;
    public List<IRankTierRewardBase> RewardList { get; } = [];
    public string TierRangeDesc => tierRangeDesc;
    public string TierSubDesc => tierSubDesc;
    public string TierName => tierName;

    IReadOnlyList<IRankTierRewardBase> IRankTierRewardData.RewardList => RewardList;

    /// <summary>Puts rewards together by their tier, of which only those have an entry that earn something.</summary>
    internal static Dictionary<int, IRankTierRewardData> ByTier(
        IEnumerable<IRankTierRewardBase> rewards,
        Func<int, RankTierRewardData> describe
    )
    {
        var tiers = new Dictionary<int, IRankTierRewardData>();
        foreach (var group in rewards.GroupBy(static reward => reward.Tier))
        {
            var tier = describe(group.Key);
            tier.RewardList.AddRange(group);
            tiers.Add(group.Key, tier);
        }
        return tiers;
    }
}
