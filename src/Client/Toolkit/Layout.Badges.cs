using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Badges, chips, price tags and other small widgets that show a value.
partial class Layout
{
    /// <summary>
    /// Creates an icon on a round plate. If there is no icon of this name, the name itself is shown: "G" for gold.
    /// </summary>
    public static Shape RoundIcon(string icon, Gradient color, float size = Theme.BadgeStyles.RoundIconSize) =>
        new Shape(size, size, color, Shape.Round).With(
            Icons.Find(icon) == null
                ? Text(icon, size * Theme.BadgeStyles.RoundIconGlyphFraction, SKColors.White)
                : new Icon(icon, size * Theme.BadgeStyles.RoundIconGlyphFraction)
        );

    /// <summary>Creates a dark pill with an icon and a value, for use on a dark background.</summary>
    public static IconLabel Pill(string icon, SKColor color, string text) =>
        new(
            Theme.BadgeStyles.PillSize,
            Theme.BadgeStyles.PillColor,
            RoundIcon(icon, color),
            Text(text, color: SKColors.White)
        );

    /// <summary>Creates a small colored label that names a category, for use on a card.</summary>
    public static IconLabel Chip(string icon, string text, Gradient color)
    {
        var chip = new IconLabel(
            Theme.BadgeStyles.ChipSize,
            color,
            new Icon(icon, Theme.BadgeStyles.ChipIconSize),
            Text(text, Theme.FontSizes.Chip)
        );
        chip.SetContent(icon, text, color);
        return chip;
    }

    /// <summary>Creates a label with a price and the icon of its currency.</summary>
    /// <param name="formerPrice">Former price, which is shown struck through.</param>
    public static IconLabel PriceTag(string icon, SKColor color, string price, string formerPrice = "")
    {
        var prefix = Row(Theme.BadgeStyles.PriceSize.Gap, RoundIcon(icon, color, Theme.BadgeStyles.PriceIconSize));
        if (formerPrice != "")
            prefix.With(
                new Label(formerPrice)
                {
                    Size = Theme.FontSizes.Chip,
                    Color = Theme.SecondaryTextColor,
                    IsStruckThrough = true,
                }
            );
        return new(Theme.BadgeStyles.PriceSize, Theme.BoxColor, prefix, Text(price, Theme.FontSizes.Tab));
    }

    /// <summary>Creates a label that replaces the price tag of something free.</summary>
    public static IconLabel FreeTag(string text) =>
        new(
            Theme.BadgeStyles.FreeSize,
            Theme.BadgeStyles.FreeColor,
            image: null,
            Text(text, Theme.FontSizes.Tab, Theme.BadgeStyles.FreeTextColor)
        );

    /// <summary>
    /// Creates a red badge with a short text, such as a number or "NEW". See <see cref="WithBadge"/>.
    /// </summary>
    public static IconLabel CountBadge(string text)
    {
        var badge = new IconLabel(
            Theme.BadgeStyles.CountSize,
            Theme.AlertColor,
            image: null,
            Text(text, Theme.FontSizes.Chip, SKColors.White)
        );
        badge.Background.Stroke = new(Theme.BadgeStyles.BadgeBorderWidth, SKColors.White);
        badge.Background.Shadows = [Theme.BadgeStyles.CountShadow];
        return badge;
    }

    /// <summary>Creates a red dot that marks something new. See <see cref="WithBadge"/>.</summary>
    public static Shape Badge(float size = Theme.BadgeStyles.BadgeSize) =>
        new(size, size, Theme.AlertColor, Shape.Round)
        {
            Stroke = new(Theme.BadgeStyles.BadgeBorderWidth, SKColors.White),
        };

    /// <summary>
    /// Puts a badge on the upper right corner of a widget. It stays there when the widget changes its size.
    /// </summary>
    /// <param name="inwards">
    /// Distance by which the badge is moved from the corner towards the center of the widget.
    /// </param>
    public static T WithBadge<T>(this T widget, Widget badge, float inwards = 0)
        where T : Widget
    {
        var anchors = badge.Object.Add<Anchors>();
        int overhang = (int)(badge.Width / 2 - inwards);
        anchors.Right = new(widget.Object, 1, overhang);
        anchors.Top = new(widget.Object, 1, overhang);
        return widget.With(badge);
    }

    /// <summary>Creates a horizontal progress bar.</summary>
    /// <param name="progress">Progress from 0 to 1.</param>
    /// <param name="trackColor">Color of the empty part. The default suits white cards.</param>
    public static Bar ProgressBar(float width, float progress, Gradient? color = null, SKColor? trackColor = null) =>
        new()
        {
            Width = width,
            Height = Theme.BadgeStyles.BarHeight,
            Value = progress,
            Track = new Shape(0, Theme.BadgeStyles.BarHeight, trackColor ?? Theme.BadgeStyles.TrackColor, Shape.Round),
            Fill = new Shape(0, Theme.BadgeStyles.BarHeight, color ?? Theme.ProgressGradient, Shape.Round),
        };

    /// <summary>Creates a ring that shows a progress, with the percentage in its center.</summary>
    /// <param name="progress">Progress from 0 to 1.</param>
    public static RingBar ProgressRing(
        float progress,
        SKColor? color = null,
        float size = Theme.BadgeStyles.ProgressRingSize
    ) => new(size, color ?? Theme.Pink) { Value = progress };

    /// <summary>Creates a box with the image and the quantity of a reward.</summary>
    /// <param name="isReceived">Whether to add a check mark, because the reward was received.</param>
    public static Shape RewardIcon(Widget image, string count = "", bool isReceived = false)
    {
        var box = GiftBox(Theme.BoxColor)
            .With(
                image.At(0, count == "" ? 0 : Theme.BadgeStyles.RewardImageOffsetY),
                Text(count, Theme.FontSizes.Chip).At(0, -Theme.BadgeStyles.RewardCountOffsetY)
            );
        if (isReceived)
            box.With(ReceivedMark());
        return box;
    }

    /// <summary>
    /// Creates the mark of a reward that was received. It pales the reward, and leaves the quantity readable.
    /// </summary>
    public static Shape ReceivedMark() =>
        GiftBox(Theme.BadgeStyles.RewardClaimedOverlay)
            .With(
                RoundIcon("check", Theme.SuccessColor, Theme.BadgeStyles.RewardCheckSize)
                    .At(0, Theme.BadgeStyles.RewardImageOffsetY)
            );

    static Shape GiftBox(SKColor color) =>
        new(Theme.BadgeStyles.RewardSize, Theme.BadgeStyles.RewardSize, color, Theme.BadgeStyles.RewardRadius);

    /// <summary>Draws a line along the edge of the shape.</summary>
    public static Shape WithBorder(this Shape shape, Stroke border)
    {
        shape.Stroke = border;
        return shape;
    }
}
