using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The head of a sheet with stars: what it is for, how many there are, and in which order they stand.
/// </summary>
public sealed class StarSheetHead : Shape
{
    public const float HeadHeight = 112;
    const float ChoiceWidth = 250;
    const float Left = 48;
    const float Right = 24;

    readonly Icon directionIcon = new("down", Theme.Buttons.Icon, Theme.Ink);

    /// <param name="orders">Their names; with one there is nothing to choose.</param>
    public StarSheetHead(float width, params string[] orders)
        : base(width, HeadHeight, SKColors.White, Theme.Popups.SheetRadius)
    {
        Rounded = Corners.Top;
        var direction = Pill(directionIcon).Then(Turn);
        Orders = Choice(ChoiceWidth, orders);
        Orders.Changed.Add(() => OrderChanged.Run(this));
        Orders.Object.Active = orders.Length > 1;
        this.With(
            Row(Theme.Gap, Title, Words).Inside(left: Left),
            Row(Theme.TopBarGap, Pill(Count), Orders, direction, CloseSign).Inside(right: Right)
        );
    }

    public Label Title { get; } = Layout.Title("");
    public Label Words { get; } = Small("");

    /// <summary>How many there are, and how many there can be.</summary>
    public Label Count { get; } = Text("", Theme.Text.Tab);
    public DropDown Orders { get; }
    public VL2ButtonDirection CloseSign { get; } = QuietButton("close");

    /// <summary>Downwards the best come first.</summary>
    public SortOrder.OrderType Direction
    {
        get;
        private set
        {
            field = value;
            directionIcon.Name = value == SortOrder.OrderType.DESC ? "down" : "up";
        }
    } = SortOrder.OrderType.DESC;

    /// <summary>The player wants another order or direction.</summary>
    public HandlerList OrderChanged { get; } = new();

    void Turn()
    {
        Direction = Direction == SortOrder.OrderType.DESC ? SortOrder.OrderType.ASC : SortOrder.OrderType.DESC;
        OrderChanged.Run(this);
    }

    static Row Pill(Widget what) =>
        new Row { Height = Theme.Marks.PillSize.Height }
            .Padded(Theme.Marks.PillSize.Right, 0)
            .On(new(0, 0, Theme.Box, Round))
            .With(what);
}
