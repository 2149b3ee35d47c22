using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Looks at a subtree of the scene: flat (one unit is one unit of the field) or in perspective (x right, y up, z away).
/// </summary>
public partial class Camera : Component
{
    static readonly List<Camera> all = [];
    static readonly SKRect whole = SKRect.Create(1, 1);

    readonly DrawList list;
    SceneObject? looks;
    SceneObject? claimed;

    public Camera() => list = new(this);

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
                Enlist();
        }
    }

    /// <summary>
    /// What it draws; its own object where none is named. No other camera draws that, even if it looks at something
    /// above.
    /// </summary>
    public SceneObject? Looks
    {
        get => looks;
        set
        {
            looks = value;
            if (IsOn)
                Claim();
        }
    }

    public bool Perspective { get; set; }

    /// <summary>The vertical opening in degrees, with perspective.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000;

    /// <summary>
    /// The part of the field that shows its picture, in shares, y down. It is cut there, unless it is the whole.
    /// </summary>
    public SKRect Area { get; set; } = whole;

    /// <summary>Draws into this picture in place of the window.</summary>
    public Picture? Target { get; set; }

    /// <summary>The camera that draws an object.</summary>
    public static Camera? Of(SceneObject thing)
    {
        for (var at = thing; at != null; at = at.Parent)
            if (at.SeenBy is { } camera)
                return camera;
        return null;
    }

    /// <summary>
    /// The uppermost widget that is drawn at a place of the field (origin bottom left, y up), by any camera.
    /// The question answers how far a widget reaches beyond its edges, or null for one that doesn't count.
    /// </summary>
    public static Widget? Hit(Vector2 place, Func<Widget, float?> reach)
    {
        for (int i = all.Count - 1; i >= 0; i--)
        {
            if (all[i].Target != null)
                continue;
            all[i].list.Fill();
            if (all[i].list.At(place with { Y = Screen.Height - place.Y }, reach) is { } found)
                return found;
        }
        return null;
    }

    protected override void Enabled()
    {
        Enlist();
        Claim();
    }

    protected override void Disabled()
    {
        all.Remove(this);
        Release();
    }

    protected override void Destroyed() => targetSheet?.Dispose();

    void Enlist()
    {
        int at = all.FindIndex(other => other.Order > Order);
        all.Insert(at < 0 ? all.Count : at, this);
    }

    void Claim()
    {
        Release();
        claimed = looks ?? Object;
        claimed.SeenBy = this;
    }

    void Release()
    {
        if (claimed?.SeenBy == this)
            claimed.SeenBy = all.FindLast(other => other != this && other.claimed == claimed);
        claimed = null;
    }
}
