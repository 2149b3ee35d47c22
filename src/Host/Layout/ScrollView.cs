using System.Numerics;

namespace Orrik.Host;

/// <summary>The ways in which a list can be moved.</summary>
[Flags]
public enum Axes
{
    None,
    X = 1,
    Y = 2,
    Both = X | Y,
}

/// <summary>
/// What contents do when the finger lets them go; with a spring they may leave their limits and come back.
/// </summary>
public enum DragEffect
{
    None,
    Momentum,
    MomentumAndSpring,
}

/// <summary>
/// Moves contents that are larger than their panel: by drag, wheel and code, with momentum and a spring back.
/// It stands on the panel's object, the contents below it. They show their start until something moves them.
/// An item keeps a drag to itself by <see cref="Trigger.AcceptsDrag"/>.
/// </summary>
public partial class ScrollView : Component
{
    static readonly List<ScrollView> all = [];

    Area contents;
    Vector2 lastSize;
    bool areContentsOutdated = true;
    bool hasFixedBounds;
    bool wasMoved;

    public Axes Axes { get; set; } = Axes.Y;
    public DragEffect Effect { get; set; } = DragEffect.MomentumAndSpring;

    /// <summary>How fast a momentum fades; a higher one comes less far.</summary>
    public double MomentumStrength { get; set; } = 4;

    /// <summary>Units for a step of the wheel.</summary>
    public float WheelStep { get; set; } = 140;

    /// <summary>Shows no room beyond the contents.</summary>
    public bool KeepsContentInside { get; set; } = true;

    /// <summary>Takes no drag when there is nothing more to see.</summary>
    public bool IgnoresDragIfContentFits { get; set; } = true;

    /// <summary>Where short contents stand, and where the list begins.</summary>
    public Pivot Start { get; set; } = Pivot.TopLeft;

    /// <summary>The finger has let the contents go.</summary>
    public HandlerList DragEnded { get; } = new();

    /// <summary>
    /// The contents have come to rest after a drag, a turn of the wheel or a spring, whatever stopped them.
    /// </summary>
    public HandlerList Settled { get; } = new();

    /// <summary>The panel's region has another size.</summary>
    public HandlerList SizeChanged { get; } = new();

    public Panel Panel => field ??= Object.GetOrAdd<Panel>();

    /// <summary>Size of the region; setting it cuts what reaches beyond.</summary>
    public Vector2 Size
    {
        get => Panel.RegionSize;
        set
        {
            Panel.RegionSize = value;
            if (Panel.Clipping == Clipping.None)
                Panel.Clipping = Clipping.Hard;
        }
    }

    /// <summary>
    /// What there is to see, on the panel's plane. Set, it holds until null gives it back to the contents.
    /// </summary>
    public Area? ContentBounds
    {
        get => field ?? contents;
        set
        {
            field = value;
            hasFixedBounds = value != null;
            areContentsOutdated = true;
            UpdateContents();
        }
    }

    /// <summary>Whether there is more to see than fits on one of these axes.</summary>
    public bool HasOverflow(Axes axes = Axes.Both)
    {
        Refresh();
        var (all, bounds) = (ContentBounds!.Value, Panel.InnerRegion);
        return (axes & Axes.X) != 0 && all.Width > bounds.Width + 0.5f
            || (axes & Axes.Y) != 0 && all.Height > bounds.Height + 0.5f;
    }

    /// <summary>Shows the start, or the part at another pivot, and stays there while contents come and go.</summary>
    public void ResetPosition(Pivot? pivot = null)
    {
        int pivotIndex = (int)(pivot ?? Start);
        SetNormalizedPosition(pivotIndex % 3 / 2f, pivotIndex / 3 / 2f);
        wasMoved = false;
    }

    /// <summary>The same, if nothing has moved it yet.</summary>
    internal void ScrollToStart()
    {
        if (!wasMoved)
            ResetPosition();
    }

    /// <summary>From 0 (left, top) to 1.</summary>
    public void SetNormalizedPosition(float x, float y)
    {
        Stop();
        Refresh();
        var (start, end) = GetEnds();
        ScrollOffset = LimitToAxes(new(Blend.Lerp(start.X, end.X, x), Blend.Lerp(start.Y, end.Y, y)));
        wasMoved = true;
    }

