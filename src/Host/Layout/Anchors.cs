using System.Numerics;

namespace Orrik.Host;

/// <summary>How often anchors look where their targets are.</summary>
public enum AnchorUpdateMode
{
    EveryFrame,
    WhenEnabled,
    AtStart,
}

/// <summary>
/// What one side holds on to: a share of the way from the target's left to its right edge (or from its bottom to its
/// top), and whole units beyond. Several widgets may share one and then move together.
/// </summary>
public sealed class Anchor(SceneObject? target = null, float fraction = 0, int offset = 0)
{
    /// <summary>
    /// A widget, a panel, or what a camera looks at: that reaches as far as the window shows. Anything else is a point.
    /// </summary>
    public SceneObject? Target { get; set; } = target;
    public float Fraction { get; set; } = fraction;
    public int Offset { get; set; } = offset;

    public void Set(float fraction, float offset) => (Fraction, Offset) = (fraction, (int)MathF.Round(offset));
}

/// <summary>Holds the sides of its widget or panel on others. Held on one side it moves, on two it stretches.</summary>
public class Anchors : Component
{
    static readonly List<Anchors> all = [];

    bool isUpdateRequested;

    public Anchor Left { get; set; } = new();
    public Anchor Right { get; set; } = new(fraction: 1);
    public Anchor Bottom { get; set; } = new();
    public Anchor Top { get; set; } = new(fraction: 1);

    public AnchorUpdateMode UpdateMode { get; set; }

    public bool HasTarget => Left.Target != null || Right.Target != null || Bottom.Target != null || Top.Target != null;

    /// <summary>Holds all four sides on one target, so many units inside its edges.</summary>
    public Anchors SetTarget(SceneObject target, int inset = 0)
    {
        Left = new(target, 0, inset);
        Right = new(target, 1, -inset);
        Bottom = new(target, 0, inset);
        Top = new(target, 1, -inset);
        return this;
    }

    /// <summary>Lets all sides go; the widget stays as it is.</summary>
    public void ClearTargets() => Left.Target = Right.Target = Bottom.Target = Top.Target = null;

    /// <summary>Looks for its targets anew in the frame's layout.</summary>
    public void RequestUpdate() => isUpdateRequested = true;

    /// <summary>Applies them now.</summary>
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

    /// <summary>Whether anything was applied.</summary>
    internal static bool ApplyAll()
    {
        bool any = false;
        for (int i = 0; i < all.Count; i++)
        {
            var anchors = all[i];
            if (
                !anchors.isUpdateRequested && anchors.UpdateMode != AnchorUpdateMode.EveryFrame
                || !anchors.IsAlive
                || !anchors.HasTarget
            )
                continue;
            anchors.TryApply();
            any = true;
        }
        return any;
    }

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
        // Who stands higher goes first: what hangs on it follows in the same frame.
        int at = all.FindIndex(other => other.Object.Depth > Object.Depth);
        all.Insert(at < 0 ? all.Count : at, this);
        isUpdateRequested |= UpdateMode == AnchorUpdateMode.WhenEnabled;
    }

    protected override void Started() => isUpdateRequested = true;

    protected override void Disabled() => all.Remove(this);

    static (float, float) CompleteSides(float low, float high, float ownLow, float ownHigh)
    {
        if (float.IsNaN(low) && float.IsNaN(high))
            return (ownLow, ownHigh);
        float length = ownHigh - ownLow;
        if (float.IsNaN(low))
            return (high - length, high);
        return (low, float.IsNaN(high) ? low + length : Math.Max(low, high));
    }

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

    /// <summary>On the object's own plane.</summary>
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

    /// <summary>Where it stands now, as its parent sees it.</summary>
    Area GetOwnArea()
    {
        var position = AnimationOffset.GetBasePosition(Object);
        return GetArea(Object).Translate(new(position.X, position.Y));
    }

    void SetArea(Area area, bool changesWidth, bool changesHeight)
    {
        if (Object.Get<Widget>() is { } widget)
        {
            // A side that is only moved keeps its length to the last digit: what follows its text or contents goes on
            // doing so.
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
