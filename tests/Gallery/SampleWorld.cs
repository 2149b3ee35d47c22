/*
 * Swaps the global services of the game for sample ones, wires a new player to the tables and logs
 * in to a test server; Dispose puts the earlier services back. Tables, server and table texts are
 * static and made once, while the player, the folder and the saved services belong to one
 * instance. Because the swapped services are global, one instance must be disposed before the next
 * is created. The login needs the services and the wiring, so it comes near the end of the
 * constructor, and its requests have PromptHttp as their transport.
 */
using System.Net.Http.Headers;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// The game as it is for Lumi, whose account the game's pictures show: tables, server, routines, sound, and the made
/// pictures once they are asked for. Each page finds the same account, and can do with it what the game can.
/// </summary>
sealed class SampleWorld : IDisposable
{
    static readonly Lazy<VL2DataManager> tables = new(static () =>
    {
        var hub = new VL2DataManager();
        hub.Load(new(TableForm.Texts, Repository.File("content/tables")));
        return hub;
    });
    /// <summary>
    /// Created at the first login and then kept, so the account is filled once. Nothing here resets
    /// it between instances.
    /// </summary>
    static readonly Lazy<TestServer> server = new(static () =>
    {
        var made = new TestServer(Repository.Made);
        made.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                SampleContests.Fill(player);
            }
        );
        return made;
    });
    /// <summary>
    /// Texts that are current once the tables are loaded. They are remembered because the tables
    /// load only once, while each Dispose puts the earlier texts back; a second instance has to set
    /// them again itself.
    /// </summary>
    static (IUIStringMapper UI, IPopupStringMapper Popup)? words;

    /// <summary>
    /// Field initializers run before the constructor body, so these fields hold the services as
    /// they were before the swap. Assigning them later would make Dispose restore the sample
    /// services.
    /// </summary>
    readonly Resources resources = Machine.Resources;
    readonly IHttp http = Machine.Http;
    readonly IPreferences preferences = Machine.Preferences;
    readonly IPreferences secrets = Machine.Secrets;
    readonly (bool, IUIStringMapper, IPopupStringMapper) usualWords = (
        StringAccessor.IsOpened,
        StringAccessor.UI,
        StringAccessor.Popup
    );
    readonly SceneObject process = new("SampleWorld");
    readonly string folder;

    /// <param name="onDemand">
    /// The files are those of the server: also what a game fetches only for a lesson, but some are packed.
    /// </param>
    public SampleWorld(bool onDemand = false)
    {
        // Must come before the texts are read below: the first access loads the tables.
        Tables = tables.Value;
        words ??= (StringAccessor.UI, StringAccessor.Popup);
        (StringAccessor.UI, StringAccessor.Popup) = words.Value;
        StringAccessor.IsOpened = true;

        // Uses the saved resources, because the folder has to lie in the real player folder and
        // Machine.Resources is replaced in the next step.
        folder = Path.Combine(resources.PlayerFolder, "sample-world");
        Machine.Resources = new FolderResources(Repository.Made, folder);
        (Machine.Http, Machine.Preferences, Machine.Secrets) = (
            new PromptHttp(),
            new MemoryPreferences(),
            new MemoryPreferences()
        );
        Patcher.SetupDocumentPath();
        var updated = PathHelper.DocumentRootPath + PathHelper.DocumentSubPath;
        // Creates only the parent, since the last part of the path becomes the link itself.
        Directory.CreateDirectory(Path.GetDirectoryName(updated)!);
        // An existing folder is kept as it is, and onDemand then has no effect.
        if (!Directory.Exists(updated))
            Directory.CreateSymbolicLink(
                updated,
                onDemand ? ContentFolders.Served : $"{ContentFolders.BuiltIn}/{ContentFolders.InstallPackName}"
            );

        process.Add<RoutineTaskManager>();
        process.Add<ServerTimeHelper>();
        process.Add<PostUpdater>();
        process.Add<DownloadManager>();
        process.Parent = null;
        Template.RegisterAll(typeof(Startup).Assembly);
        VL2AudioPlayer.Init();
        GameStateManager.Restart();
        PlayerWiring.Wire(Player, Tables);
        GameWiring.Connect(Tables, Player);
        Enter();
        // Set after the login, so both requests of Enter still run with the previous front.
        WebRequest2.Front = new WebFront();
    }

    public static TestServer Server => server.Value;
    public VL2DataManager Tables { get; }
    public VL2UserManager Player { get; } = new();

    /// <summary>A star that somebody has had for a while.</summary>
    public CharacterData Star(
        int id,
        int grade,
        int level,
        bool awakened = false,
        int invenId = StarPreview.NoInvenId
    ) =>
        StarPreview.Of(
            new UserCharacter
            {
                CharacterId = id,
                CharacterInvenId = invenId,
                Grade = grade,
                Level = level,
                SkillLevel = 3,
                TypeLevel = 1,
                IsAwaken = awakened,
                CostumeId = awakened ? 2 : 1,
            },
            Tables
        );

    /// <summary>
    /// Takes the scenes and services down while the sample services are still in place, then
    /// restores the saved ones. The folder goes last, when Machine.Resources no longer refers to
    /// it.
    /// </summary>
    public void Dispose()
    {
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        VL2AudioPlayer.Cleanup();
        WebTaskManager.ClearTasks();
        process.Destroy();
        GameWiring.Disconnect();
        TickerManager.Restart();
        WebRequest2.Front = new HeadlessFront();
        (Machine.Resources, Machine.Http, Machine.Preferences, Machine.Secrets) = (
            resources,
            http,
            preferences,
            secrets
        );
        (StringAccessor.IsOpened, StringAccessor.UI, StringAccessor.Popup) = usualWords;
        // Deleting recursively removes a symbolic link itself and does not follow it, so the
        // content that a link points to stays.
        Directory.Delete(folder, recursive: true);
    }

    static void Enter()
    {
        (VL2Settings.ServerURL, VL2Settings.WebKey, ClientAuthInfo.Instance.URL) = (
            server.Value.Address,
            TestServer.Key,
            ""
        );
        // Clears what an earlier instance has set, so that the sample login is the only entry.
        SDKManager.GetInstance().ClearSDKInfolist();
        SDKManager.GetInstance().SetSDKInfo(SampleAccount.Login);
        new WebRequest2().authLogin().Request();
        // Sent as a second request after the login: LoginBatch and the deck query add their calls
        // to the same object, and one Request sends them together.
        var request = new WebRequest2();
        LoginBatch.Add(request);
        request.getCharacterDeckInfo("tour", 1).Request();
    }

    /// <summary>The server is in this very program: its answers are there at once, before a page is built.</summary>
    sealed class PromptHttp : IHttp
    {
        /// <summary>
        /// Shared by all instances, as HttpClient is meant to be reused along with its connections.
        /// </summary>
        static readonly HttpClient client = new();

        public HttpReply Send(HttpRequest request)
        {
            using var message = new HttpRequestMessage(new(request.Method), request.Url);
            if (request.Body != null)
                message.Content = new ByteArrayContent(request.Body);
            // The headers of a request refuse those that belong to its content, such as
            // Content-Type. A refused value is therefore parsed as the media type of the body;
            // without a body it is dropped.
            foreach (var (name, value) in request.Headers)
                if (!message.Headers.TryAddWithoutValidation(name, value) && message.Content != null)
                    message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
            try
            {
                using var response = client.Send(message);
                // The body is copied into memory because the response is disposed when this block
                // ends.
                using var body = new MemoryStream();
                response.Content.ReadAsStream().CopyTo(body);
                // Error statuses such as 404 arrive here too, as nothing checks the status.
                // Several values of one header are joined: "a" and "b" become "a,b".
                return new HttpReply().Answer(
                    (int)response.StatusCode,
                    body.ToArray(),
                    response.Headers.Select(static header =>
                        KeyValuePair.Create(header.Key, string.Join(',', header.Value))
                    )
                );
            }
            catch (HttpRequestException error)
            {
                // Reached when the exchange itself fails, for example when the connection is
                // refused.
                return new HttpReply().Fail(error.Message);
            }
        }
    }
}
