namespace Velmora;

/// <summary>Where the game's server is, and as whom the game talks to it.</summary>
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

    /// <summary>The nation of a chat channel; those without a name of their own are one.</summary>
    public static NationType GetNation(int nationId) =>
        nationId is >= (int)NationType.KR and <= (int)NationType.CN ? (NationType)nationId : NationType.GLOBAL;

    /// <summary>The address from the settings, until the server names another.</summary>
    public string URL
    {
        get => field.Length > 0 ? field : VL2Settings.ServerURL;
        set;
    } = "";

    public string ApiToken { get; set; } = "";
    public string SecretKey { get; set; } = "";

    /// <summary>The number of the account, 0 before the first login.</summary>
    public int Guid { get; set; }

    /// <summary>How the account is blocked, "T" for a time; empty when it isn't.</summary>
    public string BlockType { get; set; } = "";

    /// <summary>14 digits.</summary>
    public string BlockEndDate { get; set; } = "";

    public string TransferCode { get; set; } = "";
    public string MigrationCode { get; set; } = "";

    /// <summary>The nation in which the account was registered, in any letter case.</summary>
    public string RegNation { get; set; } = "";

    /// <summary>The last login made the account.</summary>
    public bool IsNew { get; set; }

    /// <summary>Nations without an edition of their own are global.</summary>
    public NationType NationId =>
        RegNation.ToUpperInvariant() switch
        {
            "KR" => NationType.KR,
            "JP" => NationType.JP,
            "CN" => NationType.CN,
            _ => NationType.GLOBAL,
        };
}
