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
/// An item keeps a drag to itself by <see cref="Trigger.TakesDrag"/>.
/// </summary>
public partial class ScrollView : Component
{
    static readonly List<ScrollView> all = [];

    Area contents;
    Vector2 lastSize;
    bool contentsAreOld = true;
    bool isBound;
    bool moved;

    public Axes Axes { get; set; } = Axes.Y;
    public DragEffect Effect { get; set; } = DragEffect.MomentumAndSpring;

    /// <summary>How fast a momentum fades; a higher one comes less far.</summary>
    public double MomentumStrength { get; set; } = 4;

    /// <summary>Units for a step of the wheel.</summary>
    public float WheelStep { get; set; } = 140;

    /// <summary>Shows no room beyond the contents.</summary>
    public bool KeepsInside { get; set; } = true;

    /// <summary>Takes no drag when there is nothing more to see.</summary>
    public bool StaysIfAllFits { get; set; } = true;

    /// <summary>Where short contents stand, and where the list begins.</summary>
    public Pivot Start { get; set; } = Pivot.TopLeft;

    /// <summary>The finger has let the contents go.</summary>
    public HandlerList DragEnded { get; } = new();

    /// <summary>
    /// The contents have come to rest after a drag, a turn of the wheel or a spring, whatever stopped them.
    /// </summary>
    public HandlerList AtRest { get; } = new();

    /// <summary>The panel's region has another size.</summary>
    public HandlerList SizeChanged { get; } = new();

    public Panel Panel => field ??= Object.Need<Panel>();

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
    public Area? Bounds
    {
        get => field ?? contents;
        set
        {
            field = value;
            isBound = value != null;
            contentsAreOld = true;
            Follow();
        }
    }

    /// <summary>Whether there is more to see than fits on one of these axes.</summary>
    public bool Overflows(Axes axes = Axes.Both)
    {
        Refresh();
        var (all, room) = (Bounds!.Value, Panel.Room);
        return (axes & Axes.X) != 0 && all.Width > room.Width + 0.5f
            || (axes & Axes.Y) != 0 && all.Height > room.Height + 0.5f;
    }

    /// <summary>Shows the start, or the part at another pivot, and stays there while contents come and go.</summary>
    public void ResetPosition(Pivot? pivot = null)
    {
        int at = (int)(pivot ?? Start);
        SetShare(at % 3 / 2f, at / 3 / 2f);
        moved = false;
    }

    /// <summary>The same, if nothing has moved it yet.</summary>
    internal void ShowStart()
    {
        if (!moved)
            ResetPosition();
    }

    /// <summary>From 0 (left, top) to 1.</summary>
    public void SetShare(float x, float y)
    {
        Stop();
        Refresh();
        var (start, end) = Ends();
        Place = OnAxes(new(Blend.Mix(start.X, end.X, x), Blend.Mix(start.Y, end.Y, y)));
        moved = true;
    }

    /// <summary>How far it is scrolled, from 0 (left, top) to 1.</summary>
    public Vector2 Share
    {
        get
        {
            Refresh();
            var (start, end) = Ends();
            return new(ShareOf(Place.X, start.X, end.X), ShareOf(Place.Y, start.Y, end.Y));
        }
    }

    /// <summary>Moves the contents at once, wherever that leads.</summary>
    public void MoveBy(Vector2 way)
    {
        Place += way;
        moved = true;
    }

    /// <summary>Brings the contents back inside, at once or by a spring.</summary>
    public void KeepInside(bool atOnce = true)
    {
        Refresh();
        var (low, high) = Limits();
        var inside = Vector2.Clamp(Place, low, high);
        if (inside == Place)
            return;
        if (atOnce)
            Place = inside;
        else
            SpringBy(inside - Place, Glide.SpringStrength);
    }

    /// <summary>Draws the contents by this way on the panel's plane.</summary>
    public PanelSpring SpringBy(Vector2 way, double strength, Action? atRest = null)
    {
        moved = true;
        gliding = false;
        return PanelSpring.Begin(
            Object,
            Object.Position + new Vector3(way, 0) * Object.Scale,
            strength,
            () =>
            {
                atRest?.Invoke();
                AtRest.Run(this);
            }
        );
    }

