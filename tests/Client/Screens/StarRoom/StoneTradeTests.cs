/*
 * Checks the arithmetic and the rule lookup of StoneTrade with hand-made exchange rules, so
 * neither a game nor a server is needed.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class StoneTradeTests
{
    /// <summary>
    /// The smaller quotient wins. In the first row, 10 / 3 allows 3 trades and 5000 / 1000 allows
    /// 5, so 3 is the limit and the fourth trade lacks stones. The last row shows that gold is
    /// reported first when both are short.
    /// </summary>
    [Theory]
    [InlineData(10, 3, 5000, 1000, 3, 4, "NOT_ENOUGH_ITEM")]
    [InlineData(10, 1, 5000, 1000, 5, 6, "NOT_ENOUGH_GOLD")]
    [InlineData(10, 2, 0, 0, 5, 6, "NOT_ENOUGH_ITEM")] // Costs no gold.
    [InlineData(2, 3, 500, 1000, 0, 1, "NOT_ENOUGH_GOLD")] // Both are short.
    public void Stones_and_gold_limit_the_number_of_trades(
        int owned,
        int taken,
        int gold,
        int price,
        int max,
        int tooMany,
        string reason
    )
    {
        var trade = new StoneTrade(CreateRule(1, 2, taken, price), owned, gold);
        Assert.Equal(max, trade.MaxCount);
        // The limit itself must be accepted, even if it is 0.
        Assert.Null(trade.FindRejectionReason(max));
        Assert.Equal(reason, trade.FindRejectionReason(tooMany));
    }

    [Theory]
    [InlineData(1, 0, 2)]
    [InlineData(2, 1, 3)]
    [InlineData(3, 0, 0)]
    [InlineData(9, 0, 0)]
    public void A_stone_can_be_traded_for_the_next_smaller_and_larger_one(int stone, int lower, int upper)
    {
        // The last rule is invalid, because it takes no stones.
        ItemExchangeBase[] rules =
        [
            CreateRule(1, 2, 5, 0),
            CreateRule(2, 1, 1, 0),
            CreateRule(2, 3, 5, 0),
            CreateRule(3, 2, 0, 0),
        ];
        // Stone 3 has a rule for stone 2, but it's ignored because it takes 0 stones. Stone 9 has
        // no rules. A missing neighbor is compared as 0.
        var trades = StoneTrade.FindRules(stone, [1, 2, 3], rules.Where(rule => rule.FromItemId == stone));
        Assert.Equal((lower, upper), (trades.Lower?.ToItemId ?? 0, trades.Upper?.ToItemId ?? 0));
    }

    static ItemExchangeBase CreateRule(int from, int to, int taken, int price) =>
        new()
        {
            FromItemId = from,
            ToItemId = to,
            FromItemCount = taken,
            ToItemCount = 1,
            Cost = price,
        };
}
