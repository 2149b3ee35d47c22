using Velmora.Data;

namespace Velmora;

/// <summary>Which stars and costumes the player has ever had.</summary>
public interface IUserCharacterCollectionMapper
{
    bool IsCollectedCharacter(int characterId);
    void CollectCharacter(int characterId);
    int GetCollectedCharacterCount();
    bool HaveCharacterCostume(int costumeId);
    void AddCharacterCostumeId(int costumeId);
    IReadOnlyList<CostumeBase> GetMyCostumes();
}
