using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Draws the panel of a list to a place.</summary>
public static class UIReuseSpringPanel
{
    /// <summary>The one whose rest is being reported.</summary>
    public static PanelSpring? current => PanelSpring.Current;

    public static PanelSpring Begin(SceneObject panel, Vector3 target, double strength = 10) =>
        PanelSpring.Start(panel, target, strength);
}

/// <summary>
/// Marks an item that its list can be dragged by. Switched off, it keeps the drags that begin on it to itself.
/// </summary>
public class UIReuseDragScrollView : Component
{
    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        var acceptsDrag = trigger.AcceptsDrag;
        trigger.AcceptsDrag = movement => !IsEnabled || (acceptsDrag?.Invoke(movement) ?? trigger.Dragged.Count > 0);
    }
}
