using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Server;

namespace Velmora.Gallery;

/// <summary>
/// Runs the game without a screen, logged in to the sample account, so that a page can use everything that the game
/// can. Replaces the global services of the game until it is disposed, so only one instance can exist at a time. All
/// instances share the tables and a server.
/// </summary>
sealed class SampleGame : IDisposable
{
    static readonly Lazy<VL2DataManager> tables = new(static () =>
    {
        var manager = new VL2DataManager();
        manager.Load(new(TableFormat.Csv, Repository.File("content/tables")));
        return manager;
    });
    static readonly Lazy<TestServer> server = new(static () =>
    {
        var testServer = new TestServer(Repository.GeneratedContent);
        testServer.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                SampleContests.Fill(player);
                player.Remove<OwnedSong>(8); // So that the shop offers a song.
            }
        );
        return testServer;
    });

    /// <summary>The texts of the tables, which become the current ones when the tables are loaded.</summary>
    static (IUIStringMapper UI, IPopupStringMapper Popup)? tableTexts;

    readonly Resources resources = Platform.Resources;
    readonly IHttpClient http = Platform.Http;
    readonly IPreferences preferences = Platform.Preferences;
    readonly IPreferences secrets = Platform.Secrets;
    readonly bool wereTextsOpen = StringAccessor.IsOpened;
    readonly IUIStringMapper uiTexts = StringAccessor.UI;
    readonly IPopupStringMapper popupTexts = StringAccessor.Popup;
    readonly SceneObject services = new("SampleGame");
    readonly string folder;

    /// <param name="onDemand">
    /// Whether the game has all files that the server offers, instead of only those that it downloads at the first
    /// start. Some of the additional files are packed.
    /// </param>
    public SampleGame(bool onDemand = false)
    {
        Tables = tables.Value;
        tableTexts ??= (StringAccessor.UI, StringAccessor.Popup);
        StringAccessor.UI = tableTexts.Value.UI;
        StringAccessor.Popup = tableTexts.Value.Popup;
        StringAccessor.IsOpened = true;

        folder = Path.Combine(resources.PlayerFolder, "sample-game");
        Platform.Resources = new FolderResources(Repository.GeneratedContent, folder);
        Platform.Http = new SynchronousHttpClient(repliesAtOnce: true); // Pages need the replies immediately.
        Platform.Preferences = new MemoryPreferences();
        Platform.Secrets = new MemoryPreferences();
        Patcher.SetupDocumentPath();
        var downloadedFiles = PathHelper.DocumentRootPath + PathHelper.DocumentSubPath;
        Directory.CreateDirectory(Path.GetDirectoryName(downloadedFiles)!);
        if (!Directory.Exists(downloadedFiles))
            Directory.CreateSymbolicLink(
                downloadedFiles,
                onDemand ? ContentFolders.ServedPatch : $"{ContentFolders.BuiltIn}/{ContentFolders.InstallPackName}"
            );

        services.Add<RoutineTaskManager>();
        services.Add<ServerTimeHelper>();
        services.Add<PostUpdater>();
        services.Add<DownloadManager>();
        services.Parent = null;
        Template.RegisterAll(typeof(Startup).Assembly);
        VL2AudioPlayer.Init();
        GameStateManager.Restart();
        PlayerDependencySetup.Connect(Player, Tables);
        DependencySetup.Connect(Tables, Player);
        LogIn();
        WebRequest2.UI = new WebUI();
    }

    public static TestServer Server => server.Value;
    public VL2DataManager Tables { get; }
    public VL2UserManager Player { get; } = new();

    /// <summary>
    /// Creates a star with the skills and the costume that a player of the game could have given her.
    /// </summary>
    public CharacterData CreateStar(
        int id,
        int grade,
        int level,
        bool awakened = false,
        int invenId = CharacterDataFactory.NoInvenId
    ) =>
        CharacterDataFactory.Create(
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

    public void Dispose()
    {
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        VL2AudioPlayer.Cleanup();
        WebTaskManager.ClearTasks();
        services.Destroy();
        DependencySetup.Disconnect();
        TickerManager.Restart();
        WebRequest2.UI = new HeadlessWebUI();
        Platform.Resources = resources;
        Platform.Http = http;
        Platform.Preferences = preferences;
        Platform.Secrets = secrets;
        StringAccessor.IsOpened = wereTextsOpen;
        StringAccessor.UI = uiTexts;
        StringAccessor.Popup = popupTexts;
        Directory.Delete(folder, recursive: true);
    }

    static void LogIn()
    {
        VL2Settings.ServerURL = server.Value.Address;
        VL2Settings.WebKey = TestServer.Key;
        ClientAuthInfo.Instance.URL = "";
        SDKManager.GetInstance().ClearSDKInfolist();
        SDKManager.GetInstance().SetSDKInfo(SampleAccount.Login);
        new WebRequest2().authLogin().Request();
        var request = new WebRequest2();
        LoginBatch.Add(request);
        request.getCharacterDeckInfo("tour", 1).Request();
    }
}