    /// <summary>While it is on, the first and the last child can come to the middle.</summary>
    internal Centering? Centering { get; set; }

    /// <summary>How far the contents have been moved from where they stood at first.</summary>
    internal Vector2 Place
    {
        get => -Panel.Offset;
        private set
        {
            if (value == Place)
                return;
            PanelSpring.MoveTo(Object, Object.Position + new Vector3(value - Place, 0) * Object.Scale);
        }
    }

    /// <summary>
    /// Something below this object has changed; the views above it look at their contents in the frame's layout.
    /// </summary>
    internal static void ContentsChanged(SceneObject thing)
    {
        if (all.Count == 0)
            return;
        for (var at = thing; at != null; at = at.Parent)
            if (at.Get<ScrollView>() is { } view)
                view.contentsAreOld = true;
    }

    internal static void FollowContents()
    {
        for (int i = 0; i < all.Count; i++)
            if (all[i].contentsAreOld)
                all[i].Follow();
    }

    protected override void Created() => Listen();

    protected override void Enabled() => all.Add(this);

    protected override void Disabled()
    {
        all.Remove(this);
        LetGo();
        Stop();
    }

    protected override void LateFrame()
    {
        if (lastSize != Panel.RegionSize)
        {
            bool first = lastSize == Vector2.Zero;
            lastSize = Panel.RegionSize;
            contentsAreOld = true;
            if (!first)
                SizeChanged.Run(this);
        }
        Move();
        UpdateBars();
    }

    /// <summary>Makes sure that the contents are arranged and measured.</summary>
    void Refresh()
    {
        Layouts.Settle(Object);
        if (contentsAreOld)
            Measure();
    }

    void Follow()
    {
        var before = contents;
        Measure();
        ShowStart();
        if (!moved)
            return;
        if (KeepsInside && Centering is { IsOn: true, Centred: { Alive: true } held })
        {
            if (!IsMoving)
                Place += WayToMiddle(held); // whatever grows around it
            return;
        }
        // What is in view stays in view when a list grows around its middle; in a list without ends cells only change
        // places.
        var way = new Vector2(before.Left - contents.Left, before.Top - contents.Top);
        if (KeepsInside && before != default && way != Vector2.Zero && Bounds == contents)
            Place += OnAxes(way, Vector2.Zero);
        if (!IsMoving)
            KeepInside();
    }

    void Measure()
    {
        contentsAreOld = false;
        if (!isBound)
            contents = Contents.Measure(Object);
    }

    /// <summary>
    /// The places that show the first and the last of the contents; for short ones both are the same.
    /// </summary>
    (Vector2 Start, Vector2 End) Ends()
    {
        if (Centering is { IsOn: true } centering)
            return centering.Ends(this);
        var (room, all) = (Panel.Room, Bounds!.Value);
        var start = Place + new Vector2(room.Left - all.Left, room.Top - all.Top);
        var end = Place + new Vector2(room.Right - all.Right, room.Bottom - all.Bottom);
        if (all.Width <= room.Width)
            start.X = end.X = Blend.Mix(start.X, end.X, (int)Start % 3 / 2f);
        if (all.Height <= room.Height)
            start.Y = end.Y = Blend.Mix(start.Y, end.Y, (int)Start / 3 / 2f);
        return (start, end);
    }

    (Vector2 Low, Vector2 High) Limits()
    {
        var (low, high) = (new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity));
        if (KeepsInside)
        {
            var (start, end) = Ends();
            (low, high) = (Vector2.Min(start, end), Vector2.Max(start, end));
        }
        return (OnAxes(low), OnAxes(high));
    }

    Vector2 OnAxes(Vector2 place) => OnAxes(place, Place);

    Vector2 OnAxes(Vector2 value, Vector2 otherwise) =>
        new((Axes & Axes.X) != 0 ? value.X : otherwise.X, (Axes & Axes.Y) != 0 ? value.Y : otherwise.Y);

    static float ShareOf(float at, float start, float end) =>
        start == end ? 0 : Math.Clamp((at - start) / (end - start), 0, 1);
}
