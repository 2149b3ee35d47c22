using SkiaSharp;

namespace Velmora;

/// <summary>Calculates how bright colors appear, and converts them to the light that the screen emits.</summary>
public static class Luminance
{
    /// <summary>Returns the brightness of an opaque color as people perceive it, from 0 to 1.</summary>
    public static float Get(SKColor color) => Get(ToLinear(color.Red), ToLinear(color.Green), ToLinear(color.Blue));

    /// <summary>Returns the brightness of linear components.</summary>
    public static float Get(float red, float green, float blue) => 0.2126f * red + 0.7152f * green + 0.0722f * blue;

    /// <summary>Converts a component of a color to the amount of light that the screen emits, from 0 to 1.</summary>
    public static float ToLinear(byte component)
    {
        float value = component / 255f;
        return value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
    }

    /// <summary>Converts an amount of light to a component of a color.</summary>
    public static byte FromLinear(float light)
    {
        float value = light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f;
        return (byte)Math.Clamp(MathF.Round(value * 255), 0, 255);
    }
}
