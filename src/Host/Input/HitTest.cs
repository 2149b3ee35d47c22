using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Finds the trigger under a point of the field: what is drawn last is touched first.</summary>
static class HitTest
{
    /// <summary>How far a finger may slide off what it holds.</summary>
    const float Slack = 24;

    static readonly List<Entry> order = [];

    readonly record struct Entry(Widget Widget, Panel? Panel, (int Queue, int Depth, int Panel, int Widget, int Place) Key);

    /// <summary>The uppermost trigger there. The one that is held reaches a little further than its widget.</summary>
    public static Trigger? At(Vector2 point, Trigger? held = null)
    {
        order.Clear();
        Collect(SceneObject.Root, null, 0);
        order.Sort(static (a, b) => b.Key.CompareTo(a.Key));
        foreach (var (widget, panel, _) in order)
        {
            if (!widget.Touchable || TriggerOf(widget) is not { IsOn: true, Alive: true } trigger) continue;
            if (Covers(widget, panel, point, trigger == held ? Slack : 0)) return trigger;
        }
        return null;
    }

    /// <summary>A point of the field on the plane of an object.</summary>
    public static Vector3 ToPlane(SceneObject thing, Vector2 point) => thing.ToLocal(World(point));

    static Vector3 World(Vector2 point) => new(point.X - Screen.Width / 2f, point.Y - Screen.Height / 2f, 0);

    static Trigger? TriggerOf(Widget widget)
    {
        var trigger = widget.Object.Above<Trigger>();
        return trigger == null || trigger.Object == widget.Object || trigger.Object.Get<Widget>() == null ? trigger : null;
    }

    static bool Covers(Widget widget, Panel? panel, Vector2 point, float slack)
    {
        var world = World(point);
        var local = widget.Object.ToLocal(world);
        var box = SKRect.Inflate(widget.Box, slack, slack);
        if (!box.Contains(local.X, -local.Y)) return false;
        for (; panel != null; panel = panel.Object.Parent?.Above<Panel>())
            if (Cuts(panel, world)) return false;
        return true;
    }

    static bool Cuts(Panel panel, Vector3 world)
    {
        if (panel.Clipping is Clipping.None or Clipping.ConstrainOnly) return false;
        var local = panel.Object.ToLocal(world);
        var way = Vector2.Abs(new Vector2(local.X, local.Y) - panel.RegionCenter - panel.Offset) * 2;
        return way.X > panel.RegionSize.X || way.Y > panel.RegionSize.Y;
    }

    static void Collect(SceneObject at, Panel? panel, int place)
    {
        if (at.Get<Panel>() is { IsOn: true } own) (panel, place) = (own, order.Count);
        foreach (var component in at.Components)
            if (component is Widget { IsOn: true } widget)
                order.Add(new(widget, panel, (panel?.StartQueue ?? 0, panel?.Depth ?? 0, place, widget.Depth, order.Count)));
        foreach (var child in at.Children)
            if (child.Active) Collect(child, panel, place);
    }
}
