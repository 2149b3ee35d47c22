namespace Velmora;

/// <summary>The address of the game server, and the account with which the player is logged in.</summary>
public sealed class ClientAuthInfo
{
    public enum NationType
    {
        KR = 1,
        JP = 2,
        CN = 3,
        EUROPE = 8,
        GLOBAL = 9,
    }

    public static ClientAuthInfo Instance { get; } = new();

    /// <summary>
    /// Returns the nation of a chat channel. Only Korea, Japan and China have their own channels; all other numbers
    /// stand for the global ones.
    /// </summary>
    public static NationType GetNation(int nationId) =>
        nationId is >= (int)NationType.KR and <= (int)NationType.CN ? (NationType)nationId : NationType.GLOBAL;

    /// <summary>The URL of the game server: the one from the settings until the server provides another.</summary>
    public string URL
    {
        get => field.Length > 0 ? field : VL2Settings.ServerURL;
        set;
    } = "";

    /// <summary>Identifies the session to the server. Empty before the first login.</summary>
    public string ApiToken { get; set; } = "";

    /// <summary>Signs requests. Empty before the first login.</summary>
    public string SecretKey { get; set; } = "";

    /// <summary>The ID of the account, or 0 before the first login.</summary>
    public int Guid { get; set; }

    /// <summary>How the account is blocked: "T" if temporarily, or an empty text if it isn't blocked.</summary>
    public string BlockType { get; set; } = "";

    /// <summary>The end of a temporary block, in the format yyyyMMddHHmmss.</summary>
    public string BlockEndDate { get; set; } = "";

    /// <summary>The last code that was requested to move the account to another device.</summary>
    public string TransferCode { get; set; } = "";

    /// <summary>The last code that was requested to move the account to another edition of the game.</summary>
    public string MigrationCode { get; set; } = "";

    /// <summary>The code of the nation in which the account was registered, in upper or lower case.</summary>
    public string RegNation { get; set; } = "";

    /// <summary>Whether the account was created by the last login.</summary>
    public bool IsNew { get; set; }

    /// <summary>
    /// The nation in which the account was registered, or the global one if the game has no separate edition there.
    /// </summary>
    public NationType NationId =>
        RegNation.ToUpperInvariant() switch
        {
            "KR" => NationType.KR,
            "JP" => NationType.JP,
            "CN" => NationType.CN,
            _ => NationType.GLOBAL,
        };
}
