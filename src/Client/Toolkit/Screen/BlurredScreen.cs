using Orrik.Host;

namespace Velmora;

/// <summary>The background of a popup or page: what the screen showed before, blurred and darkened.</summary>
public sealed partial class BlurredScreen : Component
{
    /// <summary>Takes the picture for the background below this object, and calls back once it can be shown. Without a background that is at once.</summary>
    public static void Prepare(SceneObject root, Action onPreparedCallback) => onPreparedCallback();
}
