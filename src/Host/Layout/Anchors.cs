using System.Numerics;

namespace Orrik.Host;

/// <summary>How often anchors look where their targets are.</summary>
public enum AnchorsApply
{
    EveryFrame,
    WhenEnabled,
    AtStart,
}

/// <summary>
/// What one side holds on to: a share of the way from the target's left to its right edge (or from its bottom to its
/// top), and whole units beyond. Several widgets may share one and then move together.
/// </summary>
public sealed class Anchor(SceneObject? target = null, float share = 0, int units = 0)
{
    /// <summary>
    /// A widget, a panel, or what a camera looks at: that reaches as far as the window shows. Anything else is a point.
    /// </summary>
    public SceneObject? Target { get; set; } = target;
    public float Share { get; set; } = share;
    public int Units { get; set; } = units;

    public void Set(float share, float units) => (Share, Units) = (share, (int)MathF.Round(units));
}

/// <summary>Holds the sides of its widget or panel on others. Held on one side it moves, on two it stretches.</summary>
public class Anchors : Component
{
    static readonly List<Anchors> all = [];

    bool asked;

    public Anchor Left { get; set; } = new();
    public Anchor Right { get; set; } = new(share: 1);
    public Anchor Bottom { get; set; } = new();
    public Anchor Top { get; set; } = new(share: 1);

    public AnchorsApply When { get; set; }

    public bool HasTarget => Left.Target != null || Right.Target != null || Bottom.Target != null || Top.Target != null;

    /// <summary>Holds all four sides on one target, so many units inside its edges.</summary>
    public Anchors To(SceneObject target, int inset = 0)
    {
        Left = new(target, 0, inset);
        Right = new(target, 1, -inset);
        Bottom = new(target, 0, inset);
        Top = new(target, 1, -inset);
        return this;
    }

    /// <summary>Lets all sides go; the widget stays as it is.</summary>
    public void Detach() => Left.Target = Right.Target = Bottom.Target = Top.Target = null;

    /// <summary>Looks for its targets anew in the frame's layout.</summary>
    public void Reset() => asked = true;

    /// <summary>Applies them now.</summary>
    public void Apply()
    {
        asked = false;
        var own = Own();
        float left = Side(Left, upright: false) ?? float.NaN;
        float right = Side(Right, upright: false) ?? float.NaN;
        float bottom = Side(Bottom, upright: true) ?? float.NaN;
        float top = Side(Top, upright: true) ?? float.NaN;
        bool widens = !float.IsNaN(left + right);
        bool heightens = !float.IsNaN(bottom + top);
        (left, right) = Fill(left, right, own.Left, own.Right);
        (bottom, top) = Fill(bottom, top, own.Bottom, own.Top);
        var now = new Area(left, right, bottom, top);
        if (now != own)
            Take(now, widens, heightens);
    }

    /// <summary>Whether anything was applied.</summary>
    internal static bool ApplyAll()
    {
        bool any = false;
        for (int i = 0; i < all.Count; i++)
        {
            var one = all[i];
            if (!one.asked && one.When != AnchorsApply.EveryFrame || !one.Alive || !one.HasTarget)
                continue;
            one.ApplyGuarded();
            any = true;
        }
        return any;
    }

    void ApplyGuarded()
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
        asked |= When == AnchorsApply.WhenEnabled;
    }

    protected override void Started() => asked = true;

    protected override void Disabled() => all.Remove(this);

    static (float, float) Fill(float low, float high, float ownLow, float ownHigh)
    {
        if (float.IsNaN(low) && float.IsNaN(high))
            return (ownLow, ownHigh);
        float length = ownHigh - ownLow;
        if (float.IsNaN(low))
            return (high - length, high);
        return (low, float.IsNaN(high) ? low + length : Math.Max(low, high));
    }

    float? Side(Anchor anchor, bool upright)
    {
        if (anchor.Target is not { Alive: true } target)
            return null;
        var area = AreaOf(target);
        var place = new Vector3(
            Blend.Mix(area.Left, area.Right, upright ? 0.5f : anchor.Share),
            Blend.Mix(area.Bottom, area.Top, upright ? anchor.Share : 0.5f),
            0
        );
        var mine = Object.Parent?.ToLocal(target.ToWorld(place)) ?? place;
        return (upright ? mine.Y : mine.X) + anchor.Units;
    }

    /// <summary>On the object's own plane.</summary>
    static Area AreaOf(SceneObject thing)
    {
        if (thing.Get<Widget>() is { } widget)
            return widget.Area;
        if (thing.Get<Panel>() is { } panel)
            return panel.Region;
        return thing.Get<Camera>() == null
            ? default
            : Area.Around(default, new(Screen.VisibleWidth, Screen.VisibleHeight));
    }

    /// <summary>Where it stands now, as its parent sees it.</summary>
    Area Own()
    {
        var home = Shift.Home(Object);
        return AreaOf(Object).MovedBy(new(home.X, home.Y));
    }

    void Take(Area area, bool widens, bool heightens)
    {
        if (Object.Get<Widget>() is { } widget)
        {
            // A side that is only moved keeps its length to the last digit: what follows its text or contents goes on
            // doing so.
            widget.SetSize(widens ? area.Width : widget.Width, heightens ? area.Height : widget.Height);
            Shift.Place(
                Object,
                new(area.Left + widget.PivotX * area.Width, area.Top - widget.PivotY * area.Height, Object.Position.Z)
            );
        }
        else if (Object.Get<Panel>() is { } panel)
        {
            panel.RegionSize = area.Size;
            panel.RegionCenter = area.Middle - new Vector2(Object.X, Object.Y) - panel.Offset;
        }
    }
}
