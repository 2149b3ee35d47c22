using Velmora.Data;

namespace Velmora;

/// <summary>One way to trade stones, and how often the player can go it.</summary>
public sealed record StoneTrade(ItemExchangeBase Rule, int Owned, int Gold)
{
    int MaxCountByStones => Owned / Rule.FromItemCount;
    int MaxCountByGold => Rule.Cost > 0 ? Gold / Rule.Cost : int.MaxValue;

    public int MaxCount => Math.Min(MaxCountByStones, MaxCountByGold);

    /// <summary>What is missing for so many trades; null when nothing is. Gold is told of first.</summary>
    public string? FindRejectionReason(int times) =>
        times > MaxCountByGold ? "NOT_ENOUGH_GOLD"
        : times > MaxCountByStones ? "NOT_ENOUGH_ITEM"
        : null;

    /// <summary>
    /// The ways from a stone to the next smaller and the next larger one of its kind; null where there is none. One
    /// that takes nothing is no trade.
    /// </summary>
    /// <param name="stones">Those of its kind, from the smallest on.</param>
    public static (ItemExchangeBase? Lower, ItemExchangeBase? Upper) FindRules(
        int itemId,
        IReadOnlyList<int> stones,
        IEnumerable<ItemExchangeBase> rules
    )
    {
        int index = stones.ToList().IndexOf(itemId);
        var validRules = rules.Where(static rule => rule.FromItemCount > 0).ToList();
        return (FindRuleFor(index - 1), FindRuleFor(index + 1));

        ItemExchangeBase? FindRuleFor(int resultIndex) =>
            index >= 0 && resultIndex >= 0 && resultIndex < stones.Count
                ? validRules.FindLast(rule => rule.ToItemId == stones[resultIndex])
                : null;
    }
}
