using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Draws a part of the scene, either flat (one unit is one unit of the virtual screen) or in perspective (x points
/// right, y up and z away from the camera).
/// </summary>
public partial class Camera : Component
{
    static readonly List<Camera> all = [];
    static readonly SKRect fullViewport = SKRect.Create(1, 1);

    readonly DrawList drawList;
    SceneObject? contentRoot;
    SceneObject? claimedRoot;

    public Camera() => drawList = new(this);

    /// <summary>All cameras that are on, in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>Cameras with a higher order draw later, above the others.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            if (all.Remove(this))
                Register();
        }
    }

    /// <summary>
    /// The object that is drawn with everything below it; the camera's own object if null. No other camera draws it,
    /// even if that camera draws an object above it.
    /// </summary>
    public SceneObject? ContentRoot
    {
        get => contentRoot;
        set
        {
            contentRoot = value;
            if (IsOn)
                ClaimContent();
        }
    }

    public bool IsPerspective { get; set; }

    /// <summary>The vertical angle of view in degrees. Only used with perspective.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Objects nearer than this are not visible. Only used with perspective.</summary>
    public float Near { get; set; } = 0.1f;

    /// <summary>Objects farther away than this are not visible. Only used with perspective.</summary>
    public float Far { get; set; } = 1000;

    /// <summary>
    /// The part of the virtual screen that shows the camera's image, as fractions of its size, y down. The image is cut
    /// off at its edges, unless it covers the whole screen.
    /// </summary>
    public SKRect Viewport { get; set; } = fullViewport;

    /// <summary>The texture to draw into. Null draws on the window.</summary>
    public Texture? Target { get; set; }

    /// <summary>Returns the camera that draws an object, or null.</summary>
    public static Camera? FindFor(SceneObject sceneObject)
    {
        for (var current = sceneObject; current != null; current = current.Parent)
            if (current.ClaimingCamera is { } camera)
                return camera;
        return null;
    }

    /// <summary>
    /// Returns the topmost widget at a point of the virtual screen (origin at the bottom left, y up), or null.
    /// </summary>
    /// <param name="getMargin">
    /// Returns how far beyond its edges a widget can be found, or null for widgets to ignore.
    /// </param>
    public static Widget? FindWidget(Vector2 position, Func<Widget, float?> getMargin)
    {
        for (int i = all.Count - 1; i >= 0; i--)
        {
            if (all[i].Target != null)
                continue;
            all[i].drawList.Fill();
            if (all[i].drawList.FindWidget(position with { Y = Screen.Height - position.Y }, getMargin) is { } found)
                return found;
        }
        return null;
    }

    protected override void Enabled()
    {
        Register();
        ClaimContent();
    }

    protected override void Disabled()
    {
        all.Remove(this);
        ReleaseContent();
    }

    protected override void Destroyed() => targetSurface?.Dispose();

    /// <summary>Adds the camera to the list of all cameras, according to its order.</summary>
    void Register()
    {
        int index = all.FindIndex(other => other.Order > Order);
        all.Insert(index < 0 ? all.Count : index, this);
    }

    /// <summary>Makes this camera the one that draws its content.</summary>
    void ClaimContent()
    {
        ReleaseContent();
        claimedRoot = contentRoot ?? Object;
        claimedRoot.ClaimingCamera = this;
    }

    /// <summary>Lets other cameras draw the content.</summary>
    void ReleaseContent()
    {
        if (claimedRoot?.ClaimingCamera == this)
            claimedRoot.ClaimingCamera = all.FindLast(other => other != this && other.claimedRoot == claimedRoot);
        claimedRoot = null;
    }
}
