using Microsoft.Extensions.Configuration;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Desktop;

/// <summary>
/// Settings of the program. They are read from settings.json beside the program, from environment variables such as
/// VELMORA_SERVER, and from command-line options such as "--server URL". Later sources take precedence.
/// </summary>
public sealed record Settings
{
    /// <summary>Address of the game server. If it is not set, a local server is started.</summary>
    public Uri? Server { get; init; }

    /// <summary>Folder of the game's files, relative to the folder of the program.</summary>
    public string Content { get; init; } = "content";

    /// <summary>
    /// Local time at which the game and its local server start, in 14 digits. Without a value it is the current time.
    /// </summary>
    public string? Now { get; init; }

    /// <summary>Folder with tables as CSV files, which are used instead of the packed tables.</summary>
    public string? Tables { get; init; }

    /// <summary>ID of the first scene.</summary>
    public int Scene { get; init; } = GameDefine.ENUM_SCENE_SPLASH;

    /// <summary>Whether to start only the chart tools, without server and account.</summary>
    public bool StandAlone { get; init; }

    /// <summary>
    /// Whether to log the memory usage at each scene change, to files named "BotLog_..." in the player's folder.
    /// </summary>
    public bool Bot { get; init; }

    /// <summary>Type of the build. Players see it unless it is the live one.</summary>
    public GameDefine.ServerType ServerType { get; init; } = GameDefine.ServerType.LIVE;

    /// <summary>
    /// File for the log, or "-" for the terminal. If it is not set, only exceptions are written, by the error log.
    /// </summary>
    public string? Log { get; init; }

    /// <summary>
    /// Keys that decrypt downloaded songs, by country code in lower case: "AudioKeys": { "kr": "..." }. The sample
    /// content needs none.
    /// </summary>
    public Dictionary<string, string> AudioKeys { get; init; } = [];

    /// <summary>
    /// Key with which the game and the server encrypt their messages, as 32 hexadecimal digits. If it is not set,
    /// the local server creates one, and messages to other servers are not encrypted.
    /// </summary>
    public string? WebKey { get; init; }

    /// <summary>
    /// Public keys of the accepted server certificates, in hexadecimal. If there are none, the operating system decides
    /// which certificates to trust.
    /// </summary>
    public string[] ServerKeys { get; init; } = [];

    /// <summary>Base URL of the publisher's site, which hosts the terms of service and the privacy policy.</summary>
    public string PublisherUrl { get; init; } = "";

    /// <summary>
    /// Page on which the publisher offers new versions of the game. If it is not set, a page of the game server
    /// explains how to get them.
    /// </summary>
    public string DownloadPageUrl { get; init; } = "";

    /// <summary>Page of the publisher that explains purchases.</summary>
    public string StoreGuideUrl { get; init; } = "";

    /// <summary>Page of the publisher that explains how to return purchases.</summary>
    public string CoolingOffUrl { get; init; } = "";

    /// <summary>Page of the customer service.</summary>
    public string CustomerServiceUrl { get; init; } = "";

    // Pages of the player community.
    public string CafeUrl { get; init; } = "";
    public string BlogUrl { get; init; } = "";
    public string FacebookUrl { get; init; } = "";
    public string TwitterUrl { get; init; } = "";
    public string WeiboUrl { get; init; } = "";

    /// <summary>Full path of <see cref="Content"/>.</summary>
    public string ContentFolder => Path.GetFullPath(Content, AppContext.BaseDirectory);

    /// <summary>Reads the settings from all sources.</summary>
    /// <param name="options">Command-line options, as "--name value" or "--name=value".</param>
    /// <exception cref="StartException">A setting is not valid.</exception>
    public static Settings Read(string[] options)
    {
        var settings = Bind(
            new ConfigurationBuilder()
                .AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true)
                .AddEnvironmentVariables("VELMORA_")
                .AddCommandLine(options)
        );
        if (settings.Server is { IsAbsoluteUri: false } server)
            throw new StartException($"'{server}' isn't a server address: it should look like http://127.0.0.1:5000/.");
        if (settings is { StandAlone: false, Scene: not GameDefine.ENUM_SCENE_SPLASH })
            CheckScene(settings.Scene);
        return settings;
    }

    /// <summary>Passes the settings to the game. Has to be called before the game starts.</summary>
    /// <param name="server">Address of the game server, or null for the chart tools.</param>
    public void Apply(Uri? server)
    {
        var version = typeof(Settings).Assembly.GetName().Version!;
        VL2Settings.BundleVersion = version.ToString(3);
        VL2Settings.VersionCode = version.Revision;
        VL2Settings.ServerType = ServerType;
        VL2Settings.ServerURL = server == null ? "" : new Uri(server, "VL2/rpc").AbsoluteUri;
        VL2Settings.ServerKeys = ServerKeys;
        VL2Settings.DownloadPageUrl = DownloadPageUrl;
        if (DownloadPageUrl == "" && server != null)
            VL2Settings.DownloadPageUrl = new Uri(server, "pages").AbsoluteUri;
        if (!string.IsNullOrEmpty(WebKey))
            VL2Settings.WebKey = ParseKey(WebKey);
        VL2Settings.PublisherUrl = PublisherUrl;
        VL2Settings.StoreGuideUrl = StoreGuideUrl;
        VL2Settings.CoolingOffUrl = CoolingOffUrl;
        VL2Settings.CustomerServiceUrl = CustomerServiceUrl;
        VL2Settings.CafeUrl = CafeUrl;
        VL2Settings.BlogUrl = BlogUrl;
        VL2Settings.FacebookUrl = FacebookUrl;
        VL2Settings.TwitterUrl = TwitterUrl;
        VL2Settings.WeiboUrl = WeiboUrl;
        VL2Settings.StartScene = Scene;
        VL2Settings.Bot = Bot;
        if (Tables != null)
            TableSource.Current = new(TableFormat.Csv, Path.GetFullPath(Tables, AppContext.BaseDirectory));
    }

    static void CheckScene(int scene)
    {
        var sceneTypes = Startup.FindSceneTypes();
        if (sceneTypes.ContainsKey(scene))
            return;
        var descriptions = sceneTypes.Select(static entry => $"{entry.Key} {entry.Value.Name}");
        throw new StartException($"There is no scene {scene}. There are: {string.Join(", ", descriptions)}.");
    }

    static byte[] ParseKey(string text)
    {
        const int digitCount = 2 * WebEncryption.KeySize;
        if (text.Length != digitCount || !text.All(char.IsAsciiHexDigit))
            throw new StartException($"The WebKey should have {digitCount} hexadecimal digits.");
        return Convert.FromHexString(text);
    }

    static Settings Bind(IConfigurationBuilder sources)
    {
        try
        {
            return sources.Build().Get<Settings>() ?? new();
        }
        catch (Exception error) when (error is InvalidOperationException or InvalidDataException)
        {
            throw new StartException($"A setting can't be read. {error.Message}");
        }
    }
}
