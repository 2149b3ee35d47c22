using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The largest card of a popup. It has a colored part on the left, usually with a star, and a header and an area for
/// the contents on the right.
/// </summary>
public sealed class SplitSheet : Shape
{
    public const float SheetWidth = 1680;
    public const float SheetHeight = 960;
    public const float SideWidth = 368;
    public const float HeaderHeight = 112;
    public const float Margin = 40;

    /// <param name="side">The left part: as high as the sheet, with round corners on the left.</param>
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

    /// <summary>Row for the title or the tabs, empty at first.</summary>
    public Row Header { get; } = new() { Height = HeaderHeight };
    public Widget ContentArea { get; } = new();

    /// <summary>Creates a left part with a star and the title of the popup above her.</summary>
    /// <param name="star">Name of the sprite with the full-body image.</param>
    /// <param name="width">Width of the image, which may exceed that of the part.</param>
    /// <param name="top">Distance of the star's head from the upper edge.</param>
    /// <param name="components">Components in front of the star.</param>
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
            .WithForeground(
                new Row { Height = HeaderHeight }
                    .With(Title(title, Contrast.GetTextColor(color, Contrast.MinLargeTextRatio)))
                    .AnchoredInParent(left: Margin, top: 0)
            );
        side.Show(star);
        return side;
    }
}
