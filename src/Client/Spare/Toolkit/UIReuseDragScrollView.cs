using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Moves the panel of a list smoothly to a position.</summary>
public static class UIReuseSpringPanel
{
    /// <summary>The movement whose callback for the end is running, or null.</summary>
    public static PanelSpring? current => PanelSpring.Current;

    public static PanelSpring Begin(SceneObject panel, Vector3 target, double strength = 10) =>
        PanelSpring.Start(panel, target, strength);
}

/// <summary>
/// Marks an item by which its list can be dragged. While the component is disabled, drags that start on the item do not
/// move the list.
/// </summary>
public class UIReuseDragScrollView : Component
{
    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        // The list only moves if the item does not handle the drag itself.
        var acceptsDrag = trigger.AcceptsDrag;
        trigger.AcceptsDrag = movement => !IsEnabled || (acceptsDrag?.Invoke(movement) ?? trigger.Dragged.Count > 0);
    }
}
