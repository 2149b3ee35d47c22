namespace Velmora.Data;

public interface IConfigMapper
{
    ConfigBase? GetConfigBase(string type);

    /// <summary>The default when there is no such key. Letter case counts.</summary>
    int GetConfigValue(string type, int defaultValue);
}

/// <summary>The letters beyond the plain ones that a nickname may have.</summary>
public interface INicknameUnicodeRangeMapper
{
    bool IsCharPermittedForNick(uint code);
}

/// <summary>The same for what players write to each other.</summary>
public interface IChatUnicodeRangeMapper
{
    bool IsCharPermittedForChat(uint code);
}
