namespace Velmora.Data;

/// <summary>Finds costumes and their themes.</summary>
public interface ICostumeMapper
{
    /// <summary>Returns all costumes except the two that every star has.</summary>
    IReadOnlyList<CostumeBase> GetAllCostumeBase();

    CostumeThemeBase? GetCostumeTheme(int themeId);
    IReadOnlyList<CostumeThemeBase> GetCostumeThemes();

    /// <summary>
    /// Returns a costume, or null if it doesn't exist. The ID 0 gives a new costume with default values.
    /// </summary>
    CostumeBase? GetCostume(int costumeId);

    IReadOnlyList<CostumeBase> GetCostumeListByCostumeIdList(IEnumerable<int> costumeIds);
    IReadOnlyList<CostumeBase> GetCostumeListByThemeId(int themeId);
    IReadOnlyList<CostumeBase> GetCostumeListByCharacterId(int characterId);
}
