using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What screens ask about the player's items.</summary>
public interface IUserItemMapper
{
    /// <summary>Never null: one that the player hasn't got counts 0.</summary>
    UserItem GetItem(int itemId);

    IReadOnlyList<ItemData> GetItemDataList();

    /// <summary>An item that is only shown.</summary>
    ItemData CreateDummyItemData(int itemId, int itemCount);

    /// <summary>Tells changes of the two casting tickets, "SuperCastingTicket" and "NormalCastingTicket".</summary>
    void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key);
    void RemoveSubscriber(OnPropertyChangedCallback<int> callback);

    /// <summary>The same for several values, for as long as the owner lives.</summary>
    void Follow(Component owner, OnPropertyChangedCallback<int> callback, params ReadOnlySpan<string> keys);
}

/// <summary>An item as screens show it; null for one that the tables don't know.</summary>
public sealed record ItemData(ItemBase? ItemBase, UserItem UserItem);
