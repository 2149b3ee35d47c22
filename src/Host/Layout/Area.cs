using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A rectangle in an object's local space, in which x points right and y up. Only painting uses a y axis that points
/// down.
/// </summary>
public readonly record struct Area(float Left, float Right, float Bottom, float Top)
{
    public float Width => Right - Left;
    public float Height => Top - Bottom;
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new((Left + Right) / 2, (Bottom + Top) / 2);

    /// <summary>This rectangle in the coordinates of a canvas, in which y points down.</summary>
    public SKRect PaintRect => new(Left, -Top, Right, -Bottom);

    public static Area FromCenter(Vector2 center, Vector2 size)
    {
        var corner = center - size / 2;
        return new(corner.X, corner.X + size.X, corner.Y, corner.Y + size.Y);
    }

    public bool Contains(float x, float y) => x >= Left && x < Right && y >= Bottom && y < Top;

    /// <summary>Returns a part of this rectangle.</summary>
    /// <param name="from">The distance of the part from the upper left corner, to the right and down.</param>
    /// <param name="size">The size of the part.</param>
    public Area GetPart(Vector2 from, Vector2 size) =>
        new(Left + from.X, Left + from.X + size.X, Top - from.Y - size.Y, Top - from.Y);

    public Area Translate(Vector2 offset) => new(Left + offset.X, Right + offset.X, Bottom + offset.Y, Top + offset.Y);

    /// <summary>Returns this rectangle without a border.</summary>
    /// <param name="border">The width of the border at the left and right, and at the top and bottom.</param>
    public Area Deflate(Vector2 border) => new(Left + border.X, Right - border.X, Bottom + border.Y, Top - border.Y);

    /// <summary>Returns the smallest rectangle that contains both.</summary>
    public Area Union(Area other) =>
        new(
            Math.Min(Left, other.Left),
            Math.Max(Right, other.Right),
            Math.Min(Bottom, other.Bottom),
            Math.Max(Top, other.Top)
        );

    /// <summary>
    /// Converts a rectangle from the local space of one object to that of another. If it is rotated there, returns its
    /// bounding box. Returns an empty rectangle if the other object is scaled to zero.
    /// </summary>
    public Area Transform(SceneObject from, SceneObject to) =>
        Matrix4x4.Invert(to.WorldMatrix, out var toLocal) ? Transform(from.WorldMatrix * toLocal) : default;

    internal Area Transform(in Matrix4x4 toOther)
    {
        var corner = At(Left, Bottom, toOther);
        return corner.Union(At(Right, Bottom, toOther)).Union(At(Left, Top, toOther)).Union(At(Right, Top, toOther));

        static Area At(float x, float y, in Matrix4x4 to)
        {
            var point = Vector3.Transform(new Vector3(x, y, 0), to);
            return new(point.X, point.X, point.Y, point.Y);
        }
    }
}
