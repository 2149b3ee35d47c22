namespace Velmora.Data;

public interface ICostumeMapper
{
    /// <summary>All but the two that every star has.</summary>
    IReadOnlyList<CostumeBase> GetAllCostumeBase();

    CostumeThemeBase? GetCostumeTheme(int themeId);
    IReadOnlyList<CostumeThemeBase> GetCostumeThemes();

    /// <summary>0 gives a new one that stands for no costume.</summary>
    CostumeBase? GetCostume(int costumeId);

    IReadOnlyList<CostumeBase> GetCostumeListByCostumeIdList(IEnumerable<int> costumeIds);
    IReadOnlyList<CostumeBase> GetCostumeListByThemeId(int themeId);
    IReadOnlyList<CostumeBase> GetCostumeListByCharacterId(int characterId);
}
