/*
 * Keeps two independent records: the IDs of the collected stars, and the table rows of the
 * player's costumes. Both adding methods look for the entry first, so repeating a call adds
 * nothing. Costume IDs are resolved through costumeMapper, so Initialize has to run before
 * costumes are loaded or added.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the stars that the player has ever owned, and their costumes.</summary>
public sealed class VLUCharacterCollectionManager : IUserCharacterCollectionMapper
{
    readonly List<CostumeBase> myCostumeBaseList = [];
    ICostumeMapper? costumeMapper;

    public List<UserCharacterCollectionEntry> CollectionList { get; set; } = [];

    public void Initialize(ICostumeMapper costumeMapper) => this.costumeMapper = costumeMapper;

    public bool IsCollectedCharacter(int characterId) =>
        CollectionList.Exists(entry => entry.CharacterId == characterId);

    public int GetCollectedCharacterCount() => CollectionList.Count;

    public void CollectCharacter(int characterId)
    {
        if (!IsCollectedCharacter(characterId))
            CollectionList.Add(new() { CharacterId = characterId });
    }

    public void SetCharacterCostumeIdList(List<int> costumeIds)
    {
        // The new IDs replace the old list completely. Without a mapper the list ends up empty.
        myCostumeBaseList.Clear();
        if (costumeMapper != null)
            myCostumeBaseList.AddRange(costumeMapper.GetCostumeListByCostumeIdList(costumeIds));
    }

    public bool HaveCharacterCostume(int costumeId) =>
        myCostumeBaseList.Exists(costume => costume.CostumeId == costumeId);

    /// <summary>Adds a costume. Ignores the default costumes, which belong to all stars.</summary>
    public void AddCharacterCostumeId(int costumeId)
    {
        // The pattern also fails on null, so an ID for which there is no costume is ignored.
        if (!HaveCharacterCostume(costumeId) && costumeMapper?.GetCostume(costumeId) is { CharacterId: not 0 } costume)
            myCostumeBaseList.Add(costume);
    }

    /// <summary>
    /// Callers get the list itself, so later additions show through it.
    /// </summary>
    public IReadOnlyList<CostumeBase> GetMyCostumes() => myCostumeBaseList;
}
