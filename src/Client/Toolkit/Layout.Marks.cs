using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Small things that tell a value.
partial class Layout
{
    /// <summary>An icon on a round plate. A name without an icon is written as it stands: "G" for gold.</summary>
    public static Shape Dot(string icon, Gradient color, float size = Theme.Marks.Dot) =>
        new Shape(size, size, color, Shape.Round).With(
            Icons.Find(icon) == null
                ? Text(icon, size * Theme.Marks.DotIcon, SKColors.White)
                : new Icon(icon, size * Theme.Marks.DotIcon)
        );

    /// <summary>A value on the sky.</summary>
    public static Mark Pill(string icon, SKColor color, string text) =>
        new(Theme.Marks.PillSize, Theme.Marks.Pill, Dot(icon, color), Text(text, color: SKColors.White));

    /// <summary>A kind on a card.</summary>
    public static Mark Chip(string icon, string text, Gradient color) =>
        new(
            Theme.Marks.ChipSize,
            color,
            new Icon(icon, Theme.Marks.ChipIcon),
            Text(text, Theme.Text.Chip, SKColors.White)
        );

    /// <summary>What something costs, and what it cost before.</summary>
    public static Mark PriceTag(string icon, SKColor color, string price, string before = "")
    {
        var picture = Row(Theme.Marks.PriceSize.Gap, Dot(icon, color, Theme.Marks.PriceDot));
        if (before != "")
            picture.With(
                new Label(before)
                {
                    Size = Theme.Text.Chip,
                    Color = Theme.SoftInk,
                    Struck = true,
                }
            );
        return new(Theme.Marks.PriceSize, Theme.Box, picture, Text(price, Theme.Text.Tab));
    }

    /// <summary>The same for what costs nothing.</summary>
    public static Mark FreeTag(string text) =>
        new(Theme.Marks.FreeSize, Theme.Marks.Free, null, Text(text, Theme.Text.Tab, Theme.Marks.FreeInk));

    /// <summary>A number or a word at the corner of something new.</summary>
    public static Mark Count(string text)
    {
        var mark = new Mark(Theme.Marks.CountSize, Theme.Alert, null, Text(text, Theme.Text.Chip, SKColors.White));
        (mark.Plate.Stroke, mark.Plate.Shadows) = (
            new(Theme.Marks.BadgeRing, SKColors.White),
            [Theme.Marks.CountShadow]
        );
        return mark;
    }

    /// <summary>The same without a word.</summary>
    public static Shape Badge(float size = Theme.Marks.Badge) =>
        new(size, size, Theme.Alert, Shape.Round) { Stroke = new(Theme.Marks.BadgeRing, SKColors.White) };

    /// <summary>Puts a badge on the upper right corner of a widget, whatever its size.</summary>
    public static T Badged<T>(this T widget, Widget badge, float inwards = 0)
        where T : Widget
    {
        var anchors = badge.Object.Add<Anchors>();
        int half = (int)(badge.Width / 2 - inwards);
        anchors.Right = new(widget.Object, 1, half);
        anchors.Top = new(widget.Object, 1, half);
        return widget.With(badge);
    }

    /// <summary>How far something has come, from 0 to 1.</summary>
    public static Bar Progress(float width, float share, Gradient? color = null) =>
        new()
        {
            Width = width,
            Height = Theme.Marks.BarHeight,
            Value = share,
            Track = new Shape(0, Theme.Marks.BarHeight, Theme.Marks.Track, Shape.Round),
            Fill = new Shape(0, Theme.Marks.BarHeight, color ?? Theme.Progress, Shape.Round),
        };

    /// <summary>The same as a ring with the number inside.</summary>
    public static CircleGauge Gauge(float share, SKColor? color = null, float size = Theme.Marks.Gauge) =>
        new(size, color ?? Theme.Pink) { Value = share };

    /// <summary>Something to get, and how many of it; what has been taken lies in the shade.</summary>
    public static Shape Gift(Widget picture, string count = "", bool taken = false)
    {
        var box = GiftBox(Theme.Box)
            .With(
                picture.At(0, count == "" ? 0 : Theme.Marks.GiftPictureUp),
                Text(count, Theme.Text.Chip).At(0, -Theme.Marks.GiftCountDown)
            );
        return taken ? box.With(GiftBox(Theme.Marks.GiftTaken).With(new Icon("check", Theme.Marks.GiftCheck))) : box;
    }

    static Shape GiftBox(SKColor color) => new(Theme.Marks.Gift, Theme.Marks.Gift, color, Theme.Marks.GiftRadius);

    /// <summary>A line along the edge.</summary>
    public static Shape Ringed(this Shape shape, Stroke ring)
    {
        shape.Stroke = ring;
        return shape;
    }
}
