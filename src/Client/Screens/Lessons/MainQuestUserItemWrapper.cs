/*
 * Adds the item counts of a lesson, kept by item id, to the counts of the wrapped mapper. The list
 * takes its sums from GetItem, so both report the same count for a lesson item.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The player's items together with those that only exist in a lesson of the story. Subscribers are not notified of
/// changes.
/// </summary>
public sealed class MainQuestUserItemWrapper(IUserItemMapper items) : IUserItemMapper
{
    readonly Dictionary<int, int> dummyItems = [];

    /// <summary>
    /// Replaces the count of the lesson instead of adding to it: 3 and then 2 for the same item
    /// leaves 2.
    /// </summary>
    public void AddDummyItem(int itemId, int count) => dummyItems[itemId] = count;

    public void ClearDummyItemList() => dummyItems.Clear();

    public UserItem GetItem(int itemId)
    {
        var ownItem = items.GetItem(itemId);
        if (!dummyItems.TryGetValue(itemId, out int dummyCount))
            return ownItem;
        // With 4 owned and 3 from the lesson, this is a new item with a count of 7. The player's
        // own record stays at 4.
        return new() { Id = itemId, Count = ownItem.Count + dummyCount };
    }

    /// <summary>
    /// Items of the lesson come first, with the summed count. The player's own entries for the same
    /// ids are left out, as these items would otherwise be listed twice.
    /// </summary>
    public IReadOnlyList<ItemData> GetItemDataList() =>
        [
            .. dummyItems.Keys.Select(id => CreateDummyItemData(id, GetItem(id).Count)),
            .. items.GetItemDataList().Where(item => !dummyItems.ContainsKey(item.UserItem.Id)),
        ];

    public ItemData CreateDummyItemData(int itemId, int itemCount) => items.CreateDummyItemData(itemId, itemCount);

    public void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key) { }

    public void RemoveSubscriber(OnPropertyChangedCallback<int> callback) { }

    public void Observe(Component owner, OnPropertyChangedCallback<int> callback, params ReadOnlySpan<string> keys) { }
}
