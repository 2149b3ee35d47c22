using System.Numerics;

namespace Orrik.Host;

/// <summary>The axes on which a <see cref="ScrollView"/> can be moved.</summary>
[Flags]
public enum Axes
{
    None,
    X = 1,
    Y = 2,
    Both = X | Y,
}

/// <summary>
/// How the contents of a <see cref="ScrollView"/> behave when a drag ends. Only with a spring can they be dragged
/// beyond their limits.
/// </summary>
public enum DragEffect
{
    None,
    Momentum,
    MomentumAndSpring,
}

/// <summary>
/// Scrolls contents that are larger than their panel, by drags, the mouse wheel and code. Belongs to the panel's
/// object; the contents are the objects below. The start of the contents stays visible until they are moved for the
/// first time. An item can prevent drags that start on it from scrolling by <see cref="Trigger.AcceptsDrag"/>.
/// </summary>
public partial class ScrollView : Component
{
    /// <summary>
    /// Contents that are larger than the region by at most this many units don't need to be scrolled.
    /// </summary>
    const float OverflowTolerance = 0.5f;

    static readonly List<ScrollView> all = [];

    Area contents;
    Vector2 lastSize;
    bool areContentsOutdated = true;
    bool hasFixedBounds;

    /// <summary>Whether the contents have been moved from their start position.</summary>
    bool wasMoved;

    public Axes Axes { get; set; } = Axes.Y;
    public DragEffect Effect { get; set; } = DragEffect.MomentumAndSpring;

    /// <summary>How fast the contents slow down after a drag. They stop earlier with a higher value.</summary>
    public double MomentumStrength { get; set; } = 4;

    /// <summary>The distance in units for a step of the mouse wheel.</summary>
    public float WheelStep { get; set; } = 140;

    /// <summary>
    /// Whether the contents are kept inside their limits, so that no empty space is visible beyond them.
    /// </summary>
    public bool KeepsContentInside { get; set; } = true;

    /// <summary>Whether drags are ignored if all contents are visible.</summary>
    public bool IgnoresDragIfContentFits { get; set; } = true;

    /// <summary>The part of the contents that is visible first.</summary>
    public Pivot Start { get; set; } = Pivot.TopLeft;

    /// <summary>
    /// Where contents that are smaller than the panel are placed. If null, they are placed at <see cref="Start"/>.
    /// </summary>
    public Pivot? Alignment { get; set; }

    /// <summary>Raised when a drag has ended.</summary>
    public HandlerList DragEnded { get; } = new();

    /// <summary>
    /// Raised when the contents have come to rest after a drag, a turn of the mouse wheel or a spring, also if the
    /// movement was interrupted.
    /// </summary>
    public HandlerList Settled { get; } = new();

    /// <summary>Raised when the size of the visible region has changed.</summary>
    public HandlerList SizeChanged { get; } = new();

    /// <summary>The panel whose contents are scrolled.</summary>
    public Panel Panel => field ??= Object.GetOrAdd<Panel>();

    /// <summary>The size of the visible region. Setting it also activates clipping.</summary>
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
    /// The size of the areas at the edges in which the contents fade out. By default, they are cut off at the edges.
    /// </summary>
    public Vector2 Softness
    {
        get => Panel.Softness;
        set
        {
            Panel.Softness = value;
            Panel.Clipping = Clipping.Soft;
        }
    }

    /// <summary>
    /// The bounds of the contents in the panel's local space. They are measured unless they have been set; null
    /// measures them again.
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

    /// <summary>Whether the contents are larger than the visible region on at least one of the given axes.</summary>
    public bool HasOverflow(Axes axes = Axes.Both)
    {
        Refresh();
        var bounds = ContentBounds!.Value;
        var region = Panel.InnerRegion;
        bool isWider = bounds.Width > region.Width + OverflowTolerance;
        bool isTaller = bounds.Height > region.Height + OverflowTolerance;
        return (isWider && (axes & Axes.X) != 0) || (isTaller && (axes & Axes.Y) != 0);
    }

    /// <summary>
    /// Scrolls to the start, or to another corner, edge or the center of the contents, and stays there when contents
    /// are added or removed.
    /// </summary>
    public void ResetPosition(Pivot? pivot = null)
    {
        int pivotIndex = (int)(pivot ?? Start);
        SetNormalizedPosition(pivotIndex % 3 / 2f, pivotIndex / 3 / 2f);
        wasMoved = false;
    }

    /// <summary>Scrolls to the start if the contents have not been moved yet.</summary>
    internal void ScrollToStart()
    {
        if (!wasMoved)
            ResetPosition();
    }

