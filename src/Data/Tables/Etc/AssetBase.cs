namespace Velmora.Data;

/// <summary>The number under which rewards name a currency.</summary>
public sealed partial class AssetBase
{
    public int Id { get; set; }
    public AssetType Type { get; set; }
}
