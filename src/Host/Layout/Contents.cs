using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Measures what stands below an object.</summary>
static class Contents
{
    /// <summary>The box around all widgets on the object's plane, y up; empty where there are none. What is anchored belongs to the frame, not to the contents.</summary>
    public static SKRect Measure(SceneObject thing)
    {
        var box = new SKRect(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
        if (!Matrix4x4.Invert(thing.World, out var toPlane)) return SKRect.Empty;
        if (thing.Get<Widget>() is { } own) Add(own.Box, thing, toPlane, ref box);
        AddChildren(thing, toPlane, ref box);
        return box.Left > box.Right ? SKRect.Empty : box;
    }

    static void AddChildren(SceneObject thing, in Matrix4x4 toPlane, ref SKRect box)
    {
        var children = thing.Children;
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.Active || child.Get<Anchors>() != null) continue;
            if (child.Get<Panel>() is { Clipping: Clipping.Hard or Clipping.Soft } panel)
            {
                var region = panel.Region;
                Add(new(region.Left, -region.Bottom, region.Right, -region.Top), child, toPlane, ref box);
                continue;
            }
            if (child.Get<Widget>() is { Width: > 0, Height: > 0 } widget) Add(widget.Box, child, toPlane, ref box);
            AddChildren(child, toPlane, ref box);
        }
    }

    static void Add(SKRect part, SceneObject thing, in Matrix4x4 toPlane, ref SKRect box)
    {
        var m = thing.World * toPlane;
        for (int i = 0; i < 4; i++)
        {
            var corner = Vector3.Transform(new Vector3(i % 2 == 0 ? part.Left : part.Right, i / 2 == 0 ? -part.Top : -part.Bottom, 0), m);
            box = new(Math.Min(box.Left, corner.X), Math.Min(box.Top, corner.Y), Math.Max(box.Right, corner.X), Math.Max(box.Bottom, corner.Y));
        }
    }
}
