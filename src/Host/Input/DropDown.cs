using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// One of several texts, chosen from a list that a click opens over everything. The layout gives the looks of the list.
/// </summary>
public class DropDown : Component
{
    const float Gap = 8;

    string? currentValue;
    SceneObject? openList;

    public HandlerList Changed { get; } = new();

    /// <summary>The list has opened, or gone.</summary>
    public HandlerList IsOpenChanged { get; } = new();
    public List<string> Items { get; } = [];

    /// <summary>Says the value, whoever chose it.</summary>
    public Label? Label
    {
        get;
        set
        {
            field = value;
            value?.Text = Value ?? "";
        }
    }

    /// <summary>Makes an entry of the open list: its text, and whether it is the chosen one.</summary>
    public Func<string, bool, Widget> ItemFactory { get; set; } =
        static (text, _) => new Label(text) { Width = 300, Height = 60 };

    /// <summary>Makes the card behind the entries; it becomes this much larger than they are, on each side.</summary>
    public Func<Widget> BackgroundFactory { get; set; } = static () => new Widget();
    public float Padding { get; set; }

    public string? Value
    {
        get => currentValue;
        set => Set(value);
    }

    /// <summary>The place of the value among the items; -1 when it isn't one.</summary>
    public int Index => currentValue == null ? -1 : Items.IndexOf(currentValue);

    public bool IsOpen => openList is { IsAlive: true };

    public void Set(string? newValue, bool notify = true)
    {
        if (currentValue == newValue)
            return;
        currentValue = newValue;
        Label?.Text = currentValue ?? "";
        if (notify)
            Changed.Run(this);
    }

    public void Open()
    {
        if (IsOpen || Items.Count == 0 || GameHost.Current is not { } host)
            return;
        var outside = new Widget { Width = Screen.VisibleWidth, Height = Screen.VisibleHeight };
        outside.Object.Add<Trigger>().Pressed.Add(Close);
        var panel = new Panel { SortingOrder = int.MaxValue, Depth = int.MaxValue }
            .Named("Open List")
            .With(outside, CreateList());
        openList = panel.Object;
        openList.Parent = host.UiRoot;
        Keys.BackHandler = Close;
        IsOpenChanged.Run(this);
    }

    public void Close()
    {
        if (openList == null)
            return;
        openList.Destroy();
        openList = null;
        if (Keys.BackHandler == Close)
            Keys.BackHandler = null;
        IsOpenChanged.Run(this);
    }

    protected override void Created() => Object.GetOrAdd<Trigger>().Clicked.Add(Open);

    protected override void Disabled() => Close();

    Widget CreateList()
    {
        var background = BackgroundFactory();
        background.Object.GetOrAdd<Trigger>(); // its edge is no touch outside
        var entries = new Column { Align = Align.Stretch, Padding = new(Padding, Padding, Padding, Padding) }.With([
            .. Items.Select(CreateEntry),
        ]);
        entries.Arrange();
        background.SetSize(entries.Width, Math.Min(entries.Height, Screen.Height - 2 * Gap));
        PlaceList(background);
        if (entries.Height > background.Height)
            return background.With(CreateScrollView(entries, background.PaintBounds));
        Place(entries, background.PaintBounds.Left, -background.PaintBounds.Top);
        return background.With(entries);
    }

    /// <summary>For a list that is longer than the field: it opens where the chosen entry is.</summary>
    ScrollView CreateScrollView(Column entries, SKRect bounds)
    {
        var view = new ScrollView { Size = new(bounds.Width, bounds.Height) }
            .With(entries)
            .At(bounds.MidX, -bounds.MidY);
        view.ResetPosition();
        if (Index >= 0)
            view.MoveBy(view.ClampOffset(view.GetOffsetToCenter(entries.Object.Children[Index])));
        return view;
    }

    Widget CreateEntry(string item)
    {
        var entry = ItemFactory(item, item == currentValue);
        entry
            .Object.GetOrAdd<Trigger>()
            .Clicked.Add(() =>
            {
                Close();
                Value = item;
            });
        return entry;
    }

    /// <summary>Below its own widget, or above it where the field ends.</summary>
    void PlaceList(Widget background)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        corners.Fill(Object.WorldPosition);
        Object.Get<Widget>()?.GetWorldCorners(corners);
        float top = corners[0].Y - Gap;
        if (top - background.Height < -Screen.Height / 2f)
            top = Math.Min(corners[1].Y + Gap + background.Height, Screen.Height / 2f - Gap);
        Place(background, corners[0].X, top);
    }

    static void Place(Widget widget, float left, float top) =>
        widget.At(left - widget.PaintBounds.Left, top + widget.PaintBounds.Top);
}
