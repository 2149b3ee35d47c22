namespace Velmora.Data;

public interface IAssetMapper
{
    AssetBase? GetAssetBase(int id);

    /// <summary>The first row's id of that type; 0 when there is none.</summary>
    int GetAssetId(AssetType type);
}

/// <summary>The table of currencies.</summary>
public sealed partial class AssetLoader : IAssetMapper
{
    public AssetBase? GetAssetBase(int id) => null;
    public int GetAssetId(AssetType type) => 0;
}