    /// <summary>Sets the position, from 0 (left or top) to 1.</summary>
    public void SetNormalizedPosition(float x, float y)
    {
        Stop();
        Refresh();
        var (start, end) = GetEnds();
        ScrollOffset = LimitToAxes(new(Blend.Lerp(start.X, end.X, x), Blend.Lerp(start.Y, end.Y, y)));
        wasMoved = true;
    }

    /// <summary>The position, from 0 (left or top) to 1.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            Refresh();
            var (start, end) = GetEnds();
            return new(GetFraction(ScrollOffset.X, start.X, end.X), GetFraction(ScrollOffset.Y, start.Y, end.Y));
        }
    }

    /// <summary>Moves the contents at once, even beyond their limits.</summary>
    public void MoveBy(Vector2 offset)
    {
        ScrollOffset += offset;
        wasMoved = true;
    }

    /// <summary>Moves the contents back inside their limits.</summary>
    /// <param name="atOnce">Whether to move them at once instead of by a spring.</param>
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

    /// <summary>Moves the contents smoothly by a distance in the panel's local space.</summary>
    /// <param name="onSettled">Called when the movement has ended.</param>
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

    /// <summary>
    /// The component that centers children in this view. While it is on, the first and the last child can be moved to
    /// the center.
    /// </summary>
    internal Centering? Centering { get; set; }

    /// <summary>The distance of the contents from their original position.</summary>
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
    /// Called when something below an object has changed. All scroll views above measure their contents again in the
    /// layout of this frame.
    /// </summary>
    internal static void OnContentsChanged(SceneObject sceneObject)
    {
        if (all.Count == 0)
            return;
        for (var current = sceneObject; current != null; current = current.Parent)
            if (current.Get<ScrollView>() is { } view)
                view.areContentsOutdated = true;
    }

    /// <summary>Adapts all scroll views whose contents have changed.</summary>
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

    /// <summary>Arranges and measures the contents if they have changed.</summary>
    void Refresh()
    {
        Layouts.ArrangeNow(Object);
        if (areContentsOutdated)
            MeasureContents();
    }

    /// <summary>Measures the contents and corrects the position if necessary.</summary>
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
                ScrollOffset += GetOffsetToCenter(centered); // Keep it centered when its neighbors grow.
            return;
        }
        // When the list grows before the visible part, scroll by the same distance, so that the visible part stays the
        // same. Endless lists only move their cells around and need no correction.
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
    /// Returns the scroll offsets at which the start and the end of the contents are visible. Both are the same for
    /// contents that fit.
    /// </summary>
    (Vector2 Start, Vector2 End) GetEnds()
    {
        if (Centering is { IsOn: true } centering)
            return centering.GetEnds(this);
        var region = Panel.InnerRegion;
        var bounds = ContentBounds!.Value;
        var start = ScrollOffset + new Vector2(region.Left - bounds.Left, region.Top - bounds.Top);
        var end = ScrollOffset + new Vector2(region.Right - bounds.Right, region.Bottom - bounds.Bottom);
        int alignment = (int)(Alignment ?? Start);
        if (bounds.Width <= region.Width)
            start.X = end.X = Blend.Lerp(start.X, end.X, alignment % 3 / 2f);
        if (bounds.Height <= region.Height)
            start.Y = end.Y = Blend.Lerp(start.Y, end.Y, alignment / 3 / 2f);
        return (start, end);
    }

    /// <summary>Returns the lowest and the highest allowed scroll offset.</summary>
    (Vector2 Low, Vector2 High) GetLimits()
    {
        var low = new Vector2(float.NegativeInfinity);
        var high = new Vector2(float.PositiveInfinity);
        if (KeepsContentInside)
        {
            var (start, end) = GetEnds();
            low = Vector2.Min(start, end);
            high = Vector2.Max(start, end);
        }
        return (LimitToAxes(low), LimitToAxes(high));
    }

    Vector2 LimitToAxes(Vector2 value) => LimitToAxes(value, ScrollOffset);

    /// <summary>Replaces the components of a vector that belong to axes on which the view can't be moved.</summary>
    Vector2 LimitToAxes(Vector2 value, Vector2 fallback) =>
        new((Axes & Axes.X) != 0 ? value.X : fallback.X, (Axes & Axes.Y) != 0 ? value.Y : fallback.Y);

    static float GetFraction(float value, float start, float end) =>
        start == end ? 0 : Math.Clamp((value - start) / (end - start), 0, 1);
}
