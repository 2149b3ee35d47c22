namespace Orrik.Host;

/// <summary>Arranges what changed since the last frame, innermost first.</summary>
static partial class Layouts
{
    /// <summary>A child came, went, moved in the order or was switched.</summary>
    internal static void ChildrenChanged(SceneObject parent) { }

    /// <summary>A widget has another size or pivot.</summary>
    internal static void Resized(Widget widget) { }

    internal static void Step() { }
}
