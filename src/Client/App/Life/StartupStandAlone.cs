using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Starts straight into the chart tools: without server, texts, settings and the player's data.</summary>
public sealed class StartupStandAlone : GameProcess
{
    public static void Begin() => Begin<StartupStandAlone>();

    /// <summary>At the end of this frame it starts from the beginning.</summary>
    public static void Restart() => GameHost.Current?.Restart();

    protected override void Started()
    {
        (PathHelper.UseServedFiles, PathHelper.DocumentSubPath) = (true, ""); // nothing was patched
        QFL.Open<QFLU>();
        WebRequest2.UI = new WebUI();
        SceneManager.Open(CreateScenes(), VL2Settings.StartScene);
        StartUpdating();
    }

    protected override void CloseServices()
    {
        VL2AudioPlayer.Cleanup();
        GameStateManager.Instance.Close(); // keeps the speed of the notes
    }

    protected override void OnFocus(bool focus)
    {
        base.OnFocus(focus);
        SetPause(!focus);
    }

    /// <summary>Nothing here has to sleep.</summary>
    static void SetPause(bool pause) => Debug.Log($"SetPause = {pause}");

    static IEnumerable<Scene> CreateScenes() =>
        [
            new StandAloneScene(),
            new StandAloneLoadingScene(), // has the same number as the prologue
            new InGameScene(),
            new LoadingScene(),
            new PTFileViewerScene(),
        ];
}
