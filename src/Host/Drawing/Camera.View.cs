using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// From places of the scene to places on the screen, and back.
partial class Camera
{
    const float HalfWidth = Screen.Width / 2f;
    const float HalfHeight = Screen.Height / 2f;

    /// <summary>A plane that tilts less than this can't be told from one that faces the camera.</summary>
    const float MinTilt = 1e-7f;

    static readonly Vector2 screenCenter = new(HalfWidth, HalfHeight);

    /// <summary>
    /// Where on the field (y down) the middle of its picture lies, and how far that reaches to its sides.
    /// </summary>
    internal (Vector2 Middle, Vector2 Reach) ImageArea =>
        Viewport == fullViewport
            ? (screenCenter, screenCenter)
            : (new(Viewport.MidX * Screen.Width, Viewport.MidY * Screen.Height), screenCenter * Viewport.Height);

    /// <summary>From the world to the field, whose edges lie at -1 and 1.</summary>
    public Matrix4x4 ViewProjection
    {
        get
        {
            var rotation = Object.WorldRotation;
            var view = Matrix4x4.CreateLookToLeftHanded(
                Object.WorldPosition,
                Vector3.Transform(Vector3.UnitZ, rotation),
                Vector3.Transform(Vector3.UnitY, rotation)
            );
            return view
                * (
                    IsPerspective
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
    public SKMatrix GetPlaneMatrix(in Matrix4x4 world) =>
        GetPlaneMatrix(world * ViewProjection, ImageArea.Middle, ImageArea.Reach);

    /// <summary>The same on any canvas, where the field has this middle and reaches so far to its sides.</summary>
    internal static SKMatrix GetPlaneMatrix(in Matrix4x4 projected, Vector2 center, Vector2 halfSize)
    {
        var matrix = projected;
        // What faces the camera has no perspective but for lost digits, and is drawn much faster without.
        if (MathF.Abs(matrix.M14) + MathF.Abs(matrix.M24) < MinTilt * matrix.M44)
        {
            matrix *= 1 / matrix.M44;
            (matrix.M14, matrix.M24, matrix.M44) = (0, 0, 1);
            if (
                MathF.Abs(matrix.M12) + MathF.Abs(matrix.M21)
                < MinTilt * (MathF.Abs(matrix.M11) + MathF.Abs(matrix.M22))
            )
                matrix.M12 = matrix.M21 = 0;
        }
        return new(
            halfSize.X * matrix.M11 + center.X * matrix.M14,
            halfSize.X * matrix.M21 + center.X * matrix.M24,
            halfSize.X * matrix.M41 + center.X * matrix.M44,
            center.Y * matrix.M14 - halfSize.Y * matrix.M12,
            center.Y * matrix.M24 - halfSize.Y * matrix.M22,
            center.Y * matrix.M44 - halfSize.Y * matrix.M42,
            matrix.M14,
            matrix.M24,
            matrix.M44
        );
    }

    /// <summary>A world point on the field: origin bottom left, y up, z its distance.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var projected = Vector4.Transform(world, ViewProjection);
        var (center, halfSize) = ImageArea;
        return new(
            center.X + halfSize.X * projected.X / projected.W,
            Screen.Height - center.Y + halfSize.Y * projected.Y / projected.W,
            GetDistance(world)
        );
    }

    /// <summary>The world point at this place of the field and this distance.</summary>
    public Vector3 ToWorld(Vector3 screen)
    {
        var (center, halfSize) = ImageArea;
        var offset = new Vector2(screen.X - center.X, screen.Y - Screen.Height + center.Y) / halfSize * screenCenter;
        if (IsPerspective)
            offset *= screen.Z * MathF.Tan(FieldOfView * (MathF.PI / 360)) / HalfHeight;
        return Object.WorldPosition + Vector3.Transform(new Vector3(offset, screen.Z), Object.WorldRotation);
    }

    /// <summary>The point on an object's own plane (x right, y up) that is seen at this place of the field.</summary>
    public static Vector2 ToLocalPoint(SceneObject sceneObject, Vector2 position)
    {
        if (FindFor(sceneObject)?.GetPlaneMatrix(sceneObject.WorldMatrix).TryInvert(out var toPlane) != true)
            return Vector2.Zero;
        var point = toPlane.MapPoint(position.X, Screen.Height - position.Y);
        return new(point.X, point.Y);
    }

    /// <summary>How far a world point lies in front of the camera.</summary>
    internal float GetDistance(Vector3 world) =>
        Vector3.Dot(world - Object.WorldPosition, Vector3.Transform(Vector3.UnitZ, Object.WorldRotation));
}
