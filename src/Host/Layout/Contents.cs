using System.Numerics;

namespace Orrik.Host;

/// <summary>Measures the contents of scroll views.</summary>
static class Contents
{
    /// <summary>
    /// Returns the bounding box of all widgets on and below an object, in its local space. Returns an empty area if
    /// there are none. Objects with <see cref="Anchors"/> are ignored, because they are attached to the frame around
    /// the contents.
    /// </summary>
    public static Area Measure(SceneObject sceneObject)
    {
        Area? bounds = null;
        if (!Matrix4x4.Invert(sceneObject.WorldMatrix, out var toLocal))
            return default;
        if (sceneObject.Get<Widget>() is { } own)
            Add(own.Area, sceneObject, toLocal, ref bounds);
        AddChildren(sceneObject, toLocal, ref bounds);
        return bounds ?? default;
    }

    static void AddChildren(SceneObject sceneObject, in Matrix4x4 toLocal, ref Area? bounds)
    {
        var children = sceneObject.Children;
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.Active || child.Get<Anchors>() != null)
                continue;
            if (child.Get<Panel>() is { Clipping: Clipping.Hard or Clipping.Soft } panel)
            {
                Add(panel.Region, child, toLocal, ref bounds);
                continue;
            }
            if (child.Get<Widget>() is { Width: > 0, Height: > 0 } widget)
                Add(widget.Area, child, toLocal, ref bounds);
            AddChildren(child, toLocal, ref bounds);
        }
    }

    static void Add(Area area, SceneObject sceneObject, in Matrix4x4 toLocal, ref Area? bounds)
    {
        area = area.Transform(sceneObject.WorldMatrix * toLocal);
        bounds = bounds?.Union(area) ?? area;
    }
}
