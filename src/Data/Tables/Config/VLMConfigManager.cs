namespace Velmora.Data;

/// <summary>The game's settings by name, and the letters that players may write.</summary>
public sealed partial class VLMConfigManager() : TableManager("Config"),
    IConfigMapper, INicknameUnicodeRangeMapper, IChatUnicodeRangeMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public ConfigBase? GetConfigBase(string type) => null;
    public int GetConfigValue(string type, int defaultValue) => defaultValue;

    public bool IsCharPermittedForNick(uint code) => false;

    public bool IsCharPermittedForChat(uint code) => false;
}
