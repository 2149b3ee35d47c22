using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Lets the player choose one of several texts from a list. A click opens the list on top of everything else. The
/// layout determines the appearance of the list through <see cref="ItemFactory"/> and <see cref="BackgroundFactory"/>.
/// </summary>
public class DropDown : Component
{
    /// <summary>The space between the open list and this object or the edges of the screen.</summary>
    const float Gap = 8;

    string? currentValue;
    SceneObject? openList;

    /// <summary>Raised when the value has changed, unless it was set without notification.</summary>
    public HandlerList Changed { get; } = new();

    /// <summary>Raised after the list was opened or closed.</summary>
    public HandlerList IsOpenChanged { get; } = new();
    public List<string> Items { get; } = [];

    /// <summary>The label that shows the current value.</summary>
    public Label? Label
    {
        get;
        set
        {
            field = value;
            value?.Text = Value ?? "";
        }
    }

    /// <summary>
    /// Creates the widget for an entry of the open list. Parameters: the text of the entry, and whether it is the
    /// current value.
    /// </summary>
    public Func<string, bool, Widget> ItemFactory { get; set; } =
        static (text, _) => new Label(text) { Width = 300, Height = 60 };

    /// <summary>
    /// Creates the background of the open list. It is resized to the size of the entries plus <see cref="Padding"/> on
    /// each side.
    /// </summary>
    public Func<Widget> BackgroundFactory { get; set; } = static () => new Widget();
    public float Padding { get; set; }

    public string? Value
    {
        get => currentValue;
        set => Set(value);
    }

    /// <summary>The index of the value in <see cref="Items"/>, or -1 if it is not one of them.</summary>
    public int Index => currentValue == null ? -1 : Items.IndexOf(currentValue);

    public bool IsOpen => openList is { IsAlive: true };

    /// <summary>Sets the value.</summary>
    /// <param name="notify">Whether to call the handlers of <see cref="Changed"/>.</param>
    public void Set(string? newValue, bool notify = true)
    {
        if (currentValue == newValue)
            return;
        currentValue = newValue;
        Label?.Text = newValue ?? "";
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
        background.Object.GetOrAdd<Trigger>(); // Without a trigger, a touch on the padding would close the list.
        var entries = new Column { Align = Align.Stretch, Padding = new(Padding, Padding, Padding, Padding) };
        entries.With([.. Items.Select(CreateEntry)]);
        entries.Arrange();
        background.SetSize(entries.Width, Math.Min(entries.Height, Screen.Height - 2 * Gap));
        PlaceList(background);
        if (entries.Height > background.Height)
            return background.With(CreateScrollView(entries, background.PaintBounds));
        Place(entries, background.PaintBounds.Left, -background.PaintBounds.Top);
        return background.With(entries);
    }

    /// <summary>
    /// Creates a scroll view for a list that is taller than the screen, scrolled to the current value.
    /// </summary>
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

    /// <summary>Places the list below this object's widget, or above it if there is not enough space below.</summary>
    void PlaceList(Widget background)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        corners.Fill(Object.WorldPosition);
        Object.Get<Widget>()?.GetWorldCorners(corners);
        var (bottomLeft, topLeft) = (corners[0], corners[1]);
        float top = bottomLeft.Y - Gap;
        if (top - background.Height < -Screen.Height / 2f)
            top = Math.Min(topLeft.Y + Gap + background.Height, Screen.Height / 2f - Gap);
        Place(background, bottomLeft.X, top);
    }

    static void Place(Widget widget, float left, float top) =>
        widget.At(left - widget.PaintBounds.Left, top + widget.PaintBounds.Top);
}
