/*
 * Loads the items and their exchange rules, and finds them by item ID. The iterator from
 * GetLoadBatches must be run to its end, since the texts and the index of the rules are set only
 * after its batch.
 */
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The tables of the items and of the rules for exchanging them.</summary>
public sealed class VLMItemManager() : TableManager("Item"), IItemMapper
{
    readonly GameTable<int, ItemBase> items = new("Item/vl2_bt_item_", static row => row.Id);
    readonly GameTable<ItemExchangeBase> exchanges = new("Item/vl2_bt_item_exchange");

    RowGroups<int, ItemExchangeBase> exchangesByItem = new([]);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [items, exchanges];
        // The string tables must be loaded by now, because each text is looked up once and kept in
        // its row.
        foreach (var exchange in exchanges.Rows)
            exchange.Description = exchange.DescriptionKey.UiLocalize();
        exchangesByItem = new(exchanges.Rows.Select(static row => (row.FromItemId, row)));
    }

    public ItemBase? GetItem(int id) => items.Find(id);

    public IReadOnlyList<ItemBase> GetItemList() => items.Rows;

    public ItemExchangeBase? GetItemExchange(int fromItemId) =>
        exchangesByItem[fromItemId] is [var first, ..] ? first : null;

    public IReadOnlyList<ItemExchangeBase> GetItemExchangeAll(int fromItemId) => exchangesByItem[fromItemId];

    public IReadOnlyList<ItemExchangeBase> GetItemExchangeList() => exchanges.Rows;
}
