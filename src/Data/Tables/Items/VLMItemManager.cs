namespace Velmora.Data;

/// <summary>The items, and what they can be exchanged for.</summary>
public sealed partial class VLMItemManager() : TableManager("Item"), IItemMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public ItemBase? GetItem(int id) => null;
    public IReadOnlyList<ItemBase> GetItemList() => [];
    public ItemExchangeBase? GetItemExchange(int fromItemId) => null;
    public IReadOnlyList<ItemExchangeBase> GetItemExchangeAll(int fromItemId) => [];
    public IReadOnlyList<ItemExchangeBase> GetItemExchangeList() => [];
}
