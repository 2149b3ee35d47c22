using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Creates the widgets of which all screens and popups consist, in the colors and sizes of <see cref="Theme"/>. The
/// project imports these methods statically, so layouts call them by their plain names.
/// </summary>
/// <example>
/// A card with a title and two buttons, near the left edge of the window. Methods that change a widget also return it,
/// so calls can be chained.
/// <code>
/// var card = Card(
///     900,
///     460,
///     Title("Leave the game?"),
///     Row(Theme.Gap, Button("Cancel").OnClick(Close), Button("Leave", ButtonStyles.Primary).OnClick(Leave))
/// );
/// Object.With(card.Anchored(left: Theme.Margin));
/// </code>
/// </example>
public static partial class Layout
{
    // Containers place their children themselves. Hidden children leave no gap.

    /// <summary>Places the children side by side.</summary>
    /// <param name="gap">Distance between two children.</param>
    public static Row Row(float gap, params ReadOnlySpan<Component> children) => new Row { Gap = gap }.With(children);

    /// <summary>Places the children below each other.</summary>
    /// <param name="gap">Distance between two children.</param>
    public static Column Column(float gap, params ReadOnlySpan<Component> children) =>
        new Column { Gap = gap }.With(children);

    /// <summary>Places the children on top of each other.</summary>
    public static Stack Stack(params ReadOnlySpan<Component> children) => new Stack().With(children);

    /// <summary>Places the children in cells of equal size, line by line.</summary>
    /// <param name="cellsPerLine">Number of cells in a line, or 0 for a single line.</param>
    /// <param name="gap">Distance between two cells.</param>
    public static Grid Grid(int cellsPerLine, float gap, params ReadOnlySpan<Component> children) =>
        new Grid { CellsPerLine = cellsPerLine, Gap = gap }.With(children);

    /// <summary>
    /// Aligns the children of a column to its left edge, or the children of a row to its upper edge. By default they
    /// are centered.
    /// </summary>
    public static T AlignStart<T>(this T container)
        where T : Container => container.Aligned(Align.Start);

    /// <summary>Aligns the children across the direction in which the container places them.</summary>
    public static T Aligned<T>(this T container, Align align)
        where T : Container
    {
        container.Align = align;
        return container;
    }

    /// <summary>
    /// Sets the width of a row or the height of a column, and distributes the remaining space evenly between the
    /// children.
    /// </summary>
    public static T Spread<T>(this T container, float length)
        where T : LinearContainer
    {
        if (container is Row)
            container.Width = length;
        else
            container.Height = length;
        container.MainAlign = Align.Stretch;
        return container;
    }

    /// <summary>Sets the space between the edges of the container and its children.</summary>
    public static T Padded<T>(this T container, float horizontal, float vertical)
        where T : Container => container.Padded(horizontal, vertical, horizontal, vertical);

    /// <summary>Sets the space between the edges of the container and its children.</summary>
    public static T Padded<T>(this T container, float left, float top, float right, float bottom)
        where T : Container
    {
        container.Padding = new(left, top, right, bottom);
        return container;
    }

    /// <summary>Draws a shape behind the children. It always has the size of the container.</summary>
    public static T WithBackground<T>(this T container, Shape background)
        where T : Container
    {
        container.BackgroundWidget = background;
        return container;
    }

    public static T Sized<T>(this T widget, float width, float height)
        where T : Widget
    {
        widget.SetSize(width, height);
        return widget;
    }

    /// <summary>
    /// Creates a white card. The children are placed below each other, starting in the upper left corner.
    /// </summary>
    public static Column Card(float width, float height, params ReadOnlySpan<Component> children) =>
        new Column
        {
            Gap = Theme.Cards.Gap,
            Align = Align.Start,
            MainAlign = Align.Start,
        }
            .Padded(Theme.Cards.Padding, Theme.Cards.Padding)
            .Sized(width, height)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(children);

    /// <summary>Creates a tinted box for use on a card. The children are placed side by side.</summary>
    public static Row Box(params ReadOnlySpan<Component> children) =>
        Row(Theme.Cards.Gap, children)
            .Padded(Theme.Cards.BoxPadding, Theme.Cards.BoxPadding)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius));

    // Texts. Their default colors suit white cards; on a dark background, pass white.

    public static Label Title(string text, SKColor? color = null) => Text(text, Theme.FontSizes.Title, color);

    public static Label Text(string text, float size = Theme.FontSizes.Body, SKColor? color = null) =>
        new(text) { Size = size, Color = color ?? Theme.TextColor };

    public static Label SmallText(string text, SKColor? color = null) =>
        Text(text, Theme.FontSizes.Small, color ?? Theme.SecondaryTextColor);

    /// <summary>
    /// Shows the text that the string tables have for a key, on a label or button. On an image, the text is the name of
    /// the sprite to show.
    /// </summary>
    public static T Localized<T>(this T widget, string key)
        where T : Widget
    {
        widget.Object.GetOrAdd<VL2LabelLocalize>().key = key;
        return widget;
    }

    /// <summary>Limits the label to this width. A longer text scrolls through it continuously.</summary>
    public static Label ScrollingText(this Label label, float width)
    {
        label.Width = width;
        label.Align = TextAlign.Left;
        label.Overflow = Overflow.Truncate;
        label.Object.GetOrAdd<VL2LabelScroll>();
        return label;
    }

    /// <summary>Creates a text in regular weight that is wrapped at this width.</summary>
    public static Label Message(string text, float width, SKColor? color = null) =>
        new(text)
        {
            Size = Theme.FontSizes.Message,
            Bold = false,
            Width = width,
            Overflow = Overflow.GrowVertically,
            LineSpacing = Theme.FontSizes.MessageLineHeight - Theme.FontSizes.LineHeight * Theme.FontSizes.Message,
            Color = color ?? Theme.TextColor,
        };
}
