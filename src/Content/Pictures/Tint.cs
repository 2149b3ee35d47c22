using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Every shade of a picture comes from its few base colours.</summary>
public static class Tint
{
    static readonly SKColor dusk = SKColor.Parse("#4a1a86");

    public static SKColor Rgb(string color) => SKColor.Parse(color);

    public static SKColor Mix(SKColor a, SKColor b, double share)
    {
        byte Part(byte x, byte y) => (byte)Math.Round(x * (1 - share) + y * share);
        return new(Part(a.Red, b.Red), Part(a.Green, b.Green), Part(a.Blue, b.Blue));
    }

    public static SKColor Light(SKColor color, double share = .45) => Mix(color, SKColors.White, share);

    /// <summary>Darker, more vivid and a little towards violet, like a shadow in stage light.</summary>
    public static SKColor Shade(SKColor color, double share = .24) =>
        Mix(Rich(color, Math.Min(1, share * 1.9)), dusk, share * .5);

    // A colour multiplied by itself is darker and more vivid.
    static SKColor Rich(SKColor c, double share) =>
        Mix(c, new((byte)(c.Red * c.Red / 255), (byte)(c.Green * c.Green / 255), (byte)(c.Blue * c.Blue / 255)), share);
}
