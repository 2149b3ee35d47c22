/*
 * Loads the tiers of the duels, their rewards and the prices of replacing rivals. The rewards are
 * grouped by tier once, after loading, together with localized texts; the other lookups search the
 * tables on each call. It also provides the ordinal suffixes for places in a ranking.
 */
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The tables of the duels, in which players compete with recorded plays of others.</summary>
public sealed class VLMGhostPVPManager() : TableManager("GhostPVP"), IGhostPVPMapper
{
    readonly GameTable<int, GhostPVPRankTier> tiers = new(
        "GhostPVP/vl2_bt_pvp_rank",
        static row => row.Tier,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<GhostPVPTierReward> rewards = new("GhostPVP/vl2_bt_pvp_rank_reward");
    readonly GameTable<GhostPVPRefreshCost> refreshCosts = new("GhostPVP/vl2_bt_pvp_refresh_cost");

    Dictionary<int, IRankTierRewardData> rewardsByTier = [];

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [tiers, rewards, refreshCosts];
        // Must follow the yield, because the texts are looked up in the tiers table.
        rewardsByTier = RankTierRewardData.ByTier(
            rewards.Rows,
            tier => new(tier, GetTierRangeDesc(tier), GetTierEloDesc(tier), GetTierName(tier))
        );
    }

    public IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList() => rewardsByTier;

    public IRankTierRewardData? GetRewardByTier(int tier) => rewardsByTier.GetValueOrDefault(tier);

    /// <summary>
    /// Takes the highest tier number among the limits reached, so the table needs no order. With
    /// limits of 0, 1000 and 1200 for the tiers 1 to 3, a rating of 1100 gives 2. If no limit is
    /// reached, DefaultIfEmpty supplies the 0.
    /// </summary>
    public int GetTier(int elo) =>
        tiers.Rows.Where(tier => tier.LimitElo <= elo).Select(static tier => tier.Tier).DefaultIfEmpty().Max();

    public string GetTierName(int tier) => tiers.Find(tier)?.RankingName.UiLocalize() ?? "";

    public string GetTierRangeDesc(int tier)
    {
        // The text keys number the tiers in reverse: 1 is the highest tier, 7.
        return tiers.Find(tier) == null ? "" : $"GP_GHOSTPVP_TIER_RANGE_ID_{8 - tier}".UiLocalize();
    }

    /// <summary>
    /// For an unknown tier the text is still built, with a rating of 0, whereas the name and the
    /// range become empty.
    /// </summary>
    public string GetTierEloDesc(int tier) => "GHOSTPVP_ELO_GREATEROREQUAL".UiLocalize(tiers.Find(tier)?.LimitElo ?? 0);

    public bool GetRefreshCost(int refreshCount, out AssetType priceType, out int price)
    {
        // Both bounds are inclusive, and if ranges overlap, the first row in the table decides.
        var cost = refreshCosts.Rows.FirstOrDefault(row =>
            row.MinCount <= refreshCount && refreshCount <= row.MaxCount
        );
        // The fallback only fills the out parameters. Callers must check the result to tell a
        // missing row from a price of 0.
        priceType = cost?.Type ?? AssetType.Gold;
        price = cost?.Value ?? 0;
        return cost != null;
    }

    /// <summary>Returns the text that follows a place in a ranking, such as "st" for 1 and "nd" for 2.</summary>
    public static string GetOrdinalString(int number) =>
        number < 1 ? "" : $"RANKINGBOARD_LABEL_{GetOrdinalSuffix(number)}".UiLocalize();

    /// <summary>
    /// The case for 11 to 19 must come first, or 111 would match the one for a last digit of 1. So
    /// 111 gives "TH", but 121 gives "ST".
    /// </summary>
    static string GetOrdinalSuffix(int number) =>
        (number % 100, number % 10) switch
        {
            (>= 11 and <= 19, _) => "TH",
            (_, 1) => "ST",
            (_, 2) => "ND",
            (_, 3) => "RD",
            _ => "TH",
        };
}
