using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// From places of the scene to places on the screen, and back.
partial class Camera
{
    const float HalfWidth = Screen.Width / 2f;
    const float HalfHeight = Screen.Height / 2f;

    /// <summary>A plane that tilts less than this can't be told from one that faces the camera.</summary>
    const float Level = 1e-7f;

    static readonly Vector2 fieldMiddle = new(HalfWidth, HalfHeight);

    /// <summary>
    /// Where on the field (y down) the middle of its picture lies, and how far that reaches to its sides.
    /// </summary>
    internal (Vector2 Middle, Vector2 Reach) Place =>
        Area == whole
            ? (fieldMiddle, fieldMiddle)
            : (new(Area.MidX * Screen.Width, Area.MidY * Screen.Height), fieldMiddle * Area.Height);

    /// <summary>From the world to the field, whose edges lie at -1 and 1.</summary>
    public Matrix4x4 ViewProjection
    {
        get
        {
            var turn = Object.WorldRotation;
            var view = Matrix4x4.CreateLookToLeftHanded(
                Object.WorldPosition,
                Vector3.Transform(Vector3.UnitZ, turn),
                Vector3.Transform(Vector3.UnitY, turn)
            );
            return view
                * (
                    Perspective
                        ? Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(
                            FieldOfView * (MathF.PI / 180),
                            HalfWidth / HalfHeight,
                            Near,
                            Far
                        )
                        : Matrix4x4.CreateScale(1 / HalfWidth, 1 / HalfHeight, 1)
                );
        }
    }

    /// <summary>
    /// The plane z = 0 of an object, seen by this camera, is one 3 x 3 matrix: from its x and y (up) to the field, from
    /// the top left, y down.
    /// </summary>
    public SKMatrix Plane(in Matrix4x4 world) => Plane(world * ViewProjection, Place.Middle, Place.Reach);

    /// <summary>The same on any canvas, where the field has this middle and reaches so far to its sides.</summary>
    internal static SKMatrix Plane(in Matrix4x4 seen, Vector2 middle, Vector2 reach)
    {
        var m = seen;
        // What faces the camera has no perspective but for lost digits, and is drawn much faster without.
        if (MathF.Abs(m.M14) + MathF.Abs(m.M24) < Level * m.M44)
        {
            m *= 1 / m.M44;
            (m.M14, m.M24, m.M44) = (0, 0, 1);
            if (MathF.Abs(m.M12) + MathF.Abs(m.M21) < Level * (MathF.Abs(m.M11) + MathF.Abs(m.M22)))
                m.M12 = m.M21 = 0;
        }
        return new(
            reach.X * m.M11 + middle.X * m.M14,
            reach.X * m.M21 + middle.X * m.M24,
            reach.X * m.M41 + middle.X * m.M44,
            middle.Y * m.M14 - reach.Y * m.M12,
            middle.Y * m.M24 - reach.Y * m.M22,
            middle.Y * m.M44 - reach.Y * m.M42,
            m.M14,
            m.M24,
            m.M44
        );
    }

    /// <summary>A world point on the field: origin bottom left, y up, z its distance.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var seen = Vector4.Transform(world, ViewProjection);
        var (middle, reach) = Place;
        return new(
            middle.X + reach.X * seen.X / seen.W,
            Screen.Height - middle.Y + reach.Y * seen.Y / seen.W,
            DistanceOf(world)
        );
    }

    /// <summary>The world point at this place of the field and this distance.</summary>
    public Vector3 ToWorld(Vector3 screen)
    {
        var (middle, reach) = Place;
        var way = new Vector2(screen.X - middle.X, screen.Y - Screen.Height + middle.Y) / reach * fieldMiddle;
        if (Perspective)
            way *= screen.Z * MathF.Tan(FieldOfView * (MathF.PI / 360)) / HalfHeight;
        return Object.WorldPosition + Vector3.Transform(new Vector3(way, screen.Z), Object.WorldRotation);
    }

    /// <summary>The point on an object's own plane (x right, y up) that is seen at this place of the field.</summary>
    public static Vector2 OnPlane(SceneObject thing, Vector2 place)
    {
        if (Of(thing)?.Plane(thing.World).TryInvert(out var back) != true)
            return Vector2.Zero;
        var point = back.MapPoint(place.X, Screen.Height - place.Y);
        return new(point.X, point.Y);
    }

    /// <summary>How far a world point lies in front of the camera.</summary>
    internal float DistanceOf(Vector3 world) =>
        Vector3.Dot(world - Object.WorldPosition, Vector3.Transform(Vector3.UnitZ, Object.WorldRotation));
}
