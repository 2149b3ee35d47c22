using Orrik.Host;

namespace Velmora;

/// <summary>The vertical scroll bar of a list, in the style of the theme.</summary>
public sealed class ListScrollBar : ScrollBar
{
    readonly Shape track = new(
        Theme.Lists.ScrollBarWidth,
        0,
        Theme.BadgeStyles.TrackColor.WithAlpha(0x60),
        Shape.Round
    );

    public ListScrollBar()
    {
        Width = Theme.Lists.ScrollBarWidth;
        Thumb = new Shape(Theme.Lists.ScrollBarWidth, 0, Theme.Pink, Shape.Round) { Depth = 1 };
        this.With(track);
        Resized += () => track.Height = Height;
    }
}
