using System.Numerics;

namespace Orrik.Host;

/// <summary>A child of a <see cref="Container"/> during the layout.</summary>
readonly struct Cell(SceneObject child)
{
    readonly Widget? widget = child.Get<Widget>();
    readonly Panel? panel = child.Get<Panel>();

    /// <summary>The size that the child has if it is not stretched.</summary>
    public Vector2 Size => widget?.OwnSize ?? panel?.RegionSize ?? Vector2.Zero;

    /// <summary>Places the child in a part of the container, and stretches it if required.</summary>
    public void Place(Area area, Align horizontal, Align vertical)
    {
        var size = Size;
        if (widget != null)
        {
            widget.Stretch(horizontal == Align.Stretch ? area.Width : 0, vertical == Align.Stretch ? area.Height : 0);
            if (horizontal == Align.Stretch)
                size.X = area.Width;
            if (vertical == Align.Stretch)
                size.Y = area.Height;
        }
        // Rounding to whole units keeps text and lines sharp.
        float left = area.Left + MathF.Round(AlignStart(horizontal, 0, area.Width - size.X));
        float top = area.Top - MathF.Round(AlignStart(vertical, 0, area.Height - size.Y));
        var pivot = widget == null ? new(0.5f, 0.5f) : new Vector2(widget.PivotX, widget.PivotY);
        var position = new Vector2(left + pivot.X * size.X, top - pivot.Y * size.Y);
        // Scrolling has moved the panel's object by this distance.
        if (panel != null)
            position -= panel.Offset;
        if (widget == null && panel != null)
            position -= panel.RegionCenter;
        AnimationOffset.SetPosition(child, new(position, child.Position.Z));
    }

    /// <summary>Returns where something starts that is aligned in a range.</summary>
    /// <param name="start">The start of the range.</param>
    /// <param name="freeLength">The length that remains free.</param>
    public static float AlignStart(Align align, float start, float freeLength) =>
        align switch
        {
            Align.Center => start + freeLength / 2,
            Align.End => start + freeLength,
            _ => start,
        };
}

// How the size of a widget is determined:
// 1. Layouts and screens set its own size. If they don't, containers and labels are as large as their contents.
// 2. The container around the widget reads that size, and may stretch the widget.
// 3. Width and Height return the stretched size if there is one, otherwise the own size.
partial class Widget
{
    private protected Vector2 ownSize;
    private protected Vector2 stretchedSize;

    /// <summary>The size of the widget if no container stretches it.</summary>
    internal virtual Vector2 OwnSize =>
        new(width == stretchedSize.X ? ownSize.X : width, height == stretchedSize.Y ? ownSize.Y : height);

    /// <summary>Called by the container around this widget to stretch it. 0 leaves a side at its own length.</summary>
    internal virtual void Stretch(float newWidth, float newHeight)
    {
        ownSize = OwnSize;
        stretchedSize = new(newWidth, newHeight);
        SetSize(newWidth > 0 ? newWidth : ownSize.X, newHeight > 0 ? newHeight : ownSize.Y);
    }
}
