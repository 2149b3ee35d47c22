using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The largest card of a popup: at its left a coloured part, mostly with a star, and beside it a head and the room for
/// what the popup is about.
/// </summary>
public sealed class SplitSheet : Shape
{
    public const float SheetWidth = 1680;
    public const float SheetHeight = 960;
    public const float SideWidth = 368;
    public const float HeaderHeight = 112;
    public const float Margin = 40;

    /// <param name="side">As high as the sheet, with round corners at its left.</param>
    public SplitSheet(Widget side)
        : base(SheetWidth, SheetHeight, Theme.Missions.SheetColor, Theme.Popups.SheetRadius)
    {
        Shadows = [Theme.Popups.SheetShadow];
        float width = SheetWidth - side.Width;
        this.With(
            new Shape(width, HeaderHeight, SKColors.White, Theme.Popups.SheetRadius)
            {
                RoundedCorners = Corners.TopRight,
            }
                .AnchoredInParent(top: 0, right: 0)
                .With(Header.AnchoredInParent(left: Margin)),
            ContentArea.Sized(width, SheetHeight - HeaderHeight).AnchoredInParent(right: 0, bottom: 0),
            side.AnchoredInParent(left: 0)
        );
    }

    /// <summary>Its title or tabs.</summary>
    public Row Header { get; } = new() { Height = HeaderHeight };
    public Widget ContentArea { get; } = new();

    /// <summary>A star in her light, with the popup's name over her.</summary>
    public static StarPortrait CreatePortrait(
        string star,
        Gradient color,
        string title,
        float width = 480,
        float top = 196,
        params ReadOnlySpan<Component> components
    )
    {
        var side = new StarPortrait(SideWidth, SheetHeight, color, width, top, Corners.TopLeft | Corners.BottomLeft)
            .WithForeground(components)
            .WithForeground(Title(title, SKColors.White).AnchoredInParent(left: Margin, top: Margin));
        side.Show(star);
        return side;
    }
}
