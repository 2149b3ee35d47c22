using System.Numerics;

namespace Orrik.Host;

/// <summary>A child with the size that it asks for, on its way to its place in a container.</summary>
readonly struct Cell(SceneObject child)
{
    readonly Widget? widget = child.Get<Widget>();
    readonly Panel? panel = child.Get<Panel>();

    public Vector2 Size => widget?.OwnSize ?? panel?.RegionSize ?? Vector2.Zero;

    /// <summary>Puts it into a room of the container's plane.</summary>
    public void Put(Area room, Align sideways, Align upright)
    {
        var size = Size;
        if (widget != null)
        {
            widget.Stretch(sideways == Align.Stretch ? room.Width : 0, upright == Align.Stretch ? room.Height : 0);
            if (sideways == Align.Stretch)
                size.X = room.Width;
            if (upright == Align.Stretch)
                size.Y = room.Height;
        }
        // Whole units from edge to edge keep text and lines sharp.
        float left = room.Left + MathF.Round(StartOf(sideways, 0, room.Width - size.X));
        float top = room.Top - MathF.Round(StartOf(upright, 0, room.Height - size.Y));
        var pivot = widget == null ? new(0.5f, 0.5f) : new Vector2(widget.PivotX, widget.PivotY);
        var place = new Vector2(left + pivot.X * size.X, top - pivot.Y * size.Y);
        if (panel != null)
            place -= panel.Offset; // how far it is scrolled
        if (widget == null && panel != null)
            place -= panel.RegionCenter;
        Shift.Place(child, new(place, child.Position.Z));
    }

    public static float StartOf(Align align, float start, float left) =>
        align switch
        {
            Align.Center => start + left / 2,
            Align.End => start + left,
            _ => start,
        };
}

// Who sets which size:
// - layouts and screens give a widget its own size; a container or label that got none has that of its contents;
// - the container around it reads that size, and may stretch the widget for as long as it likes;
// - the size that everybody sees is the stretched one, else its own.
partial class Widget
{
    private protected Vector2 own;
    private protected Vector2 stretched;

    /// <summary>Its size where nothing stretches it.</summary>
    internal virtual Vector2 OwnSize =>
        new(width == stretched.X ? own.X : width, height == stretched.Y ? own.Y : height);

    /// <summary>The container around it wants it so large; 0 leaves it its own length.</summary>
    internal virtual void Stretch(float toWidth, float toHeight)
    {
        own = OwnSize;
        stretched = new(toWidth, toHeight);
        SetSize(toWidth > 0 ? toWidth : own.X, toHeight > 0 ? toHeight : own.Y);
    }
}