    /// <summary>How far it is scrolled, from 0 (left, top) to 1.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            Refresh();
            var (start, end) = GetEnds();
            return new(GetFraction(ScrollOffset.X, start.X, end.X), GetFraction(ScrollOffset.Y, start.Y, end.Y));
        }
    }

    /// <summary>Moves the contents at once, wherever that leads.</summary>
    public void MoveBy(Vector2 offset)
    {
        ScrollOffset += offset;
        wasMoved = true;
    }

    /// <summary>Brings the contents back inside, at once or by a spring.</summary>
    public void MoveContentInside(bool atOnce = true)
    {
        Refresh();
        var (low, high) = GetLimits();
        var inside = Vector2.Clamp(ScrollOffset, low, high);
        if (inside == ScrollOffset)
            return;
        if (atOnce)
            ScrollOffset = inside;
        else
            SpringBy(inside - ScrollOffset, Glide.SpringStrength);
    }

    /// <summary>Draws the contents by this way on the panel's plane.</summary>
    public PanelSpring SpringBy(Vector2 offset, double strength, Action? onSettled = null)
    {
        wasMoved = true;
        isGliding = false;
        return PanelSpring.Start(
            Object,
            Object.Position + new Vector3(offset, 0) * Object.Scale,
            strength,
            () =>
            {
                onSettled?.Invoke();
                Settled.Run(this);
            }
        );
    }

    /// <summary>While it is on, the first and the last child can come to the middle.</summary>
    internal Centering? Centering { get; set; }

    /// <summary>How far the contents have been moved from where they stood at first.</summary>
    internal Vector2 ScrollOffset
    {
        get => -Panel.Offset;
        private set
        {
            if (value == ScrollOffset)
                return;
            PanelSpring.MoveTo(Object, Object.Position + new Vector3(value - ScrollOffset, 0) * Object.Scale);
        }
    }

    /// <summary>
    /// Something below this object has changed; the views above it look at their contents in the frame's layout.
    /// </summary>
    internal static void ContentsChanged(SceneObject sceneObject)
    {
        if (all.Count == 0)
            return;
        for (var current = sceneObject; current != null; current = current.Parent)
            if (current.Get<ScrollView>() is { } view)
                view.areContentsOutdated = true;
    }

    internal static void FollowContents()
    {
        for (int i = 0; i < all.Count; i++)
            if (all[i].areContentsOutdated)
                all[i].UpdateContents();
    }

    protected override void Created() => RegisterInput();

    protected override void Enabled() => all.Add(this);

    protected override void Disabled()
    {
        all.Remove(this);
        EndDrag();
        Stop();
    }

    protected override void LateFrame()
    {
        if (lastSize != Panel.RegionSize)
        {
            bool first = lastSize == Vector2.Zero;
            lastSize = Panel.RegionSize;
            areContentsOutdated = true;
            if (!first)
                SizeChanged.Run(this);
        }
        MoveByMomentum();
        UpdateBars();
    }

    /// <summary>Makes sure that the contents are arranged and measured.</summary>
    void Refresh()
    {
        Layouts.ArrangeNow(Object);
        if (areContentsOutdated)
            MeasureContents();
    }

    void UpdateContents()
    {
        var before = contents;
        MeasureContents();
        ScrollToStart();
        if (!wasMoved)
            return;
        if (KeepsContentInside && Centering is { IsOn: true, CenteredChild: { IsAlive: true } centered })
        {
            if (!IsMoving)
                ScrollOffset += GetOffsetToCenter(centered); // whatever grows around it
            return;
        }
        // What is in view stays in view when a list grows around its middle; in a list without ends cells only change
        // places.
        var offset = new Vector2(before.Left - contents.Left, before.Top - contents.Top);
        if (KeepsContentInside && before != default && offset != Vector2.Zero && ContentBounds == contents)
            ScrollOffset += LimitToAxes(offset, Vector2.Zero);
        if (!IsMoving)
            MoveContentInside();
    }

    void MeasureContents()
    {
        areContentsOutdated = false;
        if (!hasFixedBounds)
            contents = Contents.Measure(Object);
    }

    /// <summary>
    /// The places that show the first and the last of the contents; for short ones both are the same.
    /// </summary>
    (Vector2 Start, Vector2 End) GetEnds()
    {
        if (Centering is { IsOn: true } centering)
            return centering.GetEnds(this);
        var (room, all) = (Panel.InnerRegion, ContentBounds!.Value);
        var start = ScrollOffset + new Vector2(room.Left - all.Left, room.Top - all.Top);
        var end = ScrollOffset + new Vector2(room.Right - all.Right, room.Bottom - all.Bottom);
        if (all.Width <= room.Width)
            start.X = end.X = Blend.Lerp(start.X, end.X, (int)Start % 3 / 2f);
        if (all.Height <= room.Height)
            start.Y = end.Y = Blend.Lerp(start.Y, end.Y, (int)Start / 3 / 2f);
        return (start, end);
    }

    (Vector2 Low, Vector2 High) GetLimits()
    {
        var (low, high) = (new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity));
        if (KeepsContentInside)
        {
            var (start, end) = GetEnds();
            (low, high) = (Vector2.Min(start, end), Vector2.Max(start, end));
        }
        return (LimitToAxes(low), LimitToAxes(high));
    }

    Vector2 LimitToAxes(Vector2 value) => LimitToAxes(value, ScrollOffset);

    Vector2 LimitToAxes(Vector2 value, Vector2 fallback) =>
        new((Axes & Axes.X) != 0 ? value.X : fallback.X, (Axes & Axes.Y) != 0 ? value.Y : fallback.Y);

    static float GetFraction(float value, float start, float end) =>
        start == end ? 0 : Math.Clamp((value - start) / (end - start), 0, 1);
}
