using Orrik.Foundation;

namespace Velmora;

/// <summary>What is set when the game is built or started; the program fills it in before anything else runs.</summary>
public static class VL2Settings
{
    public static string BundleVersion { get; set; } = "";
    public static int VersionCode { get; set; }
    public static GameDefine.ServerType ServerType { get; set; }

    /// <summary>The address of the game server's web API.</summary>
    public static string ServerURL { get; set; } = "";

    /// <summary>The 16 bytes that game and server share. Without them nothing is enciphered.</summary>
    public static byte[]? WebKey { get; set; }

    /// <summary>
    /// The public keys of the servers' certificates, in hexadecimal. Where there are any, no other server is trusted.
    /// </summary>
    public static IReadOnlyList<string> ServerKeys { get; set; } = [];

    /// <summary>Where the publisher offers newer versions of the game.</summary>
    public static string DownloadPageUrl { get; set; } = "";

    /// <summary>The publisher's own web server, which has the pages of the law.</summary>
    public static string PublisherUrl { get; set; } = "";

    /// <summary>The publisher's pages on how to buy, and on how to give back what was bought.</summary>
    public static string StoreGuideUrl { get; set; } = "";
    public static string CoolingOffUrl { get; set; } = "";

    /// <summary>Where players are helped, and where they meet. What has no page has no button.</summary>
    public static string CustomerServiceUrl { get; set; } = "";
    public static string CafeUrl { get; set; } = "";
    public static string BlogUrl { get; set; } = "";
    public static string FacebookUrl { get; set; } = "";
    public static string TwitterUrl { get; set; } = "";
    public static string WeiboUrl { get; set; } = "";

    /// <summary>The first scene that start-up opens.</summary>
    public static int StartScene { get; set; } = GameDefine.ENUM_SCENE_SPLASH;

    /// <summary>Whether a bot notes what memory each screen takes.</summary>
    public static bool Bot { get; set; }

    public static bool UseAnalytics { get; set; }
}
