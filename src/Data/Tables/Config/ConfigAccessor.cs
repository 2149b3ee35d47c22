namespace Velmora.Data;

/// <summary>
/// The game's settings for code that was handed no tables. Until they are loaded, every setting has its default.
/// </summary>
public static class ConfigAccessor
{
    public static IConfigMapper Config { get; internal set; } = new VLMConfigManager();
}
