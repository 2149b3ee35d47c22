/*
 * Loads the tiers and rewards of the weekly ranking, whose rows can be limited to a period. After
 * loading, the periods are parsed; each query then picks the rows that are valid on the given day,
 * so results are computed anew per call.
 */
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The tables of the weekly ranking.</summary>
public sealed class VLMRankManager() : TableManager("Rank"), IRankMapper
{
    readonly GameTable<RankTierInfo> tiers = new("Rank/vl2_bt_rank_tier");
    readonly GameTable<RankTierRewardBase> rewards = new("Rank/vl2_bt_rank_tier_reward");

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [tiers, rewards];
        // Without this step, rows would keep their unlimited default period and expired ones would
        // count too.
        StartEndDate.InitializeDateTime(tiers);
        StartEndDate.InitializeDateTime(rewards);
    }

    public IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList(string currentDay)
    {
        if (currentDay.TryParseDate() is { } day)
            return RankTierRewardData.ByTier(
                rewards.Rows.Where(reward => reward.IsValidOn(day)),
                tier => new(tier, GetRangeText(tier, day), "")
            );
        Debug.LogWarning($"'{currentDay}' is not a day in the format yyyyMMdd, so the ranking shows no rewards.");
        return new Dictionary<int, IRankTierRewardData>();
    }

    public int GetTier(int place, int total, DateTime day)
    {
        // The highest tier is tried first, since better places also satisfy the bounds of lower
        // tiers. If tier 3 ends at place 10 and tier 2 at 100, place 5 fits both and gets 3.
        var currentTiers = tiers.Rows.Where(row => row.IsValidOn(day)).OrderByDescending(static row => row.Tier);
        return currentTiers.FirstOrDefault(BelongsTo)?.Tier ?? 0;

        // Multiplying avoids rounding: with 200 players and 2 percent, place 4 belongs to the tier
        // (400 <= 400), place 5 doesn't. The long arithmetic prevents an overflow for large
        // numbers.
        bool BelongsTo(RankTierInfo tier) =>
            tier.CountType == RankTierCountType.PERCENTAGE
                ? place * 100L <= (long)total * tier.TierValue
                : place <= tier.TierValue;
    }

    /// <summary>
    /// Uses the first row of the tier that is valid on the day; without one, the text is empty and
    /// the rewards are still shown.
    /// </summary>
    string GetRangeText(int tier, DateTime day) =>
        tiers.Rows.FirstOrDefault(row => row.Tier == tier && row.IsValidOn(day))?.UIStringKey.UiLocalize() ?? "";
}
