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
        var hit = Camera.FindWidget(
            point,
            widget =>
                widget.IsTouchable && GetMargin(widget) is { IsOn: true } trigger
                    ? trigger == held
                        ? Math.Max(HeldMargin, trigger.TouchMargin)
                        : trigger.TouchMargin
                    : null
        );
        return hit == null ? null : GetMargin(hit);
    }

    /// <summary>Returns whether a touch at this point is still on the trigger that it pressed.</summary>
    public static bool IsStillOn(Trigger held, Vector2 point) => At(point, held) == held;

    /// <summary>
    /// Returns how far outside a widget a touch still counts, or null if the widget doesn't receive touches.
    /// </summary>
    static Trigger? GetMargin(Widget widget)
    {
        var trigger = widget.Object.FindInParents<Trigger>();
        return trigger == null || trigger.Object == widget.Object || trigger.Object.Get<Widget>() == null
            ? trigger
            : null;
    }
}
