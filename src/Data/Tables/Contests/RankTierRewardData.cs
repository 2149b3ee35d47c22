/*
 * Combines a tier's texts with its rewards for both the weekly ranking and the duels. ByTier
 * groups the rewards and asks the caller's function for the texts, once per tier that has rewards.
 */
namespace Velmora.Data;

/// <summary>A tier with all of its rewards and its texts.</summary>
public sealed class RankTierRewardData(int tier, string tierRangeDesc, string tierSubDesc, string tierName)
    : IRankTierRewardData
{
    public RankTierRewardData(int tier, string tierRangeDesc, string tierName)
        : this(tier, tierRangeDesc, "", tierName) { }

    public int Tier => tier;
    /// <summary>
    /// ByTier fills this list after construction, so it is mutable here, while the interface
    /// exposes it as read-only.
    /// </summary>
    public List<IRankTierRewardBase> RewardList { get; } = [];
    public string TierRangeDesc => tierRangeDesc;
    public string TierSubDesc => tierSubDesc;
    public string TierName => tierName;

    IReadOnlyList<IRankTierRewardBase> IRankTierRewardData.RewardList => RewardList;

    /// <summary>Groups rewards by tier. Tiers without rewards are missing from the result.</summary>
    internal static Dictionary<int, IRankTierRewardData> ByTier(
        IEnumerable<IRankTierRewardBase> rewards,
        Func<int, RankTierRewardData> describe
    )
    {
        var tiers = new Dictionary<int, IRankTierRewardData>();
        foreach (var group in rewards.GroupBy(static reward => reward.Tier))
        {
            var data = describe(group.Key);
            data.RewardList.AddRange(group);
            // Can't meet an existing key, since GroupBy yields each tier once.
            tiers.Add(group.Key, data);
        }
        return tiers;
    }
}
