using Orrik.Host;

namespace Velmora;

/// <summary>Lowers the frame rate while nobody touches anything. Each scene's layout carries its own.</summary>
public sealed partial class VariableFrameController : Component
{
    /// <summary>That of the scene that opened last.</summary>
    public static VariableFrameController? Current { get; private set; }

    /// <summary>This scene always runs at the full rate.</summary>
    public static void AddSuppressScene(int sceneId) => throw new NotImplementedException();

    /// <summary>Holds a fixed rate, 0 for the full one, until it is switched off or the scene goes.</summary>
    public void OverrideFrameRate(bool enabled, int rate = 0) { }
}
