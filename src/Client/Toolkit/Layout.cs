using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Short words for what every screen is made of, in the theme's look. They are there in every file.</summary>
/// <example><code>Card(900, 460, Title("Leave the game?"), Row(32, Button("Cancel"), okButton = Button("Leave", ButtonStyles.Go)))</code></example>
public static partial class Layout
{
    // Where the children stand.
    public static Row Row(float gap, params ReadOnlySpan<Component> children) => new Row { Gap = gap }.With(children);

    public static Column Column(float gap, params ReadOnlySpan<Component> children) =>
        new Column { Gap = gap }.With(children);

    public static Stack Stack(params ReadOnlySpan<Component> children) => new Stack().With(children);

    public static Grid Grid(int cellsPerLine, float gap, params ReadOnlySpan<Component> children) =>
        new Grid { CellsPerLine = cellsPerLine, Gap = gap }.With(children);

    /// <summary>
    /// Across the line in which the children stand: a column to the left, a row along its upper edge.
    /// </summary>
    public static T AlignStart<T>(this T container)
        where T : Container => container.Aligned(Align.Start);

    public static T Aligned<T>(this T container, Align align)
        where T : Container
    {
        container.Align = align;
        return container;
    }

    /// <summary>Spreads the children from one end of this length to the other.</summary>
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

    public static T Padded<T>(this T container, float horizontal, float vertical)
        where T : Container => container.Padded(horizontal, vertical, horizontal, vertical);

    public static T Padded<T>(this T container, float left, float top, float right, float bottom)
        where T : Container
    {
        container.Padding = new(left, top, right, bottom);
        return container;
    }

    /// <summary>Puts a plate behind the children, as large as the container.</summary>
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

    /// <summary>A white card; what it holds stands below each other, from its upper left corner.</summary>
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

    /// <summary>A tinted box inside a card, around what it holds.</summary>
    public static Row Box(params ReadOnlySpan<Component> children) =>
        Row(Theme.Cards.Gap, children)
            .Padded(Theme.Cards.BoxPadding, Theme.Cards.BoxPadding)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius));

    // Texts on cards; on the sky they are white.
    public static Label Title(string text, SKColor? color = null) => Text(text, Theme.FontSizes.Title, color);

    public static Label Text(string text, float size = Theme.FontSizes.Body, SKColor? color = null) =>
        new(text) { Size = size, Color = color ?? Theme.TextColor };

    public static Label SmallText(string text, SKColor? color = null) =>
        Text(text, Theme.FontSizes.Small, color ?? Theme.SecondaryTextColor);

    /// <summary>
    /// Takes the words of a label or button from the string tables, or the name of a picture's sprite.
    /// </summary>
    public static T Localized<T>(this T widget, string key)
        where T : Widget
    {
        widget.Object.GetOrAdd<VL2LabelLocalize>().key = key;
        return widget;
    }

    /// <summary>Lets a text that is longer than this glide through it.</summary>
    public static Label ScrollingText(this Label label, float width)
    {
        (label.Width, label.Align, label.Overflow) = (width, TextAlign.Left, Overflow.Truncate);
        label.Object.GetOrAdd<VL2LabelScroll>();
        return label;
    }

    /// <summary>Regular letters in lines of this width.</summary>
    public static Label Message(string text, float width, SKColor? color = null) =>
        new(text)
        {
            Size = Theme.FontSizes.Message,
            Bold = false,
            Width = width,
            Overflow = Overflow.GrowVertically,
            LineSpacing = Theme.FontSizes.MessageLineHeight - 1.2f * Theme.FontSizes.Message,
            Color = color ?? Theme.TextColor,
        };
}
