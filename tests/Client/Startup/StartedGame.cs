using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Runs the whole game as the program starts it, on a clock that tests control. Without a server, there are two texts
/// and scenes that need no data. With a server, there are the game's own screens, the files of the sample content, and
/// an account.
/// </summary>
sealed class StartedGame : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(60);

    readonly TestFolder folder = new();

    public StartedGame(int startScene = GameDefine.ENUM_SCENE_MAIN, bool hasTexts = true, int height = 270)
        : this(startScene, static () => Startup.CreateScenes().Select(static scene => new TestScene(scene.SceneId)))
    {
        Directory.CreateDirectory(folder.File("String"));
        File.WriteAllText(folder.File("String/ui_strings_cn.csv"), "id,text_KR\n");
        if (hasTexts)
            File.WriteAllText(
                folder.File("String/popup_strings_cn.csv"),
                "id,title_KR,text_KR,button_1,button_2\nTIMEOUT,Welcome back,,Start,\n"
            );
        TableSource.Current = new(TableFormat.Csv, folder.Path);
        Host = GameHost.CreateForTests(Startup.Begin, height * 16 / 9, height);
    }

    /// <summary>
    /// Starts the game with a server, and returns once the first scene is open. Uses the sample account or a new one.
    /// </summary>
    public StartedGame(TestServer server, int startScene, bool isNew = false, int height = 270)
        : this(startScene, Startup.CreateScenes)
    {
        if (!isNew)
        {
            server.AddAccount(SampleAccount.Login, SampleAccount.Fill);
            Platform.Secrets.SetString("publisher_token", SampleAccount.Token);
            MarkScreensAsSeen();
        }
        Platform.Http = new SynchronousHttpClient();
        Platform.Resources = new FolderResources(Repository.GeneratedContent, folder.Path);
        TableSource.Current = new(TableFormat.Csv, server.Tables);
        VL2Settings.ServerURL = server.Address;
        VL2Settings.WebKey = TestServer.Key;
        ClientAuthInfo.Instance.URL = "";
        Host = GameHost.CreateForTests(Startup.Begin, height * 16 / 9, height);
        Await(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
    }

    StartedGame(int startScene, Func<IEnumerable<Scene>> scenes)
    {
        Platform.Preferences = new MemoryPreferences();
        Platform.Secrets = new MemoryPreferences();
        Platform.Device = Device;
        Platform.Resources = new MemoryResources();
        Platform.Sound = new SilentSoundDevice();
        GameStateManager.Restart();
        GameSettingManager.Restart();
        LocalSettingHolder.Reset();
        OnDemandAtlasLoader.Restart(); // Another test may have left unfinished requests.
        StringAccessor.IsOpened = false;
        VL2Settings.StartScene = startScene;
        Startup.Scenes = scenes;
        Log.Sink = (_, text) => Logged.Enqueue(text);
    }

    public GameHost Host { get; } = null!;
    public MemoryDevice Device { get; } = new();
    public ConcurrentQueue<string> Logged { get; } = []; // Other threads write to it, too.
    public ManualClock Time => (ManualClock)Clock.Source;

    /// <summary>The number of all existing objects.</summary>
    public static int ObjectCount => Count(SceneObject.Root);

    /// <summary>
    /// Runs a frame and waits for the work that it has started on other threads, such as loading images, so that the
    /// speed of the computer doesn't change what a test sees.
    /// </summary>
    public void Step(double seconds = 1 / 60.0)
    {
        Host.Step(seconds);
        Assert.True(
            SpinWait.SpinUntil(static () => Background.IsIdle, timeout),
            "The work on other threads did not end."
        );
    }

    /// <summary>
    /// Runs frames for a number of seconds. By default, that is enough for a scene or popup to open or close.
    /// </summary>
    public StartedGame Advance(double seconds = 3)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            Step(0.05);
        return this;
    }

    /// <summary>Runs frames until a condition is true and all requested textures and atlases are loaded.</summary>
    public void Await(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (!condition() || !OnDemandTextureLoader.Instance.IsIdle || !OnDemandAtlasLoader.Instance.IsIdle)
        {
            if (GameProcess.FatalError != null || waited.Elapsed >= timeout)
            {
                string reason = GameProcess.FatalError ?? "The condition was not met in time.";
                Assert.Fail($"{reason}\n{string.Join('\n', Logged.TakeLast(20))}");
            }
            Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Runs frames until a scene is open and its opening animations have finished.</summary>
    public void Await(int scene)
    {
        Await(() =>
            SceneManager.CurrentSceneId == scene
            && SceneManager.IsStarted
            && !SceneManager.IsChanging
            && !InternalSceneTransition.IsFadeOut
        );
        Advance(1.5);
    }

    public void OpenScene(int scene, params object?[] param)
    {
        ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(scene, param);
        Await(scene);
    }

    /// <summary>
    /// Runs frames until all replies of the server have arrived and the popups that they open or close have finished
    /// their animations.
    /// </summary>
    public void Settle()
    {
        Advance(0.5).Await(static () => !WebRequest2.webNetwork.IsActive && !LoadingIndicator.IsOpen);
        Advance(1).Await(static () => !WebRequest2.webNetwork.IsActive);
    }

    /// <summary>Waits for a popup and presses the button with this text on the newest one.</summary>
    public void Press(string text)
    {
        Await(static () => BootedGame.Popups.Length > 0);
        BootedGame.Press(text);
        Settle();
    }

    /// <summary>Touches a component for a number of seconds, at its center or at an offset from it.</summary>
    public void Touch(Component component, Vector2 offset = default, double seconds = 0.1)
    {
        var worldPosition = component.Object.ToWorld(new(component.Object.GetOrAdd<Widget>().Area.Center + offset, 0));
        var screenPosition = Camera.FindFor(component.Object)!.ToScreen(worldPosition);
        int finger = Touches.Press(new(screenPosition.X, screenPosition.Y));
        Advance(seconds);
        Touches.Release(finger);
        Advance(0.1);
    }

    /// <summary>Pauses the game for a number of seconds, in which no frames run.</summary>
    public void PauseFor(double seconds)
    {
        Startup.Instance!.SetPause(true);
        Time.UtcNow += TimeSpan.FromSeconds(seconds);
        Startup.Instance.SetPause(false);
        Advance();
    }

    public void PressBack()
    {
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        Advance();
    }

    public void Dispose()
    {
        Host.Dispose();
        Log.Sink = null;
        StringAccessor.IsOpened = false;
        TableSource.Current = null!;
        Startup.Scenes = Startup.CreateScenes;
        DependencySetup.Disconnect();
        SDKManager.GetInstance().ClearSDKInfolist();
        VL2Settings.ServerURL = "";
        VL2Settings.WebKey = null;
        ClientAuthInfo.Instance.URL = "";
        ClientAuthInfo.Instance.ApiToken = "";
        ClientAuthInfo.Instance.SecretKey = "";
        ClientAuthInfo.Instance.Guid = 0;
        ProtocolTable.UseEncryption = false;
        Platform.Http = new ScriptedHttp();
        Platform.Secrets = new MemoryPreferences();
        WebRequest2.UI = new HeadlessWebUI();
        folder.Dispose();
    }

    /// <summary>Marks the screens with tutorials as seen, so that none opens.</summary>
    static void MarkScreensAsSeen()
    {
        var seen = GameStateManager.Instance.GetState<OutGameTutorialHolder>();
        foreach (
            int scene in (int[])
                [GameDefine.ENUM_SCENE_MAIN, GameDefine.ENUM_SCENE_QUICK_PLAY, GameDefine.ENUM_SCENE_STAR_DECK_SETTING]
        )
            seen.SceneIdBool[scene] = true;
        seen.PopupBool[nameof(PatternSelectPopup)] = true;
        GameStateManager.Instance.Close();
    }

    static int Count(SceneObject top) => 1 + top.Children.Sum(Count);
}
