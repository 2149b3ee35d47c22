using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The widgets of one panel, or of what stands outside of any, from the lowest to the uppermost.</summary>
sealed class DrawLayer
{
    static readonly SKPaint layerPaint = new();

    readonly List<Item> items = [];
    Panel? panel;
    DrawLayer? parent;
    bool isSorted;

    // Its place: by the object directly below the camera, then by the panel in it.
    (int SortingOrder, int Depth, int Index) screenOrder;
    (int Queue, int Depth, int Index) panelOrder;

    /// <summary>Of its panel with all above it.</summary>
    public float Alpha { get; private set; }

    public static int Compare(DrawLayer a, DrawLayer b)
    {
        int order = a.screenOrder.CompareTo(b.screenOrder);
        return order == 0 ? a.panelOrder.CompareTo(b.panelOrder) : order;
    }

    /// <summary>
    /// For an object directly below the camera. Its panel's depth places it there; inside, it counts as 0.
    /// </summary>
    public void Open(Panel? layerPanel, int depth, int index, float alpha)
    {
        screenOrder = (layerPanel?.SortingOrder ?? 0, depth, index);
        panelOrder = (layerPanel?.StartRenderQueue ?? 0, 0, index);
        Open(layerPanel, null, alpha);
    }

    /// <summary>For a panel within another one, whose queue it shares if it names none.</summary>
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

    /// <summary>Forgets what it held.</summary>
    public void Clear()
    {
        items.Clear();
        (panel, parent) = (null, null);
    }

    void Open(Panel? layerPanel, DrawLayer? parentLayer, float alpha)
    {
        isSorted = true;
        (panel, parent) = (layerPanel, parentLayer);
        Alpha = alpha * (panel?.Alpha ?? 1);
    }

    public void Add(Widget widget, float alphaAbove, float distance)
    {
        var item = new Item(widget, alphaAbove, widget.Depth, distance, items.Count);
        isSorted = isSorted && (items.Count == 0 || items[^1].CompareTo(item) <= 0);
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
        bool isGroup = hasSoftEdges || Alpha < 1 && items.Count > 1; // so that what lies below a faded widget of the same panel doesn't shine through
        if (isGroup)
        {
            layerPaint.Color = SKColors.White.WithAlpha(ToByte(Alpha));
            canvas.SaveLayer(layerPaint);
        }
        int groupState = canvas.SaveCount;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(items))
        {
            var widget = item.Widget;
            widget.PaintColor = widget.Color.WithAlpha(ToByte(widget.Alpha * item.Alpha * (isGroup ? 1 : Alpha)));
            var plane = view.GetMatrix(widget.Object);
            widget.PixelDensity = GetScale(plane);
            canvas.SetMatrix(plane);
            if (!widget.TryPaint(canvas))
                canvas.RestoreToCount(groupState);
        }
        if (hasSoftEdges)
            ApplySoftEdges(canvas, view);
        canvas.RestoreToCount(canvasState);
    }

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
    /// Cuts away what lies outside of its panels; answers whether one of them also has a soft edge or a mask.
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

    void ApplySoftEdges(SKCanvas canvas, in View view)
    {
        parent?.ApplySoftEdges(canvas, view);
        if (panel is not { HasSoftEdges: true })
            return;
        canvas.SetMatrix(view.GetMatrix(panel.Object));
        panel.ApplySoftEdges(canvas);
    }

    /// <summary>The root of how much larger a small area at the origin becomes.</summary>
    static float GetScale(in SKMatrix plane)
    {
        float xToX = plane.ScaleX * plane.Persp2 - plane.TransX * plane.Persp0;
        float yToX = plane.SkewX * plane.Persp2 - plane.TransX * plane.Persp1;
        float xToY = plane.SkewY * plane.Persp2 - plane.TransY * plane.Persp0;
        float yToY = plane.ScaleY * plane.Persp2 - plane.TransY * plane.Persp1;
        return MathF.Sqrt(MathF.Abs(xToX * yToY - yToX * xToY)) / (plane.Persp2 * plane.Persp2);
    }

    static byte ToByte(float fraction) => (byte)(fraction * 255 + 0.5f);

    /// <summary>A widget and what places it: depth, then from far to near (in perspective), then the tree.</summary>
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
