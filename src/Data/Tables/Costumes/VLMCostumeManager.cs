/*
 * Loads the costume tables and answers lookups of costumes and themes from them. GetLoadBatches
 * hands out its three tables in one batch, and once the caller asks for more, it links the rows:
 * themes and costumes get their UI, and costumes also their theme and skill. The lookups return
 * those same row objects, so the links are there only after the sequence has been run to its end.
 */
namespace Velmora.Data;

/// <summary>The tables of the costumes.</summary>
public sealed class VLMCostumeManager(ICostumeSkillMapper costumeSkillMapper) : TableManager("Costume"), ICostumeMapper
{
    /// <summary>
    /// The type is part of the key because a theme and a costume may have the same number.
    /// </summary>
    readonly GameTable<(CostumeUIType, int), CostumeUI> costumeUIs = new(
        "Costume/costumeUI_",
        static row => (row.UIType, row.Id),
        DuplicateKeys.KeepLast
    );
    readonly GameTable<int, CostumeThemeBase> themes = new("Costume/vl2_bt_costume_theme", static row => row.ThemeId);
    readonly GameTable<int, CostumeBase> costumes = new("Costume/vl2_bt_costume", static row => row.CostumeId);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [costumeUIs, themes, costumes];
        foreach (var theme in themes.Rows)
            theme.UI = FindUI(CostumeUIType.Theme, theme.ThemeId);
        // The skill comes from another mapper, so its data must be available by the time this step
        // runs.
        foreach (var costume in costumes.Rows)
        {
            costume.UI = FindUI(CostumeUIType.Costume, costume.CostumeId);
            costume.ThemeBase = themes.Find(costume.ThemeId);
            costume.Skill = costumeSkillMapper.GetCostumeSkill(costume.CostumeId);
        }
    }

    public IReadOnlyList<CostumeBase> GetAllCostumeBase() =>
        [.. costumes.Rows.Where(static costume => !costume.IsForAll)];

    public CostumeThemeBase? GetCostumeTheme(int themeId) => themes.Find(themeId);

    public IReadOnlyList<CostumeThemeBase> GetCostumeThemes() => themes.Rows;

    public CostumeBase? GetCostume(int costumeId) => costumeId == 0 ? new() : costumes.Find(costumeId);

    /// <summary>
    /// Keeps the order and repeats of the given IDs and drops unknown ones, as OfType skips null.
    /// The ID 0 gets no default costume here, unlike in GetCostume.
    /// </summary>
    public IReadOnlyList<CostumeBase> GetCostumeListByCostumeIdList(IEnumerable<int> costumeIds) =>
        [.. costumeIds.Select(costumes.Find).OfType<CostumeBase>()];

    public IReadOnlyList<CostumeBase> GetCostumeListByThemeId(int themeId) =>
        [.. costumes.Rows.Where(costume => costume.ThemeId == themeId)];

    public IReadOnlyList<CostumeBase> GetCostumeListByCharacterId(int characterId) =>
        [
            .. costumes
                .Rows.Where(costume => costume.IsForAll || costume.CharacterId == characterId)
                .Select(costume => costume.IsForAll ? costume.CreateFor(characterId) : costume),
        ];

    /// <summary>
    /// Falls back to a new entry with just the type and ID, so UI is never null after loading.
    /// </summary>
    CostumeUI FindUI(CostumeUIType type, int id) => costumeUIs.Find((type, id)) ?? new(type, id);
}
