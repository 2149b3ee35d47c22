using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Looks at a subtree of the scene: flat (one unit is one unit of the field) or in perspective (x right, y up, z away).</summary>
public partial class Camera : Component
{
    static readonly List<Camera> all = [];

    /// <summary>The cameras that are on, in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>A higher one draws later, over the others.</summary>
    public int Order { get; set; }

    /// <summary>What it draws; its own object where none is named.</summary>
    public SceneObject? Looks { get; set; }

    public bool Perspective { get; set; }

    /// <summary>The vertical opening in degrees, with perspective.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000;

    public Matrix4x4 ViewProjection => throw new NotImplementedException();

    /// <summary>The plane z = 0 of an object, seen by this camera, is one 3 x 3 matrix: field units from the middle, y up.</summary>
    public SKMatrix Plane(in Matrix4x4 world)
    {
        var m = world * ViewProjection;
        float x = Screen.Width / 2f, y = Screen.Height / 2f;
        return new(x * (m.M11 + m.M14), x * (m.M21 + m.M24), x * (m.M41 + m.M44),
                   y * (m.M14 - m.M12), y * (m.M24 - m.M22), y * (m.M44 - m.M42),
                   m.M14, m.M24, m.M44);
    }

    /// <summary>A world point on the field: origin bottom left, y up, z its distance.</summary>
    public Vector3 ToScreen(Vector3 world) => throw new NotImplementedException();

    /// <summary>The world point at this place of the field and this distance.</summary>
    public Vector3 ToWorld(Vector3 screen) => throw new NotImplementedException();

    /// <summary>The camera that draws an object.</summary>
    public static Camera? Of(SceneObject thing) => throw new NotImplementedException();
}
