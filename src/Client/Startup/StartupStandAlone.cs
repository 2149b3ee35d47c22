using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Starts the game directly in the chart tools, without server, texts, settings and player data.</summary>
public sealed class StartupStandAlone : GameProcess
{
    public static void Begin() => Begin<StartupStandAlone>();

    /// <summary>Closes all screens at the end of this frame and starts the chart tools from the beginning.</summary>
    public static void Restart() => GameHost.Current?.Restart();

    protected override void Started()
    {
        // Without patching there are no downloaded files, so read those of the server.
        PathHelper.UseServedFiles = true;
        PathHelper.DocumentSubPath = "";

        QFL.Open<QFLU>();
        WebRequest2.UI = new WebUI();
        SceneManager.Open(CreateScenes(), VL2Settings.StartScene);
        StartUpdating();
    }

    protected override void CloseServices()
    {
        VL2AudioPlayer.Cleanup();
        GameStateManager.Instance.Close(); // Saves the note speed.
    }

    protected override void OnFocus(bool focus)
    {
        base.OnFocus(focus);
        SetPause(!focus);
    }

    /// <summary>Only writes to the log, because the chart tools have nothing to pause.</summary>
    static void SetPause(bool pause) => Debug.Log($"SetPause = {pause}");

    static IEnumerable<Scene> CreateScenes() =>
        [
            new StandAloneScene(),
            new StandAloneLoadingScene(), // Has the ID of the prologue, which the chart tools don't need.
            new InGameScene(),
            new LoadingScene(),
            new PTFileViewerScene(),
        ];
}
