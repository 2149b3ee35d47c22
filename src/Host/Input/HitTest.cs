using System.Numerics;

namespace Orrik.Host;

/// <summary>Finds the trigger under a point of the field: what is drawn last is touched first.</summary>
static class HitTest
{
    /// <summary>How far a finger may slide off what it holds.</summary>
    const float HeldMargin = 24;

    /// <summary>The uppermost trigger there. The one that is held reaches a little further than its widget.</summary>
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

    public static bool IsStillOn(Trigger held, Vector2 point) => At(point, held) == held;

    static Trigger? GetMargin(Widget widget)
    {
        var trigger = widget.Object.FindInParents<Trigger>();
        return trigger == null || trigger.Object == widget.Object || trigger.Object.Get<Widget>() == null
            ? trigger
            : null;
    }
}
