using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Methods for layouts that create animated widgets.
partial class Layout
{
    /// <summary>
    /// Adds a component that animates changes of the number in a label:
    /// <c>gold = Text("0").Counting("{0:N0}")</c>, then <c>gold.Play(1200)</c>.
    /// </summary>
    public static VL2NumberScrollDirection Counting(this Label label, string format = "{0}")
    {
        var counter = label.Object.GetOrAdd<VL2NumberScrollDirection>();
        counter.Format = format;
        return counter;
    }

    /// <summary>Creates bars that move as if they reacted to music. The highest ones are in the middle.</summary>
    public static Row Equalizer(int bars, int height, SKColor color, int width = 6)
    {
        var row = new Row { Gap = width, Height = height };
        var system = row.Object.Add<ZQ2_FakeEQSystem>();
        system.i_MaxHeight = height;
        system.i_Width = width;
        system.col_colorLow = color;
        system.col_colorHigh = color;
        for (int i = 0; i < bars; i++)
        {
            float wave = 0.55f + 0.45f * MathF.Sin(i * 2.1f) * MathF.Cos(i * 0.7f);
            float arch = MathF.Sin((i + 0.5f) / bars * MathF.PI);
            var bar = new Shape(width, width, SKColors.White, Shape.Round);
            float weight = height * (0.3f + wave * arch) / 100;
            system.Spectrums.Add(new(bar, weight));
            row.With(bar);
        }
        return row;
    }
}
