using Orrik.Host;

namespace Velmora;

/// <summary>A blurred picture of the screen as it was, behind a popup or page.</summary>
public partial class BlurredScreen : Component
{
    /// <summary>Calls back once the pictures below this object are ready.</summary>
    public static void Prepare(SceneObject root, Action prepared) => prepared();
}
