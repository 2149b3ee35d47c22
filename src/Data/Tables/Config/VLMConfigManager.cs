/*
 * Loads the game's settings and the character ranges for nicknames and chat. After loading, the
 * ranges are turned into sets for the lookups, and the manager makes itself the source of
 * ConfigAccessor.
 */
namespace Velmora.Data;

/// <summary>The game's settings, and the characters that players may write.</summary>
public sealed class VLMConfigManager()
    : TableManager("Config"),
        IConfigMapper,
        INicknameUnicodeRangeMapper,
        IChatUnicodeRangeMapper
{
    readonly GameTable<string, ConfigBase> settings = new("Config/vl2_bt_config", static row => row.Type);
    readonly GameTable<UnicodeRangeForLoad> nicknameRanges = new("Config/vl2_bt_nickname_unicode");
    readonly GameTable<UnicodeRangeForLoad> chatRanges = new("Config/vl2_bt_chat_unicode");

    /// <summary>
    /// Empty until the tables are loaded, so no character is permitted before.
    /// </summary>
    UnicodeRanges nicknameCharacters = new();
    UnicodeRanges chatCharacters = new();

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [settings, nicknameRanges, chatRanges];
        nicknameCharacters = new(nicknameRanges);
        chatCharacters = new(chatRanges);
        // Comes last because the lines above throw if ranges overlap; ConfigAccessor then keeps
        // its previous source.
        ConfigAccessor.Config = this;
    }

    public ConfigBase? GetConfigBase(string type) => settings.Find(type);

    /// <summary>
    /// The default value replaces only a missing row. A setting whose value is 0 returns 0.
    /// </summary>
    public int GetConfigValue(string type, int defaultValue) => settings.Find(type)?.Value ?? defaultValue;

    public bool IsCharPermittedForNick(uint code) => nicknameCharacters.Contains(code);

    public bool IsCharPermittedForChat(uint code) => chatCharacters.Contains(code);
}
