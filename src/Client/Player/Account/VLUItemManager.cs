namespace Velmora;

/// <summary>The items that the player has.</summary>
public sealed partial class VLUItemManager
{
    public List<UserItem> ItemList { get; set; } = [];

    public void AddItem(int itemId, int count) { }
    public int ExchangeItem(int exchangeId, int count) => 0;
}
