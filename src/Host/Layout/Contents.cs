using System.Numerics;

namespace Orrik.Host;

/// <summary>Measures what stands below an object.</summary>
static class Contents
{
    /// <summary>
    /// What all widgets together cover on the object's plane; nothing where there are none. What is anchored belongs to
    /// the frame, not to the contents.
    /// </summary>
    public static Area Measure(SceneObject thing)
    {
        Area? all = null;
        if (!Matrix4x4.Invert(thing.World, out var toPlane))
            return default;
        if (thing.Get<Widget>() is { } own)
            Add(own.Area, thing, toPlane, ref all);
        AddChildren(thing, toPlane, ref all);
        return all ?? default;
    }

    static void AddChildren(SceneObject thing, in Matrix4x4 toPlane, ref Area? all)
    {
        var children = thing.Children;
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.Active || child.Get<Anchors>() != null)
                continue;
            if (child.Get<Panel>() is { Clipping: Clipping.Hard or Clipping.Soft } panel)
            {
                Add(panel.Region, child, toPlane, ref all);
                continue;
            }
            if (child.Get<Widget>() is { Width: > 0, Height: > 0 } widget)
                Add(widget.Area, child, toPlane, ref all);
            AddChildren(child, toPlane, ref all);
        }
    }

    static void Add(Area part, SceneObject thing, in Matrix4x4 toPlane, ref Area? all)
    {
        part = part.Seen(thing.World * toPlane);
        all = all?.With(part) ?? part;
    }
}
