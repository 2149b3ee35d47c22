namespace Velmora.Data;

// csharpier-ignore-start

/// <summary>A costume. 1 is every star's own look, 2 her awakened one.</summary>
public sealed partial class CostumeBase
{
    [CsvColumn("costume_id")] public int CostumeId { get; set; } = 1;
    [CsvColumn("theme_id")] public int ThemeId { get; set; }
    [CsvColumn("character_id")] public int CharacterId { get; set; }

    /// <summary>What it adds to its star; like all below, set at load.</summary>
    public CostumeSkill? Skill { get; set; }

    public CostumeThemeBase? ThemeBase { get; set; }
    public CostumeUI UI { get; set; } = new(CostumeUIType.Costume, 1);
    public string AtlasName => UI.AtlasName;
    public string SpriteName => UI.SpriteName;
}

/// <summary>Costumes that belong together.</summary>
public sealed class CostumeThemeBase
{
    [CsvColumn("theme_id")] public int ThemeId { get; set; }
    [CsvColumn("theme_name")] public string ThemeName { get; set; } = "";

    public CostumeUI UI { get; set; } = new(CostumeUIType.Theme);
}
// csharpier-ignore-end

/// <summary>How a costume or a theme is named and pictured.</summary>
public sealed class CostumeUI
{
    public CostumeUI()
        : this(CostumeUIType.Max) { }

    public CostumeUI(CostumeUIType type, int id = 0) => (UIType, Id) = (type, id);
    // csharpier-ignore-start

    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("ui_type")] public CostumeUIType UIType { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    // csharpier-ignore-end
}
