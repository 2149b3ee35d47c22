namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A costume. Every star has the costumes 1 (normal) and 2 (awakened).</summary>
public sealed partial class CostumeBase
{
    [CsvColumn("costume_id")] public int CostumeId { get; set; } = 1;
    [CsvColumn("theme_id")] public int ThemeId { get; set; }
    [CsvColumn("character_id")] public int CharacterId { get; set; }

    // The following properties are set after loading.

    /// <summary>The buff of the costume, or null if it has none.</summary>
    public CostumeSkill? Skill { get; set; }

    public CostumeThemeBase? ThemeBase { get; set; }
    public CostumeUI UI { get; set; } = new(CostumeUIType.Costume, 1);
    public string AtlasName => UI.AtlasName;
    public string SpriteName => UI.SpriteName;
}

/// <summary>A set of costumes that belong together.</summary>
public sealed class CostumeThemeBase
{
    [CsvColumn("theme_id")] public int ThemeId { get; set; }
    [CsvColumn("theme_name")] public string ThemeName { get; set; } = "";

    public CostumeUI UI { get; set; } = new(CostumeUIType.Theme);
}
// csharpier-ignore-end

/// <summary>The name and the image of a costume or of a theme.</summary>
public sealed class CostumeUI
{
    public CostumeUI()
        : this(CostumeUIType.Max) { }

    public CostumeUI(CostumeUIType type, int id = 0)
    {
        UIType = type;
        Id = id;
    }

    // csharpier-ignore-start
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("ui_type")] public CostumeUIType UIType { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    // csharpier-ignore-end
}
