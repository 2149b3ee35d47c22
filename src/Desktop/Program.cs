using System.Globalization;
using System.Runtime.InteropServices;
using Orrik.Foundation;
using Orrik.Host;
using Velmora;
using Velmora.Data;
using Velmora.Desktop;

// The game formats numbers and dates in the same way on every device.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = LanguageDefine.Culture;

bool hasStarted = false;
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitGame);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitGame);
try
{
    var commandLine = new CommandLine(args);
    var settings = Settings.Read(commandLine.Options);
    VL2AudioFileSystemProvider.CountryKeys = settings.AudioKeys;
    using var log = LogFile.Open(settings.Log);
    if (ChartChoice.Find(commandLine.Arguments, settings.ContentFolder) is { } chart)
    {
        if (settings.Scene == GameDefine.ENUM_SCENE_INGAME)
            StandAloneScene.PlaySceneId = settings.Scene;
        settings = settings with { StandAlone = true, Scene = GameDefine.ENUM_SCENE_STANDALONE };
        StandAloneScene.m_CommandLineArgs = chart.Arguments;
    }
    QOPUS.CheckDecoder();
    using var folder = PlayerFolder.Acquire();
    using var errorLog = new ErrorLog(PlayerFolder.ErrorFile, usesTerminal: settings.Log != "-");
    Action start = settings.StandAlone ? StartupStandAlone.Begin : Startup.Begin;
    // The server gets ready while the window is being created, but its process has to exist before. Otherwise, it could
    // inherit a pipe on which SDL waits for D-Bus, and the game would hang.
    using var server =
        settings.Server == null && !settings.StandAlone
            ? LocalServer.Start([.. commandLine.Options, $"--Errors={PlayerFolder.ErrorFile}"])
            : null;
    // If the time is not valid, the server reports it.
    if (server != null && settings.Now?.TryParseDateTime() is { } startTime)
        Clock.DateOffset = startTime - Clock.Now;
    GameHost.RunWindow(
        "VELMORA PEAK",
        settings.ContentFolder,
        PlayerFolder.FullPath,
        () =>
        {
            settings.Apply(settings.Server ?? server?.Address);
            if (server != null)
                VL2Settings.WebKey = server.WebKey;
            start();
            hasStarted = true;
            CodePrecompiler.Start();
        }
    );
    if (GameProcess.FatalError is { } fatalError)
        throw new StartException(fatalError);
    return 0;
}
catch (Exception error) when (error is MissingDependencyException or StartException)
{
    Log.WriteToTerminal(error.Message);
    if (error is MissingDependencyException or StartException { IsShownInWindow: true })
        new DesktopDevice(Platform.Secrets, static () => { }).ShowMessage("VELMORA PEAK", error.Message);
    return 1;
}

// Asks the game to quit at the first signal. If it has not started yet or is already quitting, the signal ends the
// process.
void QuitGame(PosixSignalContext signal)
{
    if (!hasStarted || GameHost.Current is not { IsQuitting: false } game)
        return;
    signal.Cancel = true;
    game.Quit();
}
