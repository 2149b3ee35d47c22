using System.Numerics;

namespace Orrik.Host;

/// <summary>A child with the size that it asks for, on its way to its place in a container.</summary>
readonly struct Cell(SceneObject child)
{
    readonly Widget? widget = child.Get<Widget>();
    readonly Panel? panel = child.Get<Panel>();

    public Vector2 Size => widget?.OwnSize ?? panel?.RegionSize ?? Vector2.Zero;

    /// <summary>Puts it into a room of the container's plane.</summary>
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
        // Whole units from edge to edge keep text and lines sharp.
        float left = area.Left + MathF.Round(AlignStart(horizontal, 0, area.Width - size.X));
        float top = area.Top - MathF.Round(AlignStart(vertical, 0, area.Height - size.Y));
        var pivot = widget == null ? new(0.5f, 0.5f) : new Vector2(widget.PivotX, widget.PivotY);
        var position = new Vector2(left + pivot.X * size.X, top - pivot.Y * size.Y);
        if (panel != null)
            position -= panel.Offset; // how far it is scrolled
        if (widget == null && panel != null)
            position -= panel.RegionCenter;
        AnimationOffset.SetPosition(child, new(position, child.Position.Z));
    }

    public static float AlignStart(Align align, float start, float freeLength) =>
        align switch
        {
            Align.Center => start + freeLength / 2,
            Align.End => start + freeLength,
            _ => start,
        };
}

// Who sets which size:
// - layouts and screens give a widget its own size; a container or label that got none has that of its contents;
// - the container around it reads that size, and may stretch the widget for as long as it likes;
// - the size that everybody sees is the stretched one, else its own.
partial class Widget
{
    private protected Vector2 ownSize;
    private protected Vector2 stretchedSize;

    /// <summary>Its size where nothing stretches it.</summary>
    internal virtual Vector2 OwnSize =>
        new(width == stretchedSize.X ? ownSize.X : width, height == stretchedSize.Y ? ownSize.Y : height);

    /// <summary>The container around it wants it so large; 0 leaves it its own length.</summary>
    internal virtual void Stretch(float newWidth, float newHeight)
    {
        ownSize = OwnSize;
        stretchedSize = new(newWidth, newHeight);
        SetSize(newWidth > 0 ? newWidth : ownSize.X, newHeight > 0 ? newHeight : ownSize.Y);
    }
}
