using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Finds the trigger at a point of the virtual screen. Where widgets overlap, the one that is drawn on top wins.
/// </summary>
static class HitTest
{
    /// <summary>How far a finger may slide off the widget it pressed before the touch counts as outside.</summary>
    const float HeldMargin = 24;

    /// <summary>Returns the topmost trigger at a point, or null.</summary>
    /// <param name="held">
    /// The trigger that the touch already presses. Its area is extended by <see cref="HeldMargin"/>.
    /// </param>
    public static Trigger? At(Vector2 point, Trigger? held = null)
    {
        var hit = Camera.FindWidget(point, widget => GetMargin(widget, held));
        return hit == null ? null : FindTrigger(hit);
    }

    /// <summary>Returns whether a touch at this point is still on the trigger that it pressed.</summary>
    public static bool IsStillOn(Trigger held, Vector2 point) => At(point, held) == held;

    /// <summary>
    /// Returns how far outside a widget a touch still counts, or null if the widget doesn't receive touches.
    /// </summary>
    static float? GetMargin(Widget widget, Trigger? held)
    {
        if (!widget.IsTouchable || FindTrigger(widget) is not { IsOn: true } trigger)
            return null;
        return trigger == held ? Math.Max(HeldMargin, trigger.TouchMargin) : trigger.TouchMargin;
    }

    /// <summary>
    /// Returns the trigger that handles touches on a widget: the nearest one on its object or above. A trigger whose
    /// own object has a widget handles only that widget.
    /// </summary>
    static Trigger? FindTrigger(Widget widget)
    {
        if (widget.Object.FindInParents<Trigger>() is not { } trigger)
            return null;
        bool belongsToOtherWidget = trigger.Object != widget.Object && trigger.Object.Get<Widget>() != null;
        return belongsToOtherWidget ? null : trigger;
    }
}
