using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Every shade of a picture comes from its few base colours.</summary>
public static class Tint
{
    static readonly SKColor shadowColor = SKColor.Parse("#4a1a86");

    public static SKColor Rgb(string color) => SKColor.Parse(color);

    public static SKColor Mix(SKColor from, SKColor to, double fraction)
    {
        byte Part(byte x, byte y) => (byte)Math.Round(x * (1 - fraction) + y * fraction);
        return new(Part(from.Red, to.Red), Part(from.Green, to.Green), Part(from.Blue, to.Blue));
    }

    public static SKColor Lighten(SKColor color, double fraction = .45) => Mix(color, SKColors.White, fraction);

    /// <summary>Darker, more vivid and a little towards violet, like a shadow in stage light.</summary>
    public static SKColor Darken(SKColor color, double fraction = .24) =>
        Mix(Saturate(color, Math.Min(1, fraction * 1.9)), shadowColor, fraction * .5);

    // A colour multiplied by itself is darker and more vivid.
    static SKColor Saturate(SKColor color, double fraction) =>
        Mix(
            color,
            new(
                (byte)(color.Red * color.Red / 255),
                (byte)(color.Green * color.Green / 255),
                (byte)(color.Blue * color.Blue / 255)
            ),
            fraction
        );
}
