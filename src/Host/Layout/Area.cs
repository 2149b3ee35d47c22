using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A rectangle on an object's own plane. As everywhere in the scene x goes right and y goes up; only painting sees y go
/// down.
/// </summary>
public readonly record struct Area(float Left, float Right, float Bottom, float Top)
{
    public float Width => Right - Left;
    public float Height => Top - Bottom;
    public Vector2 Size => new(Width, Height);
    public Vector2 Middle => new((Left + Right) / 2, (Bottom + Top) / 2);

    /// <summary>As painting sees it.</summary>
    public SKRect Painted => new(Left, -Top, Right, -Bottom);

    public static Area Around(Vector2 middle, Vector2 size)
    {
        var corner = middle - size / 2;
        return new(corner.X, corner.X + size.X, corner.Y, corner.Y + size.Y);
    }

    public bool Contains(float x, float y) => x >= Left && x < Right && y >= Bottom && y < Top;

    /// <summary>A part of this size, so far right and down from the upper left corner.</summary>
    public Area Part(Vector2 from, Vector2 size) =>
        new(Left + from.X, Left + from.X + size.X, Top - from.Y - size.Y, Top - from.Y);

    public Area MovedBy(Vector2 way) => new(Left + way.X, Right + way.X, Bottom + way.Y, Top + way.Y);

    /// <summary>Smaller by so much on each side.</summary>
    public Area Inside(Vector2 edge) => new(Left + edge.X, Right - edge.X, Bottom + edge.Y, Top - edge.Y);

    public Area With(Area other) =>
        new(
            Math.Min(Left, other.Left),
            Math.Max(Right, other.Right),
            Math.Min(Bottom, other.Bottom),
            Math.Max(Top, other.Top)
        );

    /// <summary>What an area on one object's plane covers on that of another one.</summary>
    public Area Seen(SceneObject from, SceneObject to) =>
        Matrix4x4.Invert(to.World, out var toPlane) ? Seen(from.World * toPlane) : default;

    internal Area Seen(in Matrix4x4 toOther)
    {
        var corner = At(Left, Bottom, toOther);
        return corner.With(At(Right, Bottom, toOther)).With(At(Left, Top, toOther)).With(At(Right, Top, toOther));

        static Area At(float x, float y, in Matrix4x4 to)
        {
            var there = Vector3.Transform(new Vector3(x, y, 0), to);
            return new(there.X, there.X, there.Y, there.Y);
        }
    }
}
