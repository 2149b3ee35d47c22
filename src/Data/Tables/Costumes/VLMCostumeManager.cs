namespace Velmora.Data;

/// <summary>The tables about costumes.</summary>
public sealed partial class VLMCostumeManager
{
    public CostumeBase? GetCostume(int costumeId) => null;
}
