using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Looks at a subtree of the scene: flat (one unit is one unit of the field) or in perspective (x right, y up, z away).
/// </summary>
public partial class Camera : Component
{
    static readonly List<Camera> all = [];
    static readonly SKRect fullViewport = SKRect.Create(1, 1);

    readonly DrawList drawList;
    SceneObject? contentRoot;
    SceneObject? claimedRoot;

    public Camera() => drawList = new(this);

    /// <summary>The cameras that are on, in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>A higher one draws later, over the others.</summary>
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
    /// What it draws; its own object where none is named. No other camera draws that, even if it looks at something
    /// above.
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

    /// <summary>The vertical opening in degrees, with perspective.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000;

    /// <summary>
    /// The part of the field that shows its picture, in shares, y down. It is cut there, unless it is the whole.
    /// </summary>
    public SKRect Viewport { get; set; } = fullViewport;

    /// <summary>Draws into this picture in place of the window.</summary>
    public Texture? Target { get; set; }

    /// <summary>The camera that draws an object.</summary>
    public static Camera? FindFor(SceneObject sceneObject)
    {
        for (var current = sceneObject; current != null; current = current.Parent)
            if (current.ClaimingCamera is { } camera)
                return camera;
        return null;
    }

    /// <summary>
    /// The uppermost widget that is drawn at a place of the field (origin bottom left, y up), by any camera.
    /// The question answers how far a widget reaches beyond its edges, or null for one that doesn't count.
    /// </summary>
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

    void Register()
    {
        int index = all.FindIndex(other => other.Order > Order);
        all.Insert(index < 0 ? all.Count : index, this);
    }

    void ClaimContent()
    {
        ReleaseContent();
        claimedRoot = contentRoot ?? Object;
        claimedRoot.ClaimingCamera = this;
    }

    void ReleaseContent()
    {
        if (claimedRoot?.ClaimingCamera == this)
            claimedRoot.ClaimingCamera = all.FindLast(other => other != this && other.claimedRoot == claimedRoot);
        claimedRoot = null;
    }
}
