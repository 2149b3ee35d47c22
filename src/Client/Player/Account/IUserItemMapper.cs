using Velmora.Data;

namespace Velmora;

/// <summary>
/// What screens ask about the player's items. Of their numbers it tells those of the two casting tickets,
/// "SuperCastingTicket" and "NormalCastingTicket".
/// </summary>
public interface IUserItemMapper : IObservableValues
{
    /// <summary>Never null: one that the player hasn't got counts 0.</summary>
    UserItem GetItem(int itemId);

    IReadOnlyList<ItemData> GetItemDataList();

    /// <summary>An item that is only shown.</summary>
    ItemData CreateDummyItemData(int itemId, int itemCount);
}

/// <summary>An item as screens show it; null for one that the tables don't know.</summary>
public sealed record ItemData(ItemBase? ItemBase, UserItem UserItem);
