using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Derives lighter, darker and mixed colors from the few base colors of a picture.</summary>
public static class Tint
{
    static readonly SKColor shadowColor = SKColor.Parse("#4a1a86");

    public static SKColor Rgb(string color) => SKColor.Parse(color);

    /// <summary>Returns an opaque color between two others.</summary>
    /// <param name="fraction">0 for the first color, 1 for the second.</param>
    public static SKColor Mix(SKColor from, SKColor to, double fraction)
    {
        return new(MixChannel(from.Red, to.Red), MixChannel(from.Green, to.Green), MixChannel(from.Blue, to.Blue));

        byte MixChannel(byte start, byte end) => (byte)Math.Round(start * (1 - fraction) + end * fraction);
    }

    /// <summary>Returns a color mixed with white.</summary>
    public static SKColor Lighten(SKColor color, double fraction = .45) => Mix(color, SKColors.White, fraction);

    /// <summary>
    /// Returns a darker, more saturated color with a tinge of violet, for the parts of a picture that lie in shadow.
    /// </summary>
    public static SKColor Darken(SKColor color, double fraction = .24) =>
        Mix(Saturate(color, Math.Min(1, fraction * 1.9)), shadowColor, fraction * .5);

    /// <summary>Mixes a color with the square of its channels, which makes it darker and more saturated.</summary>
    static SKColor Saturate(SKColor color, double fraction)
    {
        return Mix(color, new(Square(color.Red), Square(color.Green), Square(color.Blue)), fraction);

        static byte Square(byte channel) => (byte)(channel * channel / 255);
    }
}
