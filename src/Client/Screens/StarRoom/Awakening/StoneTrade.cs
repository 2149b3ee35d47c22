using Velmora.Data;

namespace Velmora;

/// <summary>A trade of stones for other stones, and how often the player can afford it.</summary>
/// <param name="Owned">Number of stones that the player has for the trade.</param>
/// <param name="Gold">Amount of gold that the player has.</param>
public sealed record StoneTrade(ItemExchangeBase Rule, int Owned, int Gold)
{
    int MaxCountByStones => Owned / Rule.FromItemCount;
    int MaxCountByGold => Rule.Cost > 0 ? Gold / Rule.Cost : int.MaxValue;

    /// <summary>How many times the player can afford the trade.</summary>
    public int MaxCount => Math.Min(MaxCountByStones, MaxCountByGold);

    /// <summary>
    /// Returns the key of the message that tells what the player lacks for a number of trades, or null if they can
    /// afford them. If both gold and stones are short, the message is about the gold.
    /// </summary>
    public string? FindRejectionReason(int times)
    {
        if (times > MaxCountByGold)
            return "NOT_ENOUGH_GOLD";
        return times > MaxCountByStones ? "NOT_ENOUGH_ITEM" : null;
    }

    /// <summary>
    /// Finds the trades of a stone for the next smaller and the next larger one of its kind. Each is null if there is
    /// none. Ignores invalid rules that take no stones.
    /// </summary>
    /// <param name="stones">Item IDs of all stones of the same kind, starting with the smallest stone.</param>
    /// <param name="rules">The trades that take the stone.</param>
    public static (ItemExchangeBase? Lower, ItemExchangeBase? Upper) FindRules(
        int itemId,
        IReadOnlyList<int> stones,
        IEnumerable<ItemExchangeBase> rules
    )
    {
        int index = stones.ToList().IndexOf(itemId);
        if (index < 0)
            return (null, null);
        var validRules = rules.Where(static rule => rule.FromItemCount > 0).ToList();
        return (FindRuleFor(index - 1), FindRuleFor(index + 1));

        ItemExchangeBase? FindRuleFor(int resultIndex) =>
            resultIndex >= 0 && resultIndex < stones.Count
                ? validRules.FindLast(rule => rule.ToItemId == stones[resultIndex])
                : null;
    }
}
