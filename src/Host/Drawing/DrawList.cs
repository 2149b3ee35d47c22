using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Collects and sorts all visible widgets of a camera: first by the object directly below a flat camera to which they
/// belong, then by panel, then by depth. The lists are reused, so that refilling them in each frame allocates no
/// memory.
/// </summary>
sealed class DrawList(Camera camera)
{
    readonly List<DrawLayer> pool = [];
    readonly List<DrawLayer> layers = [];

    /// <summary>Collects all visible widgets.</summary>
    public void Fill()
    {
        // A layer may not be used again soon, so release its widgets.
        foreach (var layer in layers)
            layer.Clear();
        layers.Clear();
        var root = camera.ContentRoot ?? camera.Object;
        if (!root.ActiveInHierarchy)
            return;

        var rootLayer = AddLayer();
        rootLayer.Open(FindPanel(root), depth: int.MinValue, layers.Count, alpha: 1);
        if (camera.IsPerspective)
        {
            AddAll(root, rootLayer, alpha: 1);
        }
        else
        {
            float alpha = AddWidgets(root, rootLayer, alpha: 1);
            var children = root.Children;
            for (int i = 0; i < children.Count; i++)
                if (IsSeen(children[i]))
                    AddScreen(children[i], alpha);
        }
        foreach (var layer in layers)
            layer.Sort();
        layers.Sort(DrawLayer.Compare);
    }

    /// <summary>Draws all collected widgets, except those behind an opaque background.</summary>
    /// <param name="center">The center of the camera's image on the canvas.</param>
    /// <param name="halfSize">Half the size of the camera's image on the canvas.</param>
    public void Paint(SKCanvas canvas, Vector2 center, Vector2 halfSize)
    {
        var view = new View(camera.ViewProjection, center, halfSize);
        int first = Math.Max(0, layers.FindLastIndex(static layer => layer.HasOpaqueBackground));
        for (int i = first; i < layers.Count; i++)
            layers[i].Paint(canvas, view);
    }

    /// <summary>Returns the topmost widget at a point of the virtual screen (y down), or null.</summary>
    /// <param name="getMargin">
    /// Returns how far beyond its edges a widget can be found, or null for widgets to ignore.
    /// </param>
    public Widget? FindWidget(Vector2 point, Func<Widget, float?> getMargin)
    {
        var view = new View(camera.ViewProjection, camera.ImageArea.Center, camera.ImageArea.HalfSize);
        for (int i = layers.Count - 1; i >= 0; i--)
            if (layers[i].FindWidget(point, getMargin, view) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Adds an object directly below a flat camera, such as a screen or a popup. The depths of the objects inside only
    /// determine their order there, so the widgets of different screens are never mixed.
    /// </summary>
    void AddScreen(SceneObject sceneObject, float alpha)
    {
        var panel = FindPanel(sceneObject);
        var layer = AddLayer();
        layer.Open(panel, panel?.Depth ?? sceneObject.Get<Widget>()?.Depth ?? 0, layers.Count, alpha);
        AddAll(sceneObject, layer, alpha: 1);
    }

    /// <summary>
    /// Adds an object with everything below it. If it has a panel, its widgets form a layer of their own.
    /// </summary>
    void Add(SceneObject sceneObject, DrawLayer layer, float alpha)
    {
        if (FindPanel(sceneObject) is { } panel)
        {
            var panelLayer = AddLayer();
            panelLayer.Open(panel, layer, layers.Count, alpha);
            layer = panelLayer;
            alpha = 1;
        }
        AddAll(sceneObject, layer, alpha);
    }

    /// <summary>Adds an object with everything below it to a layer.</summary>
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

    /// <summary>Adds the widgets of an object. Returns the alpha for the objects below it.</summary>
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

/// <summary>Converts from the scene to a canvas.</summary>
/// <param name="ViewProjection">See <see cref="Camera.ViewProjection"/>.</param>
/// <param name="Center">The center of the camera's image on the canvas.</param>
/// <param name="HalfSize">Half the size of the camera's image on the canvas.</param>
readonly record struct View(Matrix4x4 ViewProjection, Vector2 Center, Vector2 HalfSize)
{
    /// <summary>
    /// Returns the matrix that converts an object's plane to the canvas. On that plane, y points down as in all
    /// painting.
    /// </summary>
    public SKMatrix GetMatrix(SceneObject sceneObject)
    {
        var plane = Camera.GetPlaneMatrix(sceneObject.WorldMatrix * ViewProjection, Center, HalfSize);
        plane.SkewX = -plane.SkewX;
        plane.ScaleY = -plane.ScaleY;
        plane.Persp1 = -plane.Persp1;
        return plane;
    }
}
