using Velmora.Data;

namespace Velmora;

/// <summary>
/// Gives screens access to the player's items. The observable values are the numbers of the two casting tickets:
/// "SuperCastingTicket" and "NormalCastingTicket".
/// </summary>
public interface IUserItemMapper : IObservableValues
{
    /// <summary>Returns an item of the player. If they don't have any, its count is 0.</summary>
    UserItem GetItem(int itemId);

    IReadOnlyList<ItemData> GetItemDataList();

    /// <summary>Creates an item for display only. It does not belong to the player.</summary>
    ItemData CreateDummyItemData(int itemId, int itemCount);
}

/// <summary>An item with its row of the tables, which is null for an unknown item.</summary>
public sealed record ItemData(ItemBase? ItemBase, UserItem UserItem);
