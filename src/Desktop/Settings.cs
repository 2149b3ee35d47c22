using Microsoft.Extensions.Configuration;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Desktop;

/// <summary>
/// What can be set from outside: in settings.json beside the program, as VELMORA_NAME in the environment, or as "--name
/// value" behind the command. The later one counts.
/// </summary>
public sealed record Settings
{
    /// <summary>The address of the game server; without one the local server is started.</summary>
    public Uri? Server { get; init; }

    /// <summary>The folder of the game's files, as seen from the program's own.</summary>
    public string Content { get; init; } = "content";

    /// <summary>A folder of tables as people edit them, to read in place of the packed ones.</summary>
    public string? Tables { get; init; }

    /// <summary>The number of the first scene.</summary>
    public int Scene { get; init; } = GameDefine.ENUM_SCENE_SPLASH;

    /// <summary>Opens the chart tools alone, without server and account.</summary>
    public bool StandAlone { get; init; }

    /// <summary>Writes down what memory each screen takes, in a file "BotLog_..." beside the player's own.</summary>
    public bool Bot { get; init; }

    /// <summary>The kind of the build, which players see where it isn't the live one.</summary>
    public GameDefine.ServerType ServerType { get; init; } = GameDefine.ServerType.LIVE;

    /// <summary>The file that takes the log, or "-" for the terminal; without one nothing is logged.</summary>
    public string? Log { get; init; }

    /// <summary>
    /// The keys of patched songs by country in small letters, as "AudioKeys": { "kr": "..." }. The sample content needs
    /// none.
    /// </summary>
    public Dictionary<string, string> AudioKeys { get; init; } = [];

    /// <summary>The key that game and server share, 32 hexadecimal digits. Without it nothing is enciphered.</summary>
    public string? WebKey { get; init; }

    /// <summary>
    /// The public keys of the servers' certificates in hexadecimal; without any, the system decides whom to trust.
    /// </summary>
    public string[] ServerKeys { get; init; } = [];

    /// <summary>The publisher's own web server, which has the pages of the law.</summary>
    public string PublisherUrl { get; init; } = "";

    /// <summary>
    /// Where the publisher offers newer versions of the game; without it the game server's own page tells how to get
    /// them.
    /// </summary>
    public string DownloadPageUrl { get; init; } = "";

    /// <summary>The publisher's pages on how to buy, and on how to give back what was bought.</summary>
    public string StoreGuideUrl { get; init; } = "";
    public string CoolingOffUrl { get; init; } = "";

    /// <summary>Where players are helped, and where they meet.</summary>
    public string CustomerServiceUrl { get; init; } = "";
    public string CafeUrl { get; init; } = "";
    public string BlogUrl { get; init; } = "";
    public string FacebookUrl { get; init; } = "";
    public string TwitterUrl { get; init; } = "";
    public string WeiboUrl { get; init; } = "";

    public string ContentFolder => Path.GetFullPath(Content, AppContext.BaseDirectory);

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

    /// <summary>Tells the game what it needs before it starts.</summary>
    /// <param name="server">Null for what needs none.</param>
    public void Apply(Uri? server)
    {
        var version = typeof(Settings).Assembly.GetName().Version!;
        (VL2Settings.BundleVersion, VL2Settings.VersionCode) = (version.ToString(3), version.Revision);
        VL2Settings.ServerType = ServerType;
        VL2Settings.ServerURL = server == null ? "" : new Uri(server, "VL2/rpc").AbsoluteUri;
        VL2Settings.ServerKeys = ServerKeys;
        VL2Settings.DownloadPageUrl =
            DownloadPageUrl == "" && server != null ? new Uri(server, "pages").AbsoluteUri : DownloadPageUrl;
        if (!string.IsNullOrEmpty(WebKey))
            VL2Settings.WebKey = ParseKey(WebKey);
        (VL2Settings.PublisherUrl, VL2Settings.StoreGuideUrl, VL2Settings.CoolingOffUrl) = (
            PublisherUrl,
            StoreGuideUrl,
            CoolingOffUrl
        );
        (
            VL2Settings.CustomerServiceUrl,
            VL2Settings.CafeUrl,
            VL2Settings.BlogUrl,
            VL2Settings.FacebookUrl,
            VL2Settings.TwitterUrl,
            VL2Settings.WeiboUrl
        ) = (CustomerServiceUrl, CafeUrl, BlogUrl, FacebookUrl, TwitterUrl, WeiboUrl);
        (VL2Settings.StartScene, VL2Settings.Bot) = (Scene, Bot);
        if (Tables != null)
            TableSource.Current = new(TableFormat.Csv, Path.GetFullPath(Tables, AppContext.BaseDirectory));
    }

    static void CheckScene(int scene)
    {
        var sceneTypes = Startup.FindSceneTypes();
        if (!sceneTypes.ContainsKey(scene))
            throw new StartException(
                $"There is no scene {scene}. There are: {string.Join(", ", sceneTypes.Select(static entry => $"{entry.Key} {entry.Value.Name}"))}."
            );
    }

    static byte[] ParseKey(string text) =>
        text.Length == 2 * WebEncryption.KeySize && text.All(char.IsAsciiHexDigit)
            ? Convert.FromHexString(text)
            : throw new StartException($"The WebKey should have {2 * WebEncryption.KeySize} hexadecimal digits.");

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
