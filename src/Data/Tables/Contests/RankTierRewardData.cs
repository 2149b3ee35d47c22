namespace Velmora.Data;

/// <summary>All that one tier earns, with its texts.</summary>
public sealed class RankTierRewardData(int tier, string tierRangeDesc, string tierSubDesc, string tierName) : IRankTierRewardData
{
    public RankTierRewardData(int tier, string tierRangeDesc, string tierName) : this(tier, tierRangeDesc, "", tierName) { }

    public int Tier => tier;
    public List<IRankTierRewardBase> RewardList { get; } = [];
    public string TierRangeDesc => tierRangeDesc;
    public string TierSubDesc => tierSubDesc;
    public string TierName => tierName;

    IReadOnlyList<IRankTierRewardBase> IRankTierRewardData.RewardList => RewardList;
}
