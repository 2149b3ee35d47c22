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
        Patcher.SetupDocumentPath();
        QFL.Open<QFLU>();
        SceneManager.Open(CreateScenes(), VL2Settings.StartScene);
        StartDrivers();
    }

    static IEnumerable<Scene> CreateScenes() =>
    [
        new PlaceholderScene(GameDefine.ENUM_SCENE_STANDALONE),
        new PlaceholderScene(GameDefine.ENUM_SCENE_PROLOGUE), // its loading scene has the same number
        new PlaceholderScene(GameDefine.ENUM_SCENE_INGAME),
        new PlaceholderScene(GameDefine.ENUM_SCENE_LOADING),
        new PlaceholderScene(GameDefine.ENUM_SCENE_PTFILEVIEWER),
    ];
}
