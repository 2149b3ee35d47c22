using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Small things that tell a value.
partial class Layout
{
    /// <summary>An icon on a round plate. A name without an icon is written as it stands: "G" for gold.</summary>
    public static Shape RoundIcon(string icon, Gradient color, float size = Theme.BadgeStyles.RoundIconSize) =>
        new Shape(size, size, color, Shape.Round).With(
            Icons.Find(icon) == null
                ? Text(icon, size * Theme.BadgeStyles.RoundIconGlyphFraction, SKColors.White)
                : new Icon(icon, size * Theme.BadgeStyles.RoundIconGlyphFraction)
        );

    /// <summary>A value on the sky.</summary>
    public static IconLabel Pill(string icon, SKColor color, string text) =>
        new(
            Theme.BadgeStyles.PillSize,
            Theme.BadgeStyles.PillColor,
            RoundIcon(icon, color),
            Text(text, color: SKColors.White)
        );

    /// <summary>A kind on a card.</summary>
    public static IconLabel Chip(string icon, string text, Gradient color) =>
        new(
            Theme.BadgeStyles.ChipSize,
            color,
            new Icon(icon, Theme.BadgeStyles.ChipIconSize),
            Text(text, Theme.FontSizes.Chip, SKColors.White)
        );

    /// <summary>What something costs, and what it cost before.</summary>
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

    /// <summary>The same for what costs nothing.</summary>
    public static IconLabel FreeTag(string text) =>
        new(
            Theme.BadgeStyles.FreeSize,
            Theme.BadgeStyles.FreeColor,
            null,
            Text(text, Theme.FontSizes.Tab, Theme.BadgeStyles.FreeTextColor)
        );

    /// <summary>A number or a word at the corner of something new.</summary>
    public static IconLabel CountBadge(string text)
    {
        var badge = new IconLabel(
            Theme.BadgeStyles.CountSize,
            Theme.AlertColor,
            null,
            Text(text, Theme.FontSizes.Chip, SKColors.White)
        );
        (badge.Background.Stroke, badge.Background.Shadows) = (
            new(Theme.BadgeStyles.BadgeBorderWidth, SKColors.White),
            [Theme.BadgeStyles.CountShadow]
        );
        return badge;
    }

    /// <summary>The same without a word.</summary>
    public static Shape Badge(float size = Theme.BadgeStyles.BadgeSize) =>
        new(size, size, Theme.AlertColor, Shape.Round)
        {
            Stroke = new(Theme.BadgeStyles.BadgeBorderWidth, SKColors.White),
        };

    /// <summary>Puts a badge on the upper right corner of a widget, whatever its size.</summary>
    public static T WithBadge<T>(this T widget, Widget badge, float inwards = 0)
        where T : Widget
    {
        var anchors = badge.Object.Add<Anchors>();
        int half = (int)(badge.Width / 2 - inwards);
        anchors.Right = new(widget.Object, 1, half);
        anchors.Top = new(widget.Object, 1, half);
        return widget.With(badge);
    }

    /// <summary>How far something has come, from 0 to 1.</summary>
    public static Bar ProgressBar(float width, float progress, Gradient? color = null) =>
        new()
        {
            Width = width,
            Height = Theme.BadgeStyles.BarHeight,
            Value = progress,
            Track = new Shape(0, Theme.BadgeStyles.BarHeight, Theme.BadgeStyles.TrackColor, Shape.Round),
            Fill = new Shape(0, Theme.BadgeStyles.BarHeight, color ?? Theme.ProgressGradient, Shape.Round),
        };

    /// <summary>The same as a ring with the number inside.</summary>
    public static RingBar ProgressRing(
        float progress,
        SKColor? color = null,
        float size = Theme.BadgeStyles.ProgressRingSize
    ) => new(size, color ?? Theme.Pink) { Value = progress };

    /// <summary>Something to get, and how many of it; what has been taken lies in the shade.</summary>
    public static Shape RewardIcon(Widget image, string count = "", bool isReceived = false)
    {
        var box = GiftBox(Theme.BoxColor)
            .With(
                image.At(0, count == "" ? 0 : Theme.BadgeStyles.RewardImageOffsetY),
                Text(count, Theme.FontSizes.Chip).At(0, -Theme.BadgeStyles.RewardCountOffsetY)
            );
        return isReceived
            ? box.With(
                GiftBox(Theme.BadgeStyles.RewardClaimedOverlay)
                    .With(new Icon("check", Theme.BadgeStyles.RewardCheckSize))
            )
            : box;
    }

    static Shape GiftBox(SKColor color) =>
        new(Theme.BadgeStyles.RewardSize, Theme.BadgeStyles.RewardSize, color, Theme.BadgeStyles.RewardRadius);

    /// <summary>A line along the edge.</summary>
    public static Shape WithBorder(this Shape shape, Stroke border)
    {
        shape.Stroke = border;
        return shape;
    }
}
