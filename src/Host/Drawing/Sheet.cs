using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The widgets of one panel, or of what stands outside of any, from the lowest to the uppermost.</summary>
sealed class Sheet
{
    static readonly SKPaint faded = new();

    readonly List<Item> items = [];
    Panel? panel;
    Sheet? above;
    bool sorted;

    // Its place: by the object directly below the camera, then by the panel in it.
    (int SortingOrder, int Depth, int Index) top;
    (int Queue, int Depth, int Index) inside;

    /// <summary>Of its panel with all above it.</summary>
    public float Alpha { get; private set; }

    public static int Compare(Sheet a, Sheet b)
    {
        int order = a.top.CompareTo(b.top);
        return order == 0 ? a.inside.CompareTo(b.inside) : order;
    }

    /// <summary>
    /// For an object directly below the camera. Its panel's depth places it there; inside, it counts as 0.
    /// </summary>
    public void Open(Panel? itsPanel, int depth, int index, float alpha)
    {
        top = (itsPanel?.SortingOrder ?? 0, depth, index);
        inside = (itsPanel?.StartQueue ?? 0, 0, index);
        Open(itsPanel, null, alpha);
    }

    /// <summary>For a panel within another one, whose queue it shares if it names none.</summary>
    public void Open(Panel itsPanel, Sheet itsAbove, int index, float alpha)
    {
        top = itsAbove.top;
        inside = (itsPanel.StartQueue != 0 ? itsPanel.StartQueue : itsAbove.inside.Queue, itsPanel.Depth, index);
        Open(itsPanel, itsAbove, alpha * itsAbove.Alpha);
    }

    /// <summary>Forgets what it held.</summary>
    public void Clear()
    {
        items.Clear();
        (panel, above) = (null, null);
    }

    void Open(Panel? itsPanel, Sheet? itsAbove, float alpha)
    {
        sorted = true;
        (panel, above) = (itsPanel, itsAbove);
        Alpha = alpha * (panel?.Alpha ?? 1);
    }

    public void Add(Widget widget, float alphaAbove, float distance)
    {
        var item = new Item(widget, alphaAbove, widget.Depth, distance, items.Count);
        sorted = sorted && (items.Count == 0 || items[^1].CompareTo(item) <= 0);
        items.Add(item);
    }

    public void Sort()
    {
        if (!sorted)
            CollectionsMarshal.AsSpan(items).Sort();
        sorted = true;
    }

    public void Paint(SKCanvas canvas, in View view)
    {
        if (items.Count == 0 || Alpha <= 0)
            return;
        int before = canvas.Save();
        bool soft = Cut(canvas, view);
        bool grouped = soft || Alpha < 1 && items.Count > 1; // so that what lies below a faded widget of the same panel doesn't shine through
        if (grouped)
        {
            faded.Color = SKColors.White.WithAlpha(ToByte(Alpha));
            canvas.SaveLayer(faded);
        }
        int inside = canvas.SaveCount;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(items))
        {
            var widget = item.Widget;
            widget.Shade = widget.Color.WithAlpha(ToByte(widget.Alpha * item.Alpha * (grouped ? 1 : Alpha)));
            var plane = view.Of(widget.Object);
            widget.Sharpness = SharpnessOf(plane);
            canvas.SetMatrix(plane);
            if (!widget.PaintGuarded(canvas))
                canvas.RestoreToCount(inside);
        }
        if (soft)
            Soften(canvas, view);
        canvas.RestoreToCount(before);
    }

    public Widget? At(Vector2 point, Func<Widget, float?> reach, in View view)
    {
        for (var sheet = this; sheet != null; sheet = sheet.above)
            if (sheet.panel is { } cutting && !cutting.Shows(view.Of(cutting.Object), point))
                return null;
        for (int i = items.Count - 1; i >= 0; i--)
        {
            var widget = items[i].Widget;
            if (reach(widget) is not { } further || !view.Of(widget.Object).TryInvert(out var back))
                continue;
            if (SKRect.Inflate(widget.Box, further, further).Contains(back.MapPoint(point.X, point.Y)))
                return widget;
        }
        return null;
    }

    /// <summary>
    /// Cuts away what lies outside of its panels; answers whether one of them also has a soft edge or a mask.
    /// </summary>
    bool Cut(SKCanvas canvas, in View view)
    {
        bool soft = above?.Cut(canvas, view) ?? false;
        if (panel is not { IsCutting: true })
            return soft;
        canvas.SetMatrix(view.Of(panel.Object));
        canvas.ClipRect(panel.Cut, SKClipOperation.Intersect, antialias: true);
        return soft || panel.IsSoft;
    }

    void Soften(SKCanvas canvas, in View view)
    {
        above?.Soften(canvas, view);
        if (panel is not { IsSoft: true })
            return;
        canvas.SetMatrix(view.Of(panel.Object));
        panel.Soften(canvas);
    }

    /// <summary>The root of how much larger a small area at the origin becomes.</summary>
    static float SharpnessOf(in SKMatrix plane)
    {
        float across = plane.ScaleX * plane.Persp2 - plane.TransX * plane.Persp0;
        float lean = plane.SkewX * plane.Persp2 - plane.TransX * plane.Persp1;
        float fall = plane.SkewY * plane.Persp2 - plane.TransY * plane.Persp0;
        float down = plane.ScaleY * plane.Persp2 - plane.TransY * plane.Persp1;
        return MathF.Sqrt(MathF.Abs(across * down - lean * fall)) / (plane.Persp2 * plane.Persp2);
    }

    static byte ToByte(float share) => (byte)(share * 255 + 0.5f);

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
