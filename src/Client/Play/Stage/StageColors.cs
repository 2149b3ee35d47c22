using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The colors of the stage, which come from the cover of the song. They only replace the hues: each part of the stage
/// is as bright as in every other song, so that the notes are always equally visible.
/// </summary>
/// <param name="Sky">The main dark color of the cover.</param>
/// <param name="Light">The main bright color of the cover.</param>
/// <param name="Accent">A second bright color of the cover.</param>
public sealed record StageColors(SKColor Sky, SKColor Light, SKColor Accent)
{
    const int SampleSize = 32;
    const int HueCount = 36;
    const float DegreesPerHue = 360f / HueCount;

    /// <summary>Smallest difference between the hues of the two bright colors, in steps of the histogram.</summary>
    const int MinHueDistance = 4;

    /// <summary>The colors of songs without a cover.</summary>
    public static StageColors Default { get; } = new(Theme.Rgb(0x4a2aa8), Theme.Rgb(0x7b5bff), Theme.Rgb(0xff5fae));

    /// <summary>The colors of the next stage. Set them before the renderer is created.</summary>
    public static StageColors Current { get; set; } = Default;

    /// <summary>Returns the colors that occur most in a cover.</summary>
    public static StageColors FromCover(SKImage cover)
    {
        var info = new SKImageInfo(SampleSize, SampleSize, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var samples = new SKBitmap(info);
        using var pixels = samples.PeekPixels();
        cover.ScalePixels(pixels, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

        var dark = new Histogram();
        var bright = new Histogram();
        foreach (var color in samples.Pixels)
        {
            color.ToHsv(out float hue, out float saturation, out float value);
            float vividness = saturation * value / 10_000;
            float luminance = Luminance.Get(color);
            dark.Add(hue, color, vividness * MathF.Pow(1 - luminance, 5));
            bright.Add(hue, color, vividness * luminance);
        }
        int? skyHue = dark.FindPeak();
        if (skyHue == null)
            return Default; // The cover is gray.
        int lightHue = bright.FindPeak() ?? skyHue.Value;
        int accentHue = bright.FindPeak(lightHue) ?? lightHue;
        return new(
            Saturate(dark.GetColor(skyHue.Value), 85),
            Saturate(bright.GetColor(lightHue), 60),
            Saturate(bright.GetColor(accentHue), 60)
        );
    }

    /// <summary>Returns a color with at least the given saturation in percent.</summary>
    static SKColor Saturate(SKColor color, float min)
    {
        color.ToHsv(out float hue, out float saturation, out float value);
        return SKColor.FromHsv(hue, Math.Max(min, saturation), value);
    }

    /// <summary>Returns a color with the hue of one color and the luminance of another one.</summary>
    public static SKColor Tint(SKColor color, SKColor hue)
    {
        float luminance = Luminance.Get(color);
        float factor = luminance / Math.Max(0.001f, Luminance.Get(hue));
        float red = Luminance.ToLinear(hue.Red) * factor;
        float green = Luminance.ToLinear(hue.Green) * factor;
        float blue = Luminance.ToLinear(hue.Blue) * factor;
        // A color that is too bright for its hue becomes paler.
        float max = Math.Max(red, Math.Max(green, blue));
        float saturation = max > 1 ? (1 - luminance) / (max - luminance) : 1;
        return new(ToByte(red), ToByte(green), ToByte(blue), color.Alpha);

        byte ToByte(float light) => Luminance.FromLinear(luminance + (light - luminance) * saturation);
    }

    /// <summary>The colors of an image by their hue.</summary>
    sealed class Histogram
    {
        readonly (float Weight, float Red, float Green, float Blue)[] sums = new (float, float, float, float)[HueCount];

        public void Add(float hue, SKColor color, float weight)
        {
            ref var sum = ref sums[(int)(hue / DegreesPerHue) % HueCount];
            sum.Weight += weight;
            sum.Red += color.Red * weight;
            sum.Green += color.Green * weight;
            sum.Blue += color.Blue * weight;
        }

        /// <summary>Returns the most frequent hue, or null if there is none.</summary>
        /// <param name="other">A hue from which it must differ.</param>
        public int? FindPeak(int? other = null)
        {
            int? peak = null;
            float maxWeight = 0.01f;
            for (int hue = 0; hue < HueCount; hue++)
            {
                float weight = Sum(hue).Weight;
                bool isTooSimilar = other != null && GetDistance(hue, other.Value) < MinHueDistance;
                if (isTooSimilar || weight <= maxWeight)
                    continue;
                maxWeight = weight;
                peak = hue;
            }
            return peak;
        }

        /// <summary>Returns the average color of a hue and its neighbors.</summary>
        public SKColor GetColor(int hue)
        {
            var (weight, red, green, blue) = Sum(hue);
            return new((byte)(red / weight), (byte)(green / weight), (byte)(blue / weight));
        }

        (float Weight, float Red, float Green, float Blue) Sum(int hue)
        {
            var previous = sums[(hue + HueCount - 1) % HueCount];
            var own = sums[hue];
            var next = sums[(hue + 1) % HueCount];
            return (
                previous.Weight + own.Weight + next.Weight,
                previous.Red + own.Red + next.Red,
                previous.Green + own.Green + next.Green,
                previous.Blue + own.Blue + next.Blue
            );
        }

        static int GetDistance(int hue, int other)
        {
            int distance = Math.Abs(hue - other);
            return Math.Min(distance, HueCount - distance);
        }
    }
}
