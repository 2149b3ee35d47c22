using Velmora.Data;

namespace Velmora;

/// <summary>The stars that the player has ever had, and the costumes.</summary>
public sealed partial class VLUCharacterCollectionManager : IUserCharacterCollectionMapper
{
    public List<UserCharacterCollectionEntry> CollectionList { get; set; } = [];

    public void Initialize(ICostumeMapper costumeMapper) { }
    public bool IsCollectedCharacter(int characterId) => false;
    public void CollectCharacter(int characterId) { }
    public int GetCollectedCharacterCount() => 0;
    public bool HaveCharacterCostume(int costumeId) => false;
    public IReadOnlyList<CostumeBase> GetMyCostumes() => [];
    public void SetCharacterCostumeIdList(List<int>? costumeIds) { }
    public void AddCharacterCostumeId(int costumeId) { }
}
