using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Calculates how well texts can be read on their background, and colors in which they can.</summary>
public static class Contrast
{
    /// <summary>The ratio that small texts need, according to the usual guideline for accessibility.</summary>
    public const float MinRatio = 4.5f;

    /// <summary>The ratio that large texts need, such as titles.</summary>
    public const float MinLargeTextRatio = 3;

    /// <summary>
    /// The ratio of dark texts on plates. It is higher, so that it also suffices on the ends of gradients.
    /// </summary>
    const float DarkTextRatio = 5.2f;

    /// <summary>
    /// How much purer a color becomes in dark shades. Otherwise, dark orange looks like mud, and dark blue like slate.
    /// </summary>
    const float Purity = 1.4f;

    /// <summary>Added to the brightness of both colors of a ratio, for the light that each screen reflects.</summary>
    const float Reflection = 0.05f;

    /// <summary>
    /// Returns the ratio between the brightness of two opaque colors: 1 if it is equal, 21 for black and white.
    /// </summary>
    public static float GetRatio(SKColor first, SKColor second)
    {
        float brightness = Luminance.Get(first) + Reflection;
        float otherBrightness = Luminance.Get(second) + Reflection;
        return Math.Max(brightness, otherBrightness) / Math.Min(brightness, otherBrightness);
    }

    /// <summary>
    /// Returns the color for texts on a colored plate: white if it is readable there, or else a dark shade of the plate.
    /// </summary>
    /// <param name="minRatio">The ratio that white needs. Large texts need only <see cref="MinLargeTextRatio"/>.</param>
    public static SKColor GetTextColor(Gradient plate, float minRatio = MinRatio)
    {
        var color = Blend.Lerp(plate.Stops[0].Color, plate.Stops[^1].Color, 0.5f);
        return GetRatio(SKColors.White, color) >= minRatio ? SKColors.White : Darken(color);
    }

    /// <summary>Returns a shade of a color in which texts are readable on the color itself.</summary>
    static SKColor Darken(SKColor color)
    {
        float red = MathF.Pow(Luminance.ToLinear(color.Red), Purity);
        float green = MathF.Pow(Luminance.ToLinear(color.Green), Purity);
        float blue = MathF.Pow(Luminance.ToLinear(color.Blue), Purity);
        float brightness = Math.Max(0, (Luminance.Get(color) + Reflection) / DarkTextRatio - Reflection);
        float factor = brightness / Luminance.Get(red, green, blue);
        return new(
            Luminance.FromLinear(red * factor),
            Luminance.FromLinear(green * factor),
            Luminance.FromLinear(blue * factor)
        );
    }
}
