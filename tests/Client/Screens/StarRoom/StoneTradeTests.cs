using Velmora.Data;

namespace Velmora.Tests;

public sealed class StoneTradeTests
{
    [Theory]
    [InlineData(10, 3, 5000, 1000, 3, 4, "NOT_ENOUGH_ITEM")]
    [InlineData(10, 1, 5000, 1000, 5, 6, "NOT_ENOUGH_GOLD")]
    [InlineData(10, 2, 0, 0, 5, 6, "NOT_ENOUGH_ITEM")] // for free
    [InlineData(2, 3, 500, 1000, 0, 1, "NOT_ENOUGH_GOLD")] // both are short
    public void Stones_and_gold_limit_it(
        int owned,
        int taken,
        int gold,
        int price,
        int most,
        int tooMany,
        string reason
    )
    {
        var trade = new StoneTrade(Rule(1, 2, taken, price), owned, gold);
        Assert.Equal((most, null, reason), (trade.Most, trade.WhyNot(most), trade.WhyNot(tooMany)));
    }

    [Theory]
    [InlineData(1, 0, 2), InlineData(2, 1, 3), InlineData(3, 0, 0), InlineData(9, 0, 0)]
    public void A_stone_becomes_its_neighbours(int stone, int lower, int upper)
    {
        ItemExchangeBase[] rules = [Rule(1, 2, 5, 0), Rule(2, 1, 1, 0), Rule(2, 3, 5, 0), Rule(3, 2, 0, 0)]; // the last one takes nothing
        var ways = StoneTrade.WaysFrom(stone, [1, 2, 3], rules.Where(rule => rule.FromItemId == stone));
        Assert.Equal((lower, upper), (ways.Lower?.ToItemId ?? 0, ways.Upper?.ToItemId ?? 0));
    }

    static ItemExchangeBase Rule(int from, int to, int taken, int price) =>
        new()
        {
            FromItemId = from,
            ToItemId = to,
            FromItemCount = taken,
            ToItemCount = 1,
            Cost = price,
        };
}
