namespace Velmora.Data;

/// <summary>A costume. 1 is every star's own look, 2 her awakened one.</summary>
public sealed partial class CostumeBase
{
    public int CostumeId { get; set; } = 1;

    /// <summary>The star that wears it; 0 for a look that all have.</summary>
    public int CharacterId { get; set; }

    public CostumeUI UI { get; set; } = new();
    public string AtlasName => UI.AtlasName;
    public string SpriteName => UI.SpriteName;
}

/// <summary>How a costume is named and pictured.</summary>
public sealed partial class CostumeUI
{
    public string AtlasName { get; set; } = "";
    public string SpriteName { get; set; } = "";
}
