using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Small things that tell a value.
partial class Layout
{
    /// <summary>An icon on a round plate. A name without an icon is written as it stands: "G" for gold.</summary>
    public static Shape Dot(string icon, Gradient color, float size = Theme.Marks.Dot) => new Shape(size, size, color, Shape.Round).With(
        Icons.Find(icon) == null ? Text(icon, size * Theme.Marks.DotIcon, SKColors.White) : new Icon(icon, size * Theme.Marks.DotIcon));

    /// <summary>A value on the sky.</summary>
    public static Mark Pill(string icon, SKColor color, string text) =>
        new(Dot(icon, color), Text(text, color: SKColors.White), new(0, 0, Theme.Marks.Pill, Shape.Round), Theme.Marks.PillHeight, Theme.Marks.PillPaddingLeft, Theme.Marks.PillPaddingRight, Theme.Marks.PillGap);

    /// <summary>A kind on a card.</summary>
    public static Mark Chip(string icon, string text, Gradient color) =>
        new(new Icon(icon, Theme.Marks.ChipIcon), Text(text, Theme.Text.Chip, SKColors.White), new(0, 0, color, Shape.Round), Theme.Marks.ChipHeight, Theme.Marks.ChipPaddingLeft, Theme.Marks.ChipPaddingRight, Theme.Marks.ChipGap);

    /// <summary>What something costs, and what it cost before.</summary>
    public static Mark PriceTag(string icon, SKColor color, string price, string before = "")
    {
        var picture = Row(Theme.Marks.PriceGap, Dot(icon, color, Theme.Marks.PriceDot));
        if (before != "") picture.With(new Label(before) { Size = Theme.Text.Chip, Color = Theme.SoftInk, Struck = true });
        return new(picture, Text(price, Theme.Text.Tab), new(0, 0, Theme.Box, Shape.Round), Theme.Marks.PriceHeight, Theme.Marks.PricePaddingLeft, Theme.Marks.PricePaddingRight, Theme.Marks.PriceGap);
    }

    /// <summary>The same for what costs nothing.</summary>
    public static Mark FreeTag(string text) =>
        new(null, Text(text, Theme.Text.Tab, Theme.Marks.FreeInk), new(0, 0, Theme.Marks.Free, Shape.Round), Theme.Marks.PriceHeight, Theme.Marks.PricePaddingRight, Theme.Marks.PricePaddingRight, 0);

    /// <summary>A number or a word at the corner of something new.</summary>
    public static Mark Count(string text)
    {
        var plate = new Shape(0, 0, Theme.Alert, Shape.Round) { Stroke = new(Theme.Marks.BadgeRing, SKColors.White), Shadows = [Theme.Marks.CountShadow] };
        return new(null, Text(text, Theme.Text.Chip, SKColors.White), plate, Theme.Marks.CountHeight, Theme.Marks.CountPadding, Theme.Marks.CountPadding, 0);
    }

    /// <summary>The same without a word.</summary>
    public static Shape Badge(float size = Theme.Marks.Badge) => new(size, size, Theme.Alert, Shape.Round) { Stroke = new(Theme.Marks.BadgeRing, SKColors.White) };

    /// <summary>Puts a badge on the upper right corner of a widget, whatever its size.</summary>
    public static T Badged<T>(this T widget, Widget badge, float inwards = 0) where T : Widget
    {
        var anchors = badge.Object.Add<Anchors>();
        int half = (int)(badge.Width / 2 - inwards);
        anchors.Right = new(widget.Object, 1, half);
        anchors.Top = new(widget.Object, 1, half);
        return widget.With(badge);
    }

    /// <summary>How far something has come, from 0 to 1.</summary>
    public static Bar Progress(float width, float share, Gradient? color = null) => new()
    {
        Width = width, Height = Theme.Marks.BarHeight, Value = share,
        Track = new Shape(0, Theme.Marks.BarHeight, Theme.Marks.Track, Shape.Round),
        Fill = new Shape(0, Theme.Marks.BarHeight, color ?? Theme.Progress, Shape.Round),
    };

    /// <summary>The same as a ring with the number inside.</summary>
    public static CircleGauge Gauge(float share, SKColor? color = null, float size = Theme.Marks.Gauge) => new(size, color ?? Theme.Pink) { Value = share };

    /// <summary>Something to get, and how many of it. Without a picture it is an empty place.</summary>
    public static Widget Gift(Widget? picture, string count = "", bool taken = false)
    {
        var box = new Shape(Theme.Marks.Gift, Theme.Marks.Gift, picture == null ? SKColors.White : Theme.Box, Theme.Marks.GiftRadius);
        if (picture == null) return box.With(new Icon("plus", Theme.Marks.GiftPlus, Theme.Controls.CheckLine)).Ringed(Theme.Controls.Input.Ring);
        box.With(picture.At(0, count == "" ? 0 : Theme.Marks.GiftPictureUp), Text(count, Theme.Text.Chip).At(0, -Theme.Marks.GiftCountDown));
        return taken ? box.With(new Shape(Theme.Marks.Gift, Theme.Marks.Gift, Theme.Marks.GiftTaken, Theme.Marks.GiftRadius).With(new Icon("check", Theme.Marks.GiftCheck))) : box;
    }

    /// <summary>A line along the edge.</summary>
    public static Shape Ringed(this Shape shape, Stroke ring)
    {
        shape.Stroke = ring;
        return shape;
    }
}
