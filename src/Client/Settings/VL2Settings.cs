using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// The settings of this build and from the command line. The program sets them before the game starts.
/// </summary>
public static class VL2Settings
{
    public static string BundleVersion { get; set; } = "";
    public static int VersionCode { get; set; }
    public static GameDefine.ServerType ServerType { get; set; }

    /// <summary>The URL of the game server.</summary>
    public static string ServerURL { get; set; } = "";

    /// <summary>
    /// The key of 16 bytes with which requests and replies are encrypted. If it is null, encryption is not possible.
    /// </summary>
    public static byte[]? WebKey { get; set; }

    /// <summary>
    /// The public keys of trusted servers, in hexadecimal. If there are none, certificates are validated by the system.
    /// </summary>
    public static IReadOnlyList<string> ServerKeys { get; set; } = [];

    /// <summary>Base URL of the page from which players download new versions of the game.</summary>
    public static string DownloadPageUrl { get; set; } = "";

    /// <summary>
    /// Base URL of the publisher's site, which hosts the terms of service and the privacy policy.
    /// </summary>
    public static string PublisherUrl { get; set; } = "";

    /// <summary>URL of the publisher's page that explains purchases.</summary>
    public static string StoreGuideUrl { get; set; } = "";

    /// <summary>URL of the publisher's page that explains how to return purchases.</summary>
    public static string CoolingOffUrl { get; set; } = "";

    // Support and community pages. If a URL is empty, the game doesn't show the button for it.
    public static string CustomerServiceUrl { get; set; } = "";
    public static string CafeUrl { get; set; } = "";
    public static string BlogUrl { get; set; } = "";
    public static string FacebookUrl { get; set; } = "";
    public static string TwitterUrl { get; set; } = "";
    public static string WeiboUrl { get; set; } = "";

    /// <summary>The ID of the scene that opens first.</summary>
    public static int StartScene { get; set; } = GameDefine.ENUM_SCENE_SPLASH;

    /// <summary>Whether the memory usage of each screen is logged.</summary>
    public static bool Bot { get; set; }

    public static bool UseAnalytics { get; set; }
}
