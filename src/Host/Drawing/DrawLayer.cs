using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// The sorted widgets of one panel, or of an object that has none. A <see cref="DrawList"/> consists of such layers.
/// </summary>
sealed class DrawLayer
{
    static readonly SKPaint layerPaint = new();

    readonly List<Item> items = [];
    Panel? panel;
    DrawLayer? parent;
    bool isSorted;

    // The position of this layer: first that of the object directly below the camera, then that of the panel inside it.
    (int SortingOrder, int Depth, int Index) screenOrder;
    (int Queue, int Depth, int Index) panelOrder;

    /// <summary>The alpha of the panel multiplied by that of all panels above.</summary>
    public float Alpha { get; private set; }

    /// <summary>Whether one of the widgets hides all layers behind this one.</summary>
    public bool HasOpaqueBackground =>
        Alpha == 1
        && items.Exists(static item => item.Widget.IsOpaqueBackground && item.Alpha * item.Widget.Alpha == 1);

    public static int Compare(DrawLayer a, DrawLayer b)
    {
        int order = a.screenOrder.CompareTo(b.screenOrder);
        return order == 0 ? a.panelOrder.CompareTo(b.panelOrder) : order;
    }

    /// <summary>Starts the layer of an object directly below the camera.</summary>
    /// <param name="depth">The depth of the object among the others below the camera.</param>
    public void Open(Panel? layerPanel, int depth, int index, float alpha)
    {
        screenOrder = (layerPanel?.SortingOrder ?? 0, depth, index);
        panelOrder = (layerPanel?.StartRenderQueue ?? 0, 0, index);
        Open(layerPanel, null, alpha);
    }

    /// <summary>Starts the layer of a panel inside another one.</summary>
    public void Open(Panel layerPanel, DrawLayer parentLayer, int index, float alpha)
    {
        screenOrder = parentLayer.screenOrder;
        panelOrder = (
            layerPanel.StartRenderQueue != 0 ? layerPanel.StartRenderQueue : parentLayer.panelOrder.Queue,
            layerPanel.Depth,
            index
        );
        Open(layerPanel, parentLayer, alpha * parentLayer.Alpha);
    }

    /// <summary>Releases all widgets.</summary>
    public void Clear()
    {
        items.Clear();
        panel = null;
        parent = null;
    }

    void Open(Panel? layerPanel, DrawLayer? parentLayer, float alpha)
    {
        isSorted = true;
        panel = layerPanel;
        parent = parentLayer;
        Alpha = alpha * (panel?.Alpha ?? 1);
    }

    public void Add(Widget widget, float alphaAbove, float distance)
    {
        var item = new Item(widget, alphaAbove, widget.Depth, distance, items.Count);
        if (isSorted && items.Count > 0)
            isSorted = items[^1].CompareTo(item) <= 0;
        items.Add(item);
    }

    public void Sort()
    {
        if (!isSorted)
            CollectionsMarshal.AsSpan(items).Sort();
        isSorted = true;
    }

    public void Paint(SKCanvas canvas, in View view)
    {
        if (items.Count == 0 || Alpha <= 0)
            return;
        int canvasState = canvas.Save();
        bool hasSoftEdges = ClipToPanels(canvas, view);
        // Fade the layer as a whole, so that covered widgets don't show through those above them.
        bool isGroup = hasSoftEdges || (Alpha < 1 && items.Count > 1);
        if (isGroup)
        {
            layerPaint.Color = SKColors.White.WithAlpha(ToByte(Alpha));
            canvas.SaveLayer(layerPaint);
        }
        int groupState = canvas.SaveCount;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(items))
        {
            var widget = item.Widget;
            float layerAlpha = isGroup ? 1 : Alpha; // A group is faded as a whole.
            widget.PaintColor = widget.Color.WithAlpha(ToByte(widget.Alpha * item.Alpha * layerAlpha));
            var plane = view.GetMatrix(widget.Object);
            widget.PixelDensity = GetScale(plane);
            canvas.SetMatrix(plane);
            // After an exception, the canvas may still have states that the widget has saved.
            if (!widget.TryPaint(canvas))
                canvas.RestoreToCount(groupState);
        }
        if (hasSoftEdges)
            ApplySoftEdges(canvas, view);
        canvas.RestoreToCount(canvasState);
    }

    /// <summary>Returns the topmost widget at a point of the canvas, or null.</summary>
    public Widget? FindWidget(Vector2 point, Func<Widget, float?> getMargin, in View view)
    {
        for (var layer = this; layer != null; layer = layer.parent)
            if (layer.panel is { } clip && !clip.IsVisibleAt(view.GetMatrix(clip.Object), point))
                return null;
        for (int i = items.Count - 1; i >= 0; i--)
        {
            var widget = items[i].Widget;
            if (getMargin(widget) is not { } margin || !view.GetMatrix(widget.Object).TryInvert(out var toPlane))
                continue;
            if (SKRect.Inflate(widget.PaintBounds, margin, margin).Contains(toPlane.MapPoint(point.X, point.Y)))
                return widget;
        }
        return null;
    }

    /// <summary>
    /// Restricts drawing to the regions of the panel and those above. Returns whether one of them also has soft edges
    /// or a mask.
    /// </summary>
    bool ClipToPanels(SKCanvas canvas, in View view)
    {
        bool hasSoftEdges = parent?.ClipToPanels(canvas, view) ?? false;
        if (panel is not { IsClipping: true })
            return hasSoftEdges;
        canvas.SetMatrix(view.GetMatrix(panel.Object));
        canvas.ClipRect(panel.ClipRect, SKClipOperation.Intersect, antialias: true);
        return hasSoftEdges || panel.HasSoftEdges;
    }

    /// <summary>Applies the soft edges and masks of the panel and those above.</summary>
    void ApplySoftEdges(SKCanvas canvas, in View view)
    {
        parent?.ApplySoftEdges(canvas, view);
        if (panel is not { HasSoftEdges: true })
            return;
        canvas.SetMatrix(view.GetMatrix(panel.Object));
        panel.ApplySoftEdges(canvas);
    }

    /// <summary>
    /// Returns the scale at the origin of a plane: the square root of the factor by which a small area grows.
    /// </summary>
    static float GetScale(in SKMatrix plane)
    {
        float xToX = plane.ScaleX * plane.Persp2 - plane.TransX * plane.Persp0;
        float yToX = plane.SkewX * plane.Persp2 - plane.TransX * plane.Persp1;
        float xToY = plane.SkewY * plane.Persp2 - plane.TransY * plane.Persp0;
        float yToY = plane.ScaleY * plane.Persp2 - plane.TransY * plane.Persp1;
        return MathF.Sqrt(MathF.Abs(xToX * yToY - yToX * xToY)) / (plane.Persp2 * plane.Persp2);
    }

    static byte ToByte(float fraction) => (byte)(fraction * 255 + 0.5f);

    /// <summary>
    /// A widget with its position in the drawing order: by depth, then by distance from the camera (farther ones
    /// first), then by the order in the tree.
    /// </summary>
    readonly record struct Item(Widget Widget, float Alpha, int Depth, float Distance, int Index) : IComparable<Item>
    {
        public int CompareTo(Item other)
        {
            int order = Depth.CompareTo(other.Depth);
            if (order == 0)
                order = other.Distance.CompareTo(Distance);
            return order == 0 ? Index.CompareTo(other.Index) : order;
        }
    }
}
