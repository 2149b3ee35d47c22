using System.Globalization;
using System.Runtime.InteropServices;
using Orrik.Foundation;
using Orrik.Host;
using Velmora;
using Velmora.Desktop;

// The game writes numbers and dates in one way on every machine.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = LanguageDefine.Culture;

using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Leave);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Leave);
try
{
    var words = new CommandLine(args);
    var settings = Settings.Read(words.Options);
    VL2AudioFileSystemProvider.CountryKeys = settings.AudioKeys;
    using var log = LogFile.Open(settings.Log);
    if (ChartChoice.Find(words.Others, settings.ContentFolder) is { } chart)
    {
        if (settings.Scene == GameDefine.ENUM_SCENE_INGAME)
            StandAloneScene.PlayScene = settings.Scene;
        settings = settings with { StandAlone = true, Scene = GameDefine.ENUM_SCENE_STANDALONE };
        StandAloneScene.m_CommandLineArgs = chart.Arguments;
    }
    using var folder = PlayerFolder.Take();
    Action begin = settings.StandAlone ? StartupStandAlone.Begin : Startup.Begin;
    // The server starts while the window is made.
    using var server =
        settings.Server == null && !settings.StandAlone
            ? new Early<LocalServer>(() => LocalServer.Start(words.Options))
            : null;
    GameHost.RunWindow(
        "VELMORA PEAK",
        settings.ContentFolder,
        PlayerFolder.Place,
        () =>
        {
            settings.Apply(settings.Server ?? server?.Value.Address);
            if (server != null)
                VL2Settings.WebKey = server.Value.WebKey;
            begin();
            ReadyCode.Begin();
        }
    );
    return GameProcess.Failure is { } failure ? throw new StartException(failure) : 0;
}
catch (Exception error) when (error is MissingPartException or StartException)
{
    Console.Error.WriteLine(error.Message);
    if (error is StartException { IsForScreen: true })
        new DesktopDevice(Machine.Secrets, static () => { }).Tell("VELMORA PEAK", error.Message);
    return 1;
}

// The first signal asks the game to leave; without a game, or when it doesn't, the system ends the program.
static void Leave(PosixSignalContext signal)
{
    if (GameHost.Current is not { IsQuitting: false } game)
        return;
    signal.Cancel = true;
    game.Quit();
}
