namespace Velmora.Data;

/// <summary>
/// Gives access to the game's settings without a reference to the tables. Until those are loaded, every setting has its
/// default value.
/// </summary>
public static class ConfigAccessor
{
    public static IConfigMapper Config { get; internal set; } = new VLMConfigManager();
}
