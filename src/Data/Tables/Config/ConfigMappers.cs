namespace Velmora.Data;

/// <summary>Finds the game's settings by name.</summary>
public interface IConfigMapper
{
    ConfigBase? GetConfigBase(string type);

    /// <summary>
    /// Returns the value of a setting, or the default value if it doesn't exist. The name is case-sensitive.
    /// </summary>
    int GetConfigValue(string type, int defaultValue);
}

/// <summary>Tells which characters are allowed in nicknames, besides letters and digits.</summary>
public interface INicknameUnicodeRangeMapper
{
    bool IsCharPermittedForNick(uint code);
}

/// <summary>Tells which characters are allowed in chat messages, besides those of ASCII and Latin-1.</summary>
public interface IChatUnicodeRangeMapper
{
    bool IsCharPermittedForChat(uint code);
}
