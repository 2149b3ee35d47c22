using System.Numerics;

namespace Orrik.Host;

/// <summary>Finds the trigger under a finger: what is drawn last is touched first.</summary>
static class HitTest
{
    /// <summary>How far a finger may slide off what it holds, and how far that may shrink below it.</summary>
    const float Slack = 24;

    public static Trigger? At(Vector2 place) => Camera.Hit(place, IsTouched) is { } widget ? TriggerOf(widget) : null;

    public static bool IsStillOn(Trigger held, Vector2 place)
    {
        if (At(place) == held) return true;
        if (!held.Alive || Camera.Of(held.Object) is not { } camera) return false;
        var box = held.Object.Get<Widget>()?.Box ?? default;
        var middle = camera.ToScreen(held.Object.ToWorld(new(box.MidX, -box.MidY, 0)));
        var way = new Vector2(middle.X, middle.Y) - place;
        return At(way.Length() > Slack ? place + way * (Slack / way.Length()) : place + way) == held;
    }

    static bool IsTouched(Widget widget) => widget.Touchable && TriggerOf(widget) is { IsOn: true, Alive: true };

    static Trigger? TriggerOf(Widget widget)
    {
        var trigger = widget.Object.Above<Trigger>();
        return trigger == null || trigger.Object == widget.Object || trigger.Object.Get<Widget>() == null ? trigger : null;
    }
}
