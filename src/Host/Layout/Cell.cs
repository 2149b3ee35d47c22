using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>A child with the size that it asks for, on its way to its place in a container.</summary>
readonly struct Cell(SceneObject child)
{
    readonly Widget? widget = child.Get<Widget>();
    readonly Panel? panel = child.Get<Panel>();

    public Vector2 Size => widget?.OwnSize ?? panel?.RegionSize ?? Vector2.Zero;

    /// <summary>Puts it into a room of the container's plane, on which y goes down.</summary>
    public void Put(SKRect room, Align sideways, Align upright)
    {
        var size = Size;
        if (widget != null)
        {
            widget.Stretch(sideways == Align.Stretch ? room.Width : 0, upright == Align.Stretch ? room.Height : 0);
            if (sideways == Align.Stretch) size.X = room.Width;
            if (upright == Align.Stretch) size.Y = room.Height;
        }
        // Whole units from edge to edge keep text and lines sharp.
        float left = room.Left + MathF.Round(StartOf(sideways, 0, room.Width - size.X));
        float top = room.Top + MathF.Round(StartOf(upright, 0, room.Height - size.Y));
        var pivot = widget == null ? new(0.5f, 0.5f) : new Vector2(widget.PivotX, widget.PivotY);
        var place = new Vector2(left + pivot.X * size.X, -top - pivot.Y * size.Y);
        if (panel != null) place -= panel.Offset; // how far it is scrolled
        if (widget == null && panel != null) place -= panel.RegionCenter;
        Shift.Place(child, new(place, child.Position.Z));
    }

    public static float StartOf(Align align, float start, float left) => align switch
    {
        Align.Center => start + left / 2,
        Align.End => start + left,
        _ => start,
    };
}

partial class Widget
{
    private protected Vector2 own, stretched;

    /// <summary>The size that it has without what a container adds.</summary>
    internal virtual Vector2 OwnSize => new(width == stretched.X ? own.X : width, height == stretched.Y ? own.Y : height);

    /// <summary>Gives it another size for as long as a container says so; 0 leaves it its own.</summary>
    internal virtual void Stretch(float toWidth, float toHeight)
    {
        own = OwnSize;
        stretched = new(toWidth, toHeight);
        SetSize(toWidth > 0 ? toWidth : own.X, toHeight > 0 ? toHeight : own.Y);
    }
}
