using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The head of a sheet with stars: what it is for, how many there are, and in which order they stand.
/// </summary>
public sealed class StarListHeader : Shape
{
    public const float HeaderHeight = 112;
    const float SortDropDownWidth = 250;
    const float Left = 48;
    const float Right = 24;

    readonly Icon directionIcon = new("down", Theme.Buttons.IconSize, Theme.TextColor);

    /// <param name="orders">Their names; with one there is nothing to choose.</param>
    public StarListHeader(float width, params string[] orders)
        : base(width, HeaderHeight, SKColors.White, Theme.Popups.SheetRadius)
    {
        RoundedCorners = Corners.Top;
        var direction = Pill(directionIcon).OnClick(ToggleDirection);
        SortDropDown = DropDownList(SortDropDownWidth, orders);
        SortDropDown.Changed.Add(() => SortChanged.Run(this));
        SortDropDown.Object.Active = orders.Length > 1;
        this.With(
            Row(Theme.Gap, Title, TitleLabel).AnchoredInParent(left: Left),
            Row(Theme.TopBarGap, Pill(Count), SortDropDown, direction, CloseButton).AnchoredInParent(right: Right)
        );
    }

    public Label Title { get; } = Layout.Title("");
    public Label TitleLabel { get; } = SmallText("");

    /// <summary>How many there are, and how many there can be.</summary>
    public Label Count { get; } = Text("", Theme.FontSizes.Tab);
    public DropDown SortDropDown { get; }
    public VL2ButtonDirection CloseButton { get; } = SubtleButton("close");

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
    public HandlerList SortChanged { get; } = new();

    void ToggleDirection()
    {
        Direction = Direction == SortOrder.OrderType.DESC ? SortOrder.OrderType.ASC : SortOrder.OrderType.DESC;
        SortChanged.Run(this);
    }

    static Row Pill(Widget content) =>
        new Row { Height = Theme.BadgeStyles.PillSize.Height }
            .Padded(Theme.BadgeStyles.PillSize.Right, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Round))
            .With(content);
}
