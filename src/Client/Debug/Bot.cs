using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Logs the memory usage of the game at each scene change. For long tests, it can also perform random actions in scenes
/// that have a handler.
/// </summary>
public sealed class Bot : PersistentComponent<Bot>
{
    BotScene? botScene;
    BotSwitch? botSwitch;
    KDFPSDebug? ingameFpsProfiler;
    int currentScene;
    int prevSceneId = -1;

    /// <summary>
    /// The type of the handler, a <see cref="BotScene"/>, for each type of <see cref="SceneHostConfig"/>. Tests add
    /// entries; the game itself has none.
    /// </summary>
    public Dictionary<Type, Type> SceneLinkMap { get; } = [];

    public bool BotEnabled { get; private set; } = true;

    static BotLogger Logger => BotLogger.Instance;

    public static SceneHostConfig? FindSceneComponent() => (SceneManager.GetCurrentScene() as SceneHost)?.SceneConfig;

    /// <summary>Turns the bot on or off. The player can use the screen only while it is off.</summary>
    public void ToggleBot()
    {
        BotEnabled = !BotEnabled;
        Debug.Log(BotEnabled ? "TURN ON" : "TURN OFF");
        botScene?.SetInputBlocked(BotEnabled);
        botSwitch?.Show(BotEnabled);
    }

    public void Profile()
    {
        var sample = BotProfiler.Profile();
        Logger.Log("*** Profile ***");
        Logger.Log(
            $"Script Heap Size: {FormatSize(sample.ScriptHeapSize)}, "
                + $"Script Used Size: {FormatSize(sample.ScriptUsedSize)}"
        );
        Logger.Log(
            $"Total Allocated Memory: {FormatSize(sample.TotalAllocatedMemory)}, "
                + $"Total Reserved Memory: {FormatSize(sample.TotalReservedMemory)}, "
                + $"Total Unused Reserved Memory: {FormatSize(sample.TotalUnusedReservedMemory)}"
        );
        Logger.Log(
            string.Create(
                CultureInfo.InvariantCulture,
                $"Texture Count: {sample.TextureCount}, Texture Memory: {FormatSize(sample.TotalTextureMemory)}"
            )
        );
        if (prevSceneId == GameDefine.ENUM_SCENE_INGAME && ingameFpsProfiler?.GetFPSDataPack() is { } frames)
        {
            // The indexes follow from KDFPSDebug.GetFPSDataPack.
            Logger.Log("*** Ingame Profile ***");
            Logger.Log($"FPS = {frames[7]}, LowestFPS = {frames[8]}, TotalFPS = {frames[9]}");
            Logger.Log(
                $"TotalFrame = {frames[0]}, U60 = {frames[1]}, U50 = {frames[2]}, U40 = {frames[3]}, "
                    + $"U30 = {frames[4]}, U20 = {frames[5]}, U10 = {frames[6]}"
            );
        }
        Logger.Log("*** Profile End ***");

        static string FormatSize(long bytes) => BotProfiler.ToMegabytes(bytes);
    }

    protected override void Frame()
    {
        if (!BotEnabled)
            return;
        // A scene change is logged after the new scene has started.
        if (SceneManager.IsStarted && SceneManager.CurrentSceneId != currentScene)
        {
            currentScene = SceneManager.CurrentSceneId;
            ChangeScene(currentScene);
        }
        botScene?.OnBotUpdate();
    }

    protected override void Destroyed()
    {
        LeaveScene();
        Logger.Dispose();
    }

    void ChangeScene(int scene)
    {
        var config = FindSceneComponent();
        Logger.Log($"Detected scene change: {scene} / {config?.Object.Name}");
        LeaveScene();
        Profile();
        prevSceneId = scene;
        ingameFpsProfiler = config?.Object.FindInChildren<KDFPSDebug>(includeInactive: true);
        if (config == null || !SceneLinkMap.TryGetValue(config.GetType(), out var handlerType))
            return;
        if (Object.Add(handlerType) is not BotScene handler)
            return;
        botScene = handler;
        botSwitch = new(ToggleBot) { Object = { Parent = GameHost.Current!.UiRoot } };
        botSwitch.Show(BotEnabled);
        handler.Initialize(config);
        if (handler.LockInput)
            Debug.Log("LOCK");
        handler.SetInputBlocked(true);
    }

    void LeaveScene()
    {
        if (botScene == null)
            return;
        if (botScene.LockInput)
            Debug.Log("UNLOCK");
        botScene.SetInputBlocked(false);
        botScene.OnExit();
        botScene.Destroy();
        botSwitch?.Object.Destroy();
        botScene = null;
        botSwitch = null;
    }
}
