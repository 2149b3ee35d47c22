using Velmora.Data;

namespace Velmora;

/// <summary>Provides the stars that the player has ever owned, and their costumes.</summary>
public interface IUserCharacterCollectionMapper
{
    bool IsCollectedCharacter(int characterId);
    void CollectCharacter(int characterId);
    int GetCollectedCharacterCount();
    bool HaveCharacterCostume(int costumeId);
    void AddCharacterCostumeId(int costumeId);
    IReadOnlyList<CostumeBase> GetMyCostumes();
}
