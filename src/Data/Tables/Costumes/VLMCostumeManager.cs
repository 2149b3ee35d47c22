namespace Velmora.Data;

/// <summary>The costumes.</summary>
public sealed partial class VLMCostumeManager(ICostumeSkillMapper costumeSkillMapper) : TableManager("Costume"), ICostumeMapper
{
    readonly ICostumeSkillMapper costumeSkillMapper = costumeSkillMapper;

    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyList<CostumeBase> GetAllCostumeBase() => [];
    public CostumeThemeBase? GetCostumeTheme(int themeId) => null;
    public IReadOnlyList<CostumeThemeBase> GetCostumeThemes() => [];
    public CostumeBase? GetCostume(int costumeId) => costumeId == 0 ? new() : null;
    public IReadOnlyList<CostumeBase> GetCostumeListByCostumeIdList(IEnumerable<int> costumeIds) => [];
    public IReadOnlyList<CostumeBase> GetCostumeListByThemeId(int themeId) => [];
    public IReadOnlyList<CostumeBase> GetCostumeListByCharacterId(int characterId) => [];
}
