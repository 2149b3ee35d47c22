using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// One of several texts, chosen from a list that a click opens over everything. The layout gives the looks of the list.
/// </summary>
public class DropDown : Component
{
    const float Gap = 8;

    string? value;
    SceneObject? layer;

    public HandlerList Changed { get; } = new();

    /// <summary>The list has opened, or gone.</summary>
    public HandlerList OpenedOrClosed { get; } = new();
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
    public Func<string, bool, Widget> ItemLook { get; set; } =
        static (text, _) => new Label(text) { Width = 300, Height = 60 };

    /// <summary>Makes the card behind the entries; it becomes this much larger than they are, on each side.</summary>
    public Func<Widget> CardLook { get; set; } = static () => new Widget();
    public float Padding { get; set; }

    public string? Value
    {
        get => value;
        set => Set(value);
    }

    /// <summary>The place of the value among the items; -1 when it isn't one.</summary>
    public int Index => value == null ? -1 : Items.IndexOf(value);

    public bool IsOpen => layer is { Alive: true };

    public void Set(string? newValue, bool tell = true)
    {
        if (value == newValue)
            return;
        value = newValue;
        Label?.Text = value ?? "";
        if (tell)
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
            .With(outside, MakeCard());
        layer = panel.Object;
        layer.Parent = host.Ui;
        Keys.BackCloses = Close;
        OpenedOrClosed.Run(this);
    }

    public void Close()
    {
        if (layer == null)
            return;
        layer.Destroy();
        layer = null;
        if (Keys.BackCloses == Close)
            Keys.BackCloses = null;
        OpenedOrClosed.Run(this);
    }

    protected override void Created() => Object.Need<Trigger>().Clicked.Add(Open);

    protected override void Disabled() => Close();

    Widget MakeCard()
    {
        var card = CardLook();
        card.Object.Need<Trigger>(); // its edge is no touch outside
        var entries = new Column { Align = Align.Stretch, Padding = new(Padding, Padding, Padding, Padding) }.With([
            .. Items.Select(MakeEntry),
        ]);
        entries.Arrange();
        card.SetSize(entries.Width, Math.Min(entries.Height, Screen.Height - 2 * Gap));
        PlaceCard(card);
        if (entries.Height > card.Height)
            return card.With(MakeScrollable(entries, card.Box));
        Place(entries, card.Box.Left, -card.Box.Top);
        return card.With(entries);
    }

    /// <summary>For a list that is longer than the field: it opens where the chosen entry is.</summary>
    ScrollView MakeScrollable(Column entries, SKRect box)
    {
        var view = new ScrollView { Size = new(box.Width, box.Height) }
            .With(entries)
            .At(box.MidX, -box.MidY);
        view.ResetPosition();
        if (Index >= 0)
            view.MoveBy(view.Inside(view.WayToMiddle(entries.Object.Children[Index])));
        return view;
    }

    Widget MakeEntry(string item)
    {
        var entry = ItemLook(item, item == value);
        entry
            .Object.Need<Trigger>()
            .Clicked.Add(() =>
            {
                Close();
                Value = item;
            });
        return entry;
    }

    /// <summary>Below its own widget, or above it where the field ends.</summary>
    void PlaceCard(Widget card)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        corners.Fill(Object.WorldPosition);
        Object.Get<Widget>()?.GetWorldCorners(corners);
        float top = corners[0].Y - Gap;
        if (top - card.Height < -Screen.Height / 2f)
            top = Math.Min(corners[1].Y + Gap + card.Height, Screen.Height / 2f - Gap);
        Place(card, corners[0].X, top);
    }

    static void Place(Widget widget, float left, float top) => widget.At(left - widget.Box.Left, top + widget.Box.Top);
}
