using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Starts the game: settings, texts, login if necessary, sound and scenes. Closes its services at the end.
/// </summary>
public sealed partial class Startup : GameProcess
{
    const string LowResolutionKey = "ANDROID_LOWRES_ONCE";
    const int LargeScreenHeight = 1080;

    static bool isFirstStart = true;

    /// <summary>The running instance, or null.</summary>
    public static Startup? Instance { get; private set; }

    public static void Begin() => Begin<Startup>();

    /// <summary>Closes all screens at the end of this frame and starts the game from the beginning.</summary>
    public static void Restart() => GameHost.Current?.Restart();

    protected override void Created()
    {
        base.Created();
        Instance = this;
        Object.Add<VL2FontSwitcher>(); // Needs no font map: the default font covers the only language.
        NetworkManager.Instance.MaintenanceAnnounced += ShowInspection;
    }

    protected override void Started() => Run(CR_Start());

    protected override void CloseServices()
    {
        ResourcesLoader.Close();
        SDKManager.GetInstance().Quit();
        VL2AudioPlayer.Cleanup();
        NetworkManager.Instance.TurnOff();
        SceneStack.Restart();
        GameStateManager.Instance.Close();
        WebTaskManager.ClearTasks();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Instance = null;
        NetworkManager.Instance.MaintenanceAnnounced -= ShowInspection;
    }

    static void ShowInspection(Frontend.SC.InspectNotice notice) =>
        InspectionNotice.Instance.Show(notice.NoticeSubId, notice.ContentDict, notice.IsNotice);

    /// <summary>Runs the start-up. Reports any error to the player, who would otherwise see an empty window.</summary>
    IEnumerator<object?> CR_Start()
    {
        var steps = Run(CR_StringLoad());
        yield return steps;
        if (steps.Error is { } error)
            Fail(error);
    }

    /// <summary>Loads the texts, logs in if necessary, and runs the steps of the start-up.</summary>
    IEnumerator<object?> CR_StringLoad()
    {
        yield return null; // An exception before the first yield would reach the caller instead of Routine.Error.
        Initialize();
        yield return VL2DataManager.OpenStringTable(damaged: PatchManager.Instance.DeletePatchList);
        if (UsesDirectLogin)
            yield return new DirectLogin().Run();
        InitializeStep2();
    }

    /// <summary>First step: initializes everything that needs no texts.</summary>
    void Initialize()
    {
        Debug.Log("Startup.Initialize()");
        if (isFirstStart)
        {
            isFirstStart = false;
            LocalPushNotification.InitializeNotification();
            AppDomain.CurrentDomain.UnhandledException += static (_, crash) => Debug.LogError(crash.ExceptionObject);
        }
        Orrik.Foundation.TaskScheduler.Instance.ResetPause();
        GameDefine.BuildType = VL2Settings.ServerType;
        WebRequest2.UI = new WebUI();
        if (Platform.Publisher is LocalPublisher publisher)
            publisher.Confirm = PaymentConfirmation.Confirm;
        PerformanceLogger.Reporter = new DownloadReporter();
        GameSettingManager.Instance.Load(); // Again, because a restart may have deleted the stored settings.
        LanguageDefine.DetermineLanguage(GameSettingManager.Instance.Language);
        Patcher.SetupDocumentPath();
        VL2FontSwitcher.Instance?.UpdateFontsForVL2();
        GameStateManager.Instance.Initialize();
        ApplyResolution();
        QFL.Open<QFLU>();
    }

    /// <summary>Second step: initializes the sound and opens the first scene.</summary>
    void InitializeStep2()
    {
        Debug.Log("Startup.InitializeStep2()");
        new VL2UIInputHack().Object.Parent = null; // Puts the object directly below the root.
        VL2AudioPlayer.Init();
        DownloadManager.Music = new GameMusicLoader();
        ScenarioLauncher.Connect();
        DownloadManager.PreviewRequested = static song => IngameBridgeData.m_FolderName = song;
        Template.Create<DownloadManager>().m_useDownloadSystem = TableSource.Current.Format != TableFormat.Csv;
        SceneManager.Open(Scenes(), VL2Settings.StartScene, new SceneParam());
        if (VL2Settings.Bot)
            _ = Bot.Instance; // Creates the bot, which then runs by itself.
        foreach (int sceneId in unrecordedScenes)
            SceneStack.Instance.AddExcludeType(sceneId);
        VariableFrameController.AddSuppressScene(GameDefine.ENUM_SCENE_INGAME);
        InitializeStep3();
    }

    /// <summary>Third step: starts the frame updates.</summary>
    void InitializeStep3()
    {
        Debug.Log("Startup.InitializeStep3()");
        StartUpdating();
    }

    /// <summary>
    /// Enables the low resolution on large screens and old systems when the game starts for the first time. After that,
    /// the player's own choice applies.
    /// </summary>
    static void ApplyResolution()
    {
        var settings = GameSettingManager.Instance;
        bool needsLowResolution = AndroidVersion.MajorVersion < 7 || Screen.PixelHeight >= LargeScreenHeight;
        bool wasApplied = Platform.Preferences.GetInt(LowResolutionKey) != 0;
        if (needsLowResolution && !wasApplied)
        {
            Platform.Preferences.SetInt(LowResolutionKey, 1);
            var changed = settings.ExportSetting();
            changed.LowResolution = true;
            settings.ImportSetting(changed);
            settings.Save();
        }
        WidgetScreen.Inst.SetLowResolution(settings.LowResolutionMode);
    }
}
