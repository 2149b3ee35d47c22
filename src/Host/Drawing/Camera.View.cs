using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// Converts between points of the scene and of the virtual screen.
partial class Camera
{
    const float HalfWidth = Screen.Width / 2f;
    const float HalfHeight = Screen.Height / 2f;

    /// <summary>Planes with a smaller perspective distortion are treated as parallel to the camera.</summary>
    const float MinTilt = 1e-7f;

    // Also the center of the screen, because the origin is a corner.
    static readonly Vector2 halfScreenSize = new(HalfWidth, HalfHeight);

    /// <summary>
    /// The center and half the size of the camera's image on the virtual screen, y down. The image keeps its
    /// proportions, so only the height of the viewport determines its scale.
    /// </summary>
    internal (Vector2 Center, Vector2 HalfSize) ImageArea =>
        Viewport == fullViewport
            ? (halfScreenSize, halfScreenSize)
            : (new(Viewport.MidX * Screen.Width, Viewport.MidY * Screen.Height), halfScreenSize * Viewport.Height);

    /// <summary>The matrix that converts world space to the camera's image, whose edges are at -1 and 1.</summary>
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
            if (!IsPerspective)
                return view * Matrix4x4.CreateScale(1 / HalfWidth, 1 / HalfHeight, 1);
            float fieldOfView = FieldOfView * (MathF.PI / 180);
            return view
                * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(fieldOfView, HalfWidth / HalfHeight, Near, Far);
        }
    }

    /// <summary>
    /// Returns the matrix that converts points of an object's plane (z = 0, y up) to the virtual screen (origin at the
    /// top left, y down).
    /// </summary>
    /// <param name="world">The world matrix of the object.</param>
    public SKMatrix GetPlaneMatrix(in Matrix4x4 world) =>
        GetPlaneMatrix(world * ViewProjection, ImageArea.Center, ImageArea.HalfSize);

    /// <summary>Returns the matrix that converts points of an object's plane (z = 0, y up) to a canvas.</summary>
    /// <param name="projected">The matrix that converts the object's space to the camera's image.</param>
    /// <param name="center">The center of the camera's image on the canvas.</param>
    /// <param name="halfSize">Half the size of the camera's image on the canvas.</param>
    internal static SKMatrix GetPlaneMatrix(in Matrix4x4 projected, Vector2 center, Vector2 halfSize)
    {
        var matrix = projected;
        // A plane parallel to the camera has perspective only because of rounding errors. Removing it makes drawing
        // much faster.
        if (MathF.Abs(matrix.M14) + MathF.Abs(matrix.M24) < MinTilt * matrix.M44)
        {
            matrix *= 1 / matrix.M44;
            matrix.M14 = 0;
            matrix.M24 = 0;
            matrix.M44 = 1;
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

    /// <summary>
    /// Converts a point of world space to the virtual screen (origin at the bottom left, y up). Z is the distance from
    /// the camera.
    /// </summary>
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

    /// <summary>Converts a point of the virtual screen to world space. Z is the distance from the camera.</summary>
    public Vector3 ToWorld(Vector3 screen)
    {
        var (center, halfSize) = ImageArea;
        var offset = new Vector2(screen.X - center.X, screen.Y - Screen.Height + center.Y) / halfSize * halfScreenSize;
        if (IsPerspective)
            offset *= screen.Z * MathF.Tan(FieldOfView * (MathF.PI / 360)) / HalfHeight;
        return Object.WorldPosition + Vector3.Transform(new Vector3(offset, screen.Z), Object.WorldRotation);
    }

    /// <summary>
    /// Returns the point of an object's plane, in its local space, that is visible at a point of the virtual screen.
    /// Returns (0, 0) if no camera shows the object or it is visible from the side only.
    /// </summary>
    public static Vector2 ToLocalPoint(SceneObject sceneObject, Vector2 position)
    {
        if (FindFor(sceneObject)?.GetPlaneMatrix(sceneObject.WorldMatrix).TryInvert(out var toPlane) != true)
            return Vector2.Zero;
        var point = toPlane.MapPoint(position.X, Screen.Height - position.Y);
        return new(point.X, point.Y);
    }

    /// <summary>Returns the distance of a point of world space in the direction in which the camera looks.</summary>
    internal float GetDistance(Vector3 world) =>
        Vector3.Dot(world - Object.WorldPosition, Vector3.Transform(Vector3.UnitZ, Object.WorldRotation));
}
