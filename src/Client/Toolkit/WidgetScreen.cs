using Orrik.Host;

namespace Velmora;

/// <summary>The root of all that the game shows flat on the screen.</summary>
public sealed partial class WidgetScreen
{
    public static WidgetScreen Inst { get; } = new();

    /// <summary>Screens, popups and covers stand below it.</summary>
    public SceneObject CameraTrans => GameHost.Current!.Ui;

    public void SetLowResolution(bool useLowResolution) { }
}
