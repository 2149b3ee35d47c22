using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// All widgets that a camera sees, in their order: the objects directly below a flat camera, in each of them its
/// panels, in each panel its widgets. It is kept and refilled, so that still objects take no memory.
/// </summary>
sealed class DrawList(Camera camera)
{
    readonly List<DrawLayer> pool = [];
    readonly List<DrawLayer> layers = [];

    /// <summary>Looks through the whole subtree anew.</summary>
    public void Fill()
    {
        foreach (var layer in layers)
            layer.Clear(); // it may not be needed again for long
        layers.Clear();
        var root = camera.ContentRoot ?? camera.Object;
        if (!root.ActiveInHierarchy)
            return;

        var rootLayer = AddLayer();
        rootLayer.Open(FindPanel(root), depth: int.MinValue, layers.Count, alpha: 1);
        if (camera.IsPerspective)
        {
            AddAll(root, rootLayer, 1);
        }
        else
        {
            float alpha = AddWidgets(root, rootLayer, 1);
            var children = root.Children;
            for (int i = 0; i < children.Count; i++)
                if (IsSeen(children[i]))
                    AddScreen(children[i], alpha);
        }
        foreach (var layer in layers)
            layer.Sort();
        layers.Sort(DrawLayer.Compare);
    }

    /// <summary>
    /// Paints all on a canvas where the camera's picture has this middle and reaches so far to its sides.
    /// </summary>
    public void Paint(SKCanvas canvas, Vector2 center, Vector2 halfSize)
    {
        var view = new View(camera.ViewProjection, center, halfSize);
        foreach (var layer in layers)
            layer.Paint(canvas, view);
    }

    /// <summary>
    /// The uppermost widget under a point of the field (y down), of those that count and as far as they reach.
    /// </summary>
    public Widget? FindWidget(Vector2 point, Func<Widget, float?> getMargin)
    {
        var view = new View(camera.ViewProjection, camera.ImageArea.Middle, camera.ImageArea.Reach);
        for (int i = layers.Count - 1; i >= 0; i--)
            if (layers[i].FindWidget(point, getMargin, view) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// An object directly below a flat camera: a screen or popup, whose numbers don't reach out of it.
    /// </summary>
    void AddScreen(SceneObject sceneObject, float alpha)
    {
        var panel = FindPanel(sceneObject);
        var layer = AddLayer();
        layer.Open(panel, panel?.Depth ?? sceneObject.Get<Widget>()?.Depth ?? 0, layers.Count, alpha);
        AddAll(sceneObject, layer, 1);
    }

    void Add(SceneObject sceneObject, DrawLayer layer, float alpha)
    {
        if (FindPanel(sceneObject) is { } panel)
        {
            var panelLayer = AddLayer();
            panelLayer.Open(panel, layer, layers.Count, alpha);
            (layer, alpha) = (panelLayer, 1);
        }
        AddAll(sceneObject, layer, alpha);
    }

    void AddAll(SceneObject sceneObject, DrawLayer layer, float alpha)
    {
        alpha = AddWidgets(sceneObject, layer, alpha);
        if (alpha <= 0 || layer.Alpha <= 0)
            return;
        var children = sceneObject.Children;
        for (int i = 0; i < children.Count; i++)
            if (IsSeen(children[i]))
                Add(children[i], layer, alpha);
    }

    /// <summary>Answers the alpha for all below.</summary>
    float AddWidgets(SceneObject sceneObject, DrawLayer layer, float alpha)
    {
        float childAlpha = alpha;
        var components = sceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Widget { IsOn: true } widget)
                continue;
            childAlpha = alpha * widget.Alpha;
            if (childAlpha > 0)
                layer.Add(widget, alpha, camera.IsPerspective ? camera.GetDistance(sceneObject.WorldPosition) : 0);
        }
        return childAlpha;
    }

    bool IsSeen(SceneObject sceneObject) =>
        sceneObject.Active
        && !sceneObject.IsHidden
        && (sceneObject.ClaimingCamera == null || sceneObject.ClaimingCamera == camera);

    static Panel? FindPanel(SceneObject sceneObject)
    {
        var components = sceneObject.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Panel { IsOn: true } panel)
                return panel;
        return null;
    }

    DrawLayer AddLayer()
    {
        if (layers.Count == pool.Count)
            pool.Add(new());
        var layer = pool[layers.Count];
        layers.Add(layer);
        return layer;
    }
}

/// <summary>A camera's view on a canvas.</summary>
readonly record struct View(Matrix4x4 ViewProjection, Vector2 Center, Vector2 HalfSize)
{
    /// <summary>From an object's plane, on which painting goes with y down, to the canvas.</summary>
    public SKMatrix GetMatrix(SceneObject sceneObject)
    {
        var plane = Camera.GetPlaneMatrix(sceneObject.WorldMatrix * ViewProjection, Center, HalfSize);
        plane.SkewX = -plane.SkewX;
        plane.ScaleY = -plane.ScaleY;
        plane.Persp1 = -plane.Persp1;
        return plane;
    }
}
