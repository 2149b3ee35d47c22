using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Header of a sheet with a list of stars. Contains the title, the number of stars, the sort order and the close
/// button.
/// </summary>
public sealed class StarListHeader : Shape
{
    public const float HeaderHeight = 112;
    const float SortDropDownWidth = 250;
    const float Left = 48;
    const float Right = 24;

    readonly Icon directionIcon = new("down", Theme.Buttons.IconSize, Theme.TextColor);

    /// <param name="orders">Names of the sort orders. If there is only one, the drop-down list is hidden.</param>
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

    /// <summary>Small text next to the title.</summary>
    public Label TitleLabel { get; } = SmallText("");

    /// <summary>Number of stars and, where there is a limit, their maximum number.</summary>
    public Label Count { get; } = Text("", Theme.FontSizes.Tab);
    public DropDown SortDropDown { get; }
    public VL2ButtonDirection CloseButton { get; } = SubtleButton("close");

    /// <summary>The sort direction. At first, it is descending, so that the best stars are at the top.</summary>
    public SortOrder.OrderType Direction
    {
        get;
        private set
        {
            field = value;
            directionIcon.Name = value == SortOrder.OrderType.DESC ? "down" : "up";
        }
    } = SortOrder.OrderType.DESC;

    /// <summary>Raised when the player has changed the sort order or its direction.</summary>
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
