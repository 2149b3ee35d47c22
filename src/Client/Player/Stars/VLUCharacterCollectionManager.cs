namespace Velmora;

/// <summary>The stars that the player has ever had, and the costumes.</summary>
public sealed partial class VLUCharacterCollectionManager
{
    public List<UserCharacterCollectionEntry> CollectionList { get; set; } = [];

    public void SetCharacterCostumeIdList(List<int>? costumeIds) { }
    public void AddCharacterCostumeId(int costumeId) { }
}
