namespace Velmora.Data;

public interface IItemMapper
{
    ItemBase? GetItem(int id);
    IReadOnlyList<ItemBase> GetItemList();

    /// <summary>The first rule that takes the item.</summary>
    ItemExchangeBase? GetItemExchange(int fromItemId);

    IReadOnlyList<ItemExchangeBase> GetItemExchangeAll(int fromItemId);
    IReadOnlyList<ItemExchangeBase> GetItemExchangeList();
}
