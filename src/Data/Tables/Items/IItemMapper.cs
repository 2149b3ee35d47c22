namespace Velmora.Data;

/// <summary>Finds items and the rules for exchanging them.</summary>
public interface IItemMapper
{
    ItemBase? GetItem(int id);
    IReadOnlyList<ItemBase> GetItemList();

    /// <summary>Returns the first rule for exchanging an item, or null if there is none.</summary>
    ItemExchangeBase? GetItemExchange(int fromItemId);

    IReadOnlyList<ItemExchangeBase> GetItemExchangeAll(int fromItemId);
    IReadOnlyList<ItemExchangeBase> GetItemExchangeList();
}
