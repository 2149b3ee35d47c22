using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The player's items. Screens can observe the numbers of the two casting tickets.</summary>
public sealed class VLUItemManager : IUserItemMapper
{
    static readonly (int ItemId, string Key)[] observedItems = [(1, "SuperCastingTicket"), (2, "NormalCastingTicket")];

    readonly ChangeTracker<int> changeTracker = new();
    IItemMapper? itemMapper;

    /// <summary>
    /// The items that the server has sent, with later changes. If an item is listed twice, only the first entry is
    /// used.
    /// </summary>
    public List<UserItem> ItemList
    {
        get;
        set => field = [.. value.DistinctBy(static item => item.Id)];
    } = [];

    public void Initialize(IItemMapper itemMapper)
    {
        this.itemMapper = itemMapper;
        foreach (var (itemId, key) in observedItems)
            changeTracker.AddTarget(new(key, new RefVariable<int>(() => GetCount(itemId))));
    }

    public UserItem GetItem(int itemId)
    {
        if (Find(itemId) is { } item)
            return item;
        var missingItem = new UserItem { Id = itemId };
        ItemList.Add(missingItem);
        return missingItem;
    }

    /// <summary>Changes the count of an item.</summary>
    /// <param name="addCount">Negative if items are spent.</param>
    public void AddItem(int itemId, int addCount)
    {
        GetItem(itemId).Count += addCount;
        changeTracker.UpdateProperty(GetItemNameKey(itemId));
    }

    public static string GetItemNameKey(int itemId) =>
        observedItems.FirstOrDefault(item => item.ItemId == itemId).Key ?? "";

    /// <summary>
    /// Exchanges items for others and returns the price in gold, which the caller has to subtract. Returns 0 if there
    /// is no such exchange.
    /// </summary>
    public int ExchangeItem(int exchangeItemId, int exchangeCount)
    {
        if (itemMapper?.GetItemExchangeList().FirstOrDefault(row => row.Id == exchangeItemId) is not { } exchange)
            return 0;
        AddItem(exchange.FromItemId, -exchange.FromItemCount * exchangeCount);
        AddItem(exchange.ToItemId, exchange.ToItemCount * exchangeCount);
        return exchange.Cost * exchangeCount;
    }

    public ItemData CreateItemData(UserItem userItem) => new(itemMapper?.GetItem(userItem.Id), userItem);

    public IReadOnlyList<ItemData> GetItemDataList() => [.. ItemList.Select(CreateItemData)];

    public ItemData CreateDummyItemData(int itemId, int itemCount) =>
        CreateItemData(new() { Id = itemId, Count = itemCount });

    public void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key)
    {
        changeTracker.UpdateProperty(key);
        changeTracker.AddSubscriber(callback, key, 0);
    }

    public void RemoveSubscriber(OnPropertyChangedCallback<int> callback) => changeTracker.RemoveSubscriber(callback);

    public void Observe(Component owner, OnPropertyChangedCallback<int> callback, params ReadOnlySpan<string> keys) =>
        changeTracker.Observe(owner, callback, keys);

    UserItem? Find(int itemId) => ItemList.Find(item => item.Id == itemId);

    int GetCount(int itemId) => Find(itemId)?.Count ?? 0;
}
