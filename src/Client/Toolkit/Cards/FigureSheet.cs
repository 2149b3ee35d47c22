using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The largest card of a popup: at its left a coloured part, mostly with a star, and beside it a head and the room for
/// what the popup is about.
/// </summary>
public sealed class FigureSheet : Shape
{
    public const float SheetWidth = 1680;
    public const float SheetHeight = 960;
    public const float SideWidth = 368;
    public const float HeadHeight = 112;
    public const float Inset = 40;

    /// <param name="side">As high as the sheet, with round corners at its left.</param>
    public FigureSheet(Widget side)
        : base(SheetWidth, SheetHeight, Theme.Missions.Sheet, Theme.Popups.SheetRadius)
    {
        Shadows = [Theme.Popups.SheetShadow];
        float width = SheetWidth - side.Width;
        this.With(
            new Shape(width, HeadHeight, SKColors.White, Theme.Popups.SheetRadius) { Rounded = Corners.TopRight }
                .Inside(top: 0, right: 0)
                .With(Head.Inside(left: Inset)),
            Room.Sized(width, SheetHeight - HeadHeight).Inside(right: 0, bottom: 0),
            side.Inside(left: 0)
        );
    }

    /// <summary>Its title or tabs.</summary>
    public Row Head { get; } = new() { Height = HeadHeight };
    public Widget Room { get; } = new();

    /// <summary>A star in her light, with the popup's name over her.</summary>
    public static FigurePlate Figure(
        string star,
        Gradient color,
        string title,
        float width = 480,
        float top = 196,
        params ReadOnlySpan<Component> things
    )
    {
        var side = new FigurePlate(SideWidth, SheetHeight, color, width, top, Corners.TopLeft | Corners.BottomLeft)
            .Before(things)
            .Before(Title(title, SKColors.White).Inside(left: Inset, top: Inset));
        side.Show(star);
        return side;
    }
}
