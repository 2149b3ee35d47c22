namespace Velmora;

/// <summary>As whom the game talks to its server.</summary>
public sealed partial class ClientAuthInfo
{
    public enum NationType { KR = 1, JP = 2, CN = 3, EUROPE = 8, GLOBAL = 9 }

    public static ClientAuthInfo Instance { get; } = new();

    /// <summary>The nation in which the account was registered, in any letter case.</summary>
    public string RegNation { get; set; } = "";

    /// <summary>Nations without an edition of their own are global.</summary>
    public NationType NationId => RegNation.ToUpperInvariant() switch
    {
        "KR" => NationType.KR,
        "JP" => NationType.JP,
        "CN" => NationType.CN,
        _ => NationType.GLOBAL,
    };
}
