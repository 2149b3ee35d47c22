using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// All widgets that a camera sees, in their order: the objects directly below a flat camera, in each of them its
/// panels, in each panel its widgets. It is kept and refilled, so that still objects take no memory.
/// </summary>
sealed class DrawList(Camera camera)
{
    readonly List<Sheet> pool = [];
    readonly List<Sheet> sheets = [];

    /// <summary>Looks through the whole subtree anew.</summary>
    public void Fill()
    {
        foreach (var sheet in sheets)
            sheet.Clear(); // it may not be needed again for long
        sheets.Clear();
        var root = camera.Looks ?? camera.Object;
        if (!root.ActiveInTree)
            return;

        var lowest = NewSheet();
        lowest.Open(PanelOf(root), depth: int.MinValue, sheets.Count, alpha: 1);
        if (camera.Perspective)
        {
            AddAll(root, lowest, 1);
        }
        else
        {
            float alpha = AddWidgets(root, lowest, 1);
            var children = root.Children;
            for (int i = 0; i < children.Count; i++)
                if (IsSeen(children[i]))
                    AddTop(children[i], alpha);
        }
        foreach (var sheet in sheets)
            sheet.Sort();
        sheets.Sort(Sheet.Compare);
    }

    /// <summary>
    /// Paints all on a canvas where the camera's picture has this middle and reaches so far to its sides.
    /// </summary>
    public void Paint(SKCanvas canvas, Vector2 middle, Vector2 reach)
    {
        var view = new View(camera.ViewProjection, middle, reach);
        foreach (var sheet in sheets)
            sheet.Paint(canvas, view);
    }

    /// <summary>
    /// The uppermost widget under a point of the field (y down), of those that count and as far as they reach.
    /// </summary>
    public Widget? At(Vector2 point, Func<Widget, float?> reach)
    {
        var view = new View(camera.ViewProjection, camera.Place.Middle, camera.Place.Reach);
        for (int i = sheets.Count - 1; i >= 0; i--)
            if (sheets[i].At(point, reach, view) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// An object directly below a flat camera: a screen or popup, whose numbers don't reach out of it.
    /// </summary>
    void AddTop(SceneObject thing, float alpha)
    {
        var panel = PanelOf(thing);
        var sheet = NewSheet();
        sheet.Open(panel, panel?.Depth ?? thing.Get<Widget>()?.Depth ?? 0, sheets.Count, alpha);
        AddAll(thing, sheet, 1);
    }

    void Add(SceneObject thing, Sheet sheet, float alpha)
    {
        if (PanelOf(thing) is { } panel)
        {
            var inner = NewSheet();
            inner.Open(panel, sheet, sheets.Count, alpha);
            (sheet, alpha) = (inner, 1);
        }
        AddAll(thing, sheet, alpha);
    }

    void AddAll(SceneObject thing, Sheet sheet, float alpha)
    {
        alpha = AddWidgets(thing, sheet, alpha);
        if (alpha <= 0 || sheet.Alpha <= 0)
            return;
        var children = thing.Children;
        for (int i = 0; i < children.Count; i++)
            if (IsSeen(children[i]))
                Add(children[i], sheet, alpha);
    }

    /// <summary>Answers the alpha for all below.</summary>
    float AddWidgets(SceneObject thing, Sheet sheet, float alpha)
    {
        float below = alpha;
        var components = thing.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Widget { IsOn: true } widget)
                continue;
            below = alpha * widget.Alpha;
            if (below > 0)
                sheet.Add(widget, alpha, camera.Perspective ? camera.DistanceOf(thing.WorldPosition) : 0);
        }
        return below;
    }

    bool IsSeen(SceneObject thing) => thing.Active && !thing.Unseen && (thing.SeenBy == null || thing.SeenBy == camera);

    static Panel? PanelOf(SceneObject thing)
    {
        var components = thing.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Panel { IsOn: true } panel)
                return panel;
        return null;
    }

    Sheet NewSheet()
    {
        if (sheets.Count == pool.Count)
            pool.Add(new());
        var sheet = pool[sheets.Count];
        sheets.Add(sheet);
        return sheet;
    }
}

/// <summary>A camera's view on a canvas.</summary>
readonly record struct View(Matrix4x4 ViewProjection, Vector2 Middle, Vector2 Reach)
{
    /// <summary>From an object's plane, on which painting goes with y down, to the canvas.</summary>
    public SKMatrix Of(SceneObject thing)
    {
        var plane = Camera.Plane(thing.World * ViewProjection, Middle, Reach);
        plane.SkewX = -plane.SkewX;
        plane.ScaleY = -plane.ScaleY;
        plane.Persp1 = -plane.Persp1;
        return plane;
    }
}
