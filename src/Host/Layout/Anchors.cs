using System.Numerics;

namespace Orrik.Host;

/// <summary>When <see cref="Anchors"/> adapt to the current positions of their targets.</summary>
public enum AnchorUpdateMode
{
    EveryFrame,
    WhenEnabled,
    AtStart,
}

/// <summary>
/// The point to which one side of a widget is attached. Several widgets may share an anchor; when it changes, they all
/// follow.
/// </summary>
/// <param name="fraction">The initial <see cref="Fraction"/>.</param>
/// <param name="offset">The initial <see cref="Offset"/>.</param>
public sealed class Anchor(SceneObject? target = null, float fraction = 0, int offset = 0)
{
    /// <summary>
    /// The object to which the side is attached. If it has a <see cref="Camera"/>, its edges are those of the visible
    /// area. An object without widget, panel or camera counts as a point.
    /// </summary>
    public SceneObject? Target { get; set; } = target;

    /// <summary>
    /// The position between the target's left (0) and right (1) edge, or between its bottom (0) and top (1) edge.
    /// </summary>
    public float Fraction { get; set; } = fraction;

    /// <summary>The distance from that position in units, to the right or up.</summary>
    public int Offset { get; set; } = offset;

    /// <summary>Changes the position without changing the target.</summary>
    public void Set(float fraction, float offset)
    {
        Fraction = fraction;
        Offset = (int)MathF.Round(offset);
    }
}

/// <summary>
/// Attaches the sides of a widget or panel to other objects. If one of two opposite sides is attached, the widget moves
/// with the target; if both are, it is resized.
/// </summary>
public class Anchors : Component
{
    static readonly List<Anchors> all = [];

    /// <summary>Whether to apply the anchors in the next layout, whatever the <see cref="UpdateMode"/> is.</summary>
    bool isUpdateRequested;

    public Anchor Left { get; set; } = new();
    public Anchor Right { get; set; } = new(fraction: 1);
    public Anchor Bottom { get; set; } = new();
    public Anchor Top { get; set; } = new(fraction: 1);

    public AnchorUpdateMode UpdateMode { get; set; }

    public bool HasTarget => Left.Target != null || Right.Target != null || Bottom.Target != null || Top.Target != null;

    /// <summary>Attaches all four sides to one target.</summary>
    /// <param name="inset">The distance from the target's edges inwards, in units.</param>
    public Anchors SetTarget(SceneObject target, int inset = 0)
    {
        Left = new(target, 0, inset);
        Right = new(target, 1, -inset);
        Bottom = new(target, 0, inset);
        Top = new(target, 1, -inset);
        return this;
    }

    /// <summary>Detaches all sides. The widget keeps its position and size.</summary>
    public void ClearTargets() => Left.Target = Right.Target = Bottom.Target = Top.Target = null;

    /// <summary>Moves and resizes the widget or panel now.</summary>
    public void Apply()
    {
        isUpdateRequested = false;
        var own = GetOwnArea();
        float left = GetSide(Left, isVertical: false) ?? float.NaN;
        float right = GetSide(Right, isVertical: false) ?? float.NaN;
        float bottom = GetSide(Bottom, isVertical: true) ?? float.NaN;
        float top = GetSide(Top, isVertical: true) ?? float.NaN;
        bool changesWidth = !float.IsNaN(left + right);
        bool changesHeight = !float.IsNaN(bottom + top);
        (left, right) = CompleteSides(left, right, own.Left, own.Right);
        (bottom, top) = CompleteSides(bottom, top, own.Bottom, own.Top);
        var area = new Area(left, right, bottom, top);
        if (area != own)
            SetArea(area, changesWidth, changesHeight);
    }

    /// <summary>Applies all anchors that are due. Returns whether there were any.</summary>
    internal static bool ApplyAll()
    {
        bool any = false;
        for (int i = 0; i < all.Count; i++)
        {
            var anchors = all[i];
            bool isDue = anchors.isUpdateRequested || anchors.UpdateMode == AnchorUpdateMode.EveryFrame;
            if (!isDue || !anchors.IsAlive || !anchors.HasTarget)
                continue;
            anchors.TryApply();
            any = true;
        }
        return any;
    }

    /// <summary>Applies the anchors. An exception is logged and not passed on.</summary>
    void TryApply()
    {
        try
        {
            Apply();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{this}, applying");
        }
    }

    protected override void Enabled()
    {
        // Anchors of objects higher up in the tree are applied first, so that those that depend on them are correct in
        // the same frame.
        int index = all.FindIndex(other => other.Object.Depth > Object.Depth);
        all.Insert(index < 0 ? all.Count : index, this);
        isUpdateRequested |= UpdateMode == AnchorUpdateMode.WhenEnabled;
    }

    protected override void Started() => isUpdateRequested = true;

    protected override void Disabled() => all.Remove(this);

    /// <summary>
    /// Completes the sides that are not attached (NaN): the length stays the same if only one side is attached, and
    /// both sides stay if none is.
    /// </summary>
    static (float Low, float High) CompleteSides(float low, float high, float ownLow, float ownHigh)
    {
        if (float.IsNaN(low) && float.IsNaN(high))
            return (ownLow, ownHigh);
        float length = ownHigh - ownLow;
        if (float.IsNaN(low))
            return (high - length, high);
        return (low, float.IsNaN(high) ? low + length : Math.Max(low, high));
    }

    /// <summary>Returns where an anchor places a side in the parent's space, or null if it has no target.</summary>
    float? GetSide(Anchor anchor, bool isVertical)
    {
        if (anchor.Target is not { IsAlive: true } target)
            return null;
        var area = GetArea(target);
        var point = new Vector3(
            Blend.Lerp(area.Left, area.Right, isVertical ? 0.5f : anchor.Fraction),
            Blend.Lerp(area.Bottom, area.Top, isVertical ? anchor.Fraction : 0.5f),
            0
        );
        var local = Object.Parent?.ToLocal(target.ToWorld(point)) ?? point;
        return (isVertical ? local.Y : local.X) + anchor.Offset;
    }

    /// <summary>Returns the rectangle of an object in its local space.</summary>
    static Area GetArea(SceneObject sceneObject)
    {
        if (sceneObject.Get<Widget>() is { } widget)
            return widget.Area;
        if (sceneObject.Get<Panel>() is { } panel)
            return panel.Region;
        return sceneObject.Get<Camera>() == null
            ? default
            : Area.FromCenter(default, new(Screen.VisibleWidth, Screen.VisibleHeight));
    }

    /// <summary>
    /// Returns the current rectangle in the parent's space, without the offset of a running animation.
    /// </summary>
    Area GetOwnArea()
    {
        var position = AnimationOffset.GetBasePosition(Object);
        return GetArea(Object).Translate(new(position.X, position.Y));
    }

    /// <summary>Moves and resizes the widget or panel to a rectangle in the parent's space.</summary>
    void SetArea(Area area, bool changesWidth, bool changesHeight)
    {
        if (Object.Get<Widget>() is { } widget)
        {
            // A length that does not follow two targets stays exactly the same. Setting it to a rounded value would end
            // the automatic size of a container or label.
            widget.SetSize(changesWidth ? area.Width : widget.Width, changesHeight ? area.Height : widget.Height);
            AnimationOffset.SetPosition(
                Object,
                new(area.Left + widget.PivotX * area.Width, area.Top - widget.PivotY * area.Height, Object.Position.Z)
            );
        }
        else if (Object.Get<Panel>() is { } panel)
        {
            panel.RegionSize = area.Size;
            panel.RegionCenter = area.Center - new Vector2(Object.X, Object.Y) - panel.Offset;
        }
    }
}
