using Velmora.Data;

namespace Velmora;

/// <summary>One way to trade stones, and how often the player can go it.</summary>
public sealed record StoneTrade(ItemExchangeBase Rule, int Owned, int Gold)
{
    int MostByStones => Owned / Rule.FromItemCount;
    int MostByGold => Rule.Cost > 0 ? Gold / Rule.Cost : int.MaxValue;

    public int Most => Math.Min(MostByStones, MostByGold);

    /// <summary>What is missing for so many trades; null when nothing is. Gold is told of first.</summary>
    public string? WhyNot(int times) =>
        times > MostByGold ? "NOT_ENOUGH_GOLD"
        : times > MostByStones ? "NOT_ENOUGH_ITEM"
        : null;

    /// <summary>
    /// The ways from a stone to the next smaller and the next larger one of its kind; null where there is none. One
    /// that takes nothing is no trade.
    /// </summary>
    /// <param name="stones">Those of its kind, from the smallest on.</param>
    public static (ItemExchangeBase? Lower, ItemExchangeBase? Upper) WaysFrom(
        int stone,
        IReadOnlyList<int> stones,
        IEnumerable<ItemExchangeBase> rules
    )
    {
        int at = stones.ToList().IndexOf(stone);
        var ways = rules.Where(static rule => rule.FromItemCount > 0).ToList();
        return (To(at - 1), To(at + 1));

        ItemExchangeBase? To(int other) =>
            at >= 0 && other >= 0 && other < stones.Count
                ? ways.FindLast(rule => rule.ToItemId == stones[other])
                : null;
    }
}
