/*
 * Checks the tables behind rankings and duels: rewards that depend on the day, descriptions of
 * tiers, costs of new opponents, and endings of ordinal numbers. Descriptions are looked up by key
 * in the texts registered by the texts field, which exist for the duration of a test. Rewards are
 * grouped by tier, and a tier may have rewards even if no row describes it.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ContestTests : IDisposable
{
    readonly TestTexts texts = new(
        "TOP,Top ten",
        "GP_GHOSTPVP_TIER_RANGE_ID_5,First 5 %",
        "GHOSTPVP_ELO_GREATEROREQUAL,From {0}",
        "GOLD,Gold",
        "RANKINGBOARD_LABEL_ST,st",
        "RANKINGBOARD_LABEL_ND,nd",
        "RANKINGBOARD_LABEL_RD,rd",
        "RANKINGBOARD_LABEL_TH,th"
    );

    public void Dispose() => texts.Dispose();

    /// <summary>
    /// Days are written as yyyyMMdd, and both the first and the last day count. An empty day leaves
    /// that side open. On 20260308, tier 1 still has a reward, but its description has expired and
    /// is empty. A day in another format gives no rewards at all, not even the unlimited one of
    /// tier 2.
    /// </summary>
    [Theory]
    [InlineData("20260228", "2 '' 30")]
    [InlineData("20260301", "1 'Top ten' 10, 2 '' 30")]
    [InlineData("20260307", "1 'Top ten' 10, 2 '' 30")]
    [InlineData("20260308", "1 '' 20, 2 '' 30")]
    [InlineData("99990101", "1 '' 20, 2 '' 30")]
    [InlineData("2026-3-7", "")]
    public void Rank_rewards_depend_on_the_day(string day, string rewards)
    {
        var ranks = new VLMRankManager().With(
            ("Rank/vl2_bt_rank_tier", "rank_tier_id,tier,ui_string_key,start_day,end_day\n1,1,TOP,20260301,20260307\n"),
            (
                "Rank/vl2_bt_rank_tier_reward",
                "rank_tier_reward_id,tier,reward_value,start_day,end_day\n1,1,10,20260301,20260307\n2,1,20,20260308,\n3,2,30,,\n"
            )
        );
        Assert.Equal(
            rewards,
            string.Join(
                ", ",
                ranks
                    .GetRewardList(day)
                    .Select(tier =>
                        $"{tier.Key} '{tier.Value.TierRangeDesc}' {string.Join('+', tier.Value.RewardList.Select(row => row.Reward.RewardValue))}"
                    )
            )
        );
    }

    [Fact]
    public void Invalid_days_in_a_table_are_errors()
    {
        var error = Assert.Throws<TableException>(() =>
            new VLMRankManager().With(("Rank/vl2_bt_rank_tier", "rank_tier_id,start_day\n4,20260230\n"))
        );
        // February has no day 30. The message names table, row and cell, so the faulty entry can
        // be found.
        Assert.Equal("Rank/vl2_bt_rank_tier, rank_tier_id 4: '20260230' is not a valid date", error.Message);
    }

    [Fact]
    public void Duel_tiers_have_rewards_and_descriptions()
    {
        var duels = new VLMGhostPVPManager().With(
            (
                "GhostPVP/vl2_bt_pvp_rank",
                "pvp_ranking_id,ranking_grade,ranking_name,limit_elo\n1,3,GOLD,1500\n2,3,,1\n"
            ),
            ("GhostPVP/vl2_bt_pvp_rank_reward", "pvp_rank_reward_id,ranking_grade\n1,3\n2,9\n3,3\n")
        );

        // Tiers are identified by ranking_grade, not by the row ID. Both rank rows have grade 3,
        // and the first one provides the name and the limit of 1500.
        var gold = duels.GetRewardByTier(3)!;
        Assert.Equal(("Gold", "First 5 %", "From 1500"), (gold.TierName, gold.TierRangeDesc, gold.TierSubDesc));
        Assert.Equal([1, 3], gold.RewardList.Select(reward => reward.RankTierRewardId));
        // Grade 9 has a reward but no rank row. It is listed nevertheless, with an empty name and
        // a limit of 0.
        Assert.Equal([3, 9], duels.GetRewardList().Keys);
        Assert.Equal(("", "", "From 0"), (duels.GetTierName(9), duels.GetTierRangeDesc(9), duels.GetTierEloDesc(9)));
        Assert.Null(duels.GetRewardByTier(1));
    }

    /// <summary>
    /// A free refresh and an unknown cost both give Gold and 0, so only the returned bool tells
    /// them apart. 100 is above the last max_count of 99.
    /// </summary>
    [Theory]
    [InlineData(0, true, AssetType.Gold, 0)]
    [InlineData(2, true, AssetType.Cash, 10)]
    [InlineData(4, true, AssetType.Cash, 20)]
    [InlineData(100, false, AssetType.Gold, 0)]
    public void The_cost_of_new_opponents_rises_with_the_number_of_refreshes(
        int refreshCount,
        bool isKnown,
        AssetType type,
        int price
    )
    {
        var duels = new VLMGhostPVPManager().With(
            (
                "GhostPVP/vl2_bt_pvp_refresh_cost",
                "id,min_count,max_count,type,value\n1,0,0,GOLD,0\n2,1,3,CASH,10\n3,3,99,CASH,20\n"
            )
        );
        bool hasCost = duels.GetRefreshCost(refreshCount, out var priceType, out int value);
        Assert.Equal((isKnown, type, price), (hasCost, priceType, value));
    }

    /// <summary>
    /// 11, 12, 13 and 111 take "th" although their last digits suggest otherwise, so the last two
    /// digits matter. 0 has no ending.
    /// </summary>
    [Fact]
    public void Ordinal_numbers_have_the_correct_endings() =>
        Assert.Equal(
            ["", "st", "nd", "rd", "th", "th", "th", "th", "st", "nd", "st", "th"],
            new[] { 0, 1, 2, 3, 4, 11, 12, 13, 21, 22, 101, 111 }.Select(VLMGhostPVPManager.GetOrdinalString)
        );
}
