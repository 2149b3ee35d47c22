namespace Velmora.Data;

/// <summary>Holds all tables of the game.</summary>
public sealed partial class VL2DataManager
{
    public VL2DataManager() => ResetAll();

    public VLMConfigManager ConfigManager { get; private set; } = null!;
    public VLMCharacterManager CharacterManager { get; private set; } = null!;
    public VLMStaffManager StaffManager { get; private set; } = null!;
    public VLMCostumeManager CostumeManager { get; private set; } = null!;
    public AssetLoader AssetLoader { get; set; } = new();

    /// <summary>Makes the manager of every table group anew, without its tables.</summary>
    public void ResetAll()
    {
        ConfigManager = new();
        CharacterManager = new();
        StaffManager = new();
        CostumeManager = new();
    }
}
