using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// The whole game, started as the program starts it, on a clock that tests move. Alone it has two texts, and scenes
/// that need no data; with a server it has all: its own screens, the made content's files, and an account.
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
    /// Answers once the first scene stands. The account is the one of the game's pictures, or a new one.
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
        (Platform.Http, Platform.Resources) = (
            new WebHttp(),
            new FolderResources(Repository.GeneratedContent, folder.Path)
        );
        TableSource.Current = new(TableFormat.Csv, server.Tables);
        (VL2Settings.ServerURL, VL2Settings.WebKey, ClientAuthInfo.Instance.URL) = (server.Address, TestServer.Key, "");
        Host = GameHost.CreateForTests(Startup.Begin, height * 16 / 9, height);
        Await(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
    }

    StartedGame(int startScene, Func<IEnumerable<Scene>> scenes)
    {
        (Platform.Preferences, Platform.Secrets, Platform.Device) = (
            new MemoryPreferences(),
            new MemoryPreferences(),
            Device
        );
        (Platform.Resources, Platform.Sound) = (new MemoryResources(), new SilentSoundDevice());
        GameStateManager.Restart();
        GameSettingManager.Restart();
        LocalSettingHolder.Reset();
        OnDemandAtlasLoader.Restart(); // another test may have left it waiting
        StringAccessor.IsOpened = false;
        (VL2Settings.StartScene, Startup.Scenes) = (startScene, scenes);
        Log.Sink = (_, text) => Logged.Enqueue(text);
    }

    public GameHost Host { get; } = null!;
    public MemoryDevice Device { get; } = new();
    public ConcurrentQueue<string> Logged { get; } = []; // other threads write, too
    public ManualClock Time => (ManualClock)Clock.Source;

    /// <summary>All that lives, from the root down.</summary>
    public static int ObjectCount => Count(SceneObject.Root);

    /// <summary>Lets the scene open, or a popup come or go.</summary>
    public StartedGame Advance(double seconds = 3)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            Host.Step(0.05);
        return this;
    }

    /// <summary>Lets frames go by until it is so, and everything that was asked for has arrived.</summary>
    public void Await(Func<bool> condition)
    {
        for (
            var waited = Stopwatch.StartNew();
            !condition() || !OnDemandTextureLoader.Instance.IsIdle || !OnDemandAtlasLoader.Instance.IsIdle;
            Thread.Sleep(1)
        )
        {
            Assert.True(
                GameProcess.FatalError == null && waited.Elapsed < timeout,
                $"{GameProcess.FatalError ?? "Nothing comes."}\n{string.Join('\n', Logged.TakeLast(20))}"
            );
            Host.Step();
        }
    }

    /// <summary>Until this scene stands and what slides in has come.</summary>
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

    /// <summary>Every answer has come, and popups have opened or gone.</summary>
    public void Settle()
    {
        Advance(0.5).Await(static () => !WebRequest2.webNetwork.IsActive && !LoadingIndicator.IsOpen);
        Advance(1).Await(static () => !WebRequest2.webNetwork.IsActive);
    }

    /// <summary>Presses the button with these words on the newest popup, once one is there.</summary>
    public void Press(string text)
    {
        Await(static () => BootedGame.Popups.Length > 0);
        BootedGame.Press(text);
        Settle();
    }

    /// <summary>Lays a finger on this widget for a moment, in its middle or beside that.</summary>
    public void Touch(Component component, Vector2 offset = default, double seconds = 0.1)
    {
        var worldPosition = component.Object.ToWorld(new(component.Object.GetOrAdd<Widget>().Area.Center + offset, 0));
        var screenPosition = Camera.FindFor(component.Object)!.ToScreen(worldPosition);
        int finger = Touches.Press(new(screenPosition.X, screenPosition.Y));
        Advance(seconds);
        Touches.Release(finger);
        Advance(0.1);
    }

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
        (VL2Settings.ServerURL, VL2Settings.WebKey, ClientAuthInfo.Instance.URL) = ("", null, "");
        (ClientAuthInfo.Instance.ApiToken, ClientAuthInfo.Instance.SecretKey, ClientAuthInfo.Instance.Guid) = (
            "",
            "",
            0
        );
        ProtocolTable.UseEncryption = false;
        (Platform.Http, Platform.Secrets, WebRequest2.UI) = (
            new ScriptedHttp(),
            new MemoryPreferences(),
            new HeadlessWebUI()
        );
        folder.Dispose();
    }

    /// <summary>Who has been everywhere gets no lessons.</summary>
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
