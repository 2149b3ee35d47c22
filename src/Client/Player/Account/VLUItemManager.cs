using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The items that the player has.</summary>
public sealed partial class VLUItemManager : IUserItemMapper
{
    public List<UserItem> ItemList { get; set; } = [];

    public void Initialize(IItemMapper itemMapper) { }
    public UserItem GetItem(int itemId) => new();
    public IReadOnlyList<ItemData> GetItemDataList() => [];
    public ItemData CreateDummyItemData(int itemId, int itemCount) => new(null, new());
    public void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key) { }
    public void RemoveSubscriber(OnPropertyChangedCallback<int> callback) { }
    public void AddItem(int itemId, int count) { }
    public int ExchangeItem(int exchangeId, int count) => 0;
}
