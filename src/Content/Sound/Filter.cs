using System.Runtime.CompilerServices;

namespace Velmora.Content.Sound;

/// <summary>
/// A filter with two poles that can be tuned while it runs. One call gives what lies below, at and above its frequency.
/// </summary>
struct Filter
{
    float g;
    float k;
    float a;
    float first;
    float second;

    public float Low;
    public float Band;
    public float High;

    /// <param name="resonance">0.7 is flat; higher values ring.</param>
    public void Tune(double frequency, double resonance = 0.7)
    {
        g = (float)Math.Tan(Math.PI * Math.Clamp(frequency, 10, Stereo.Rate * 0.45) / Stereo.Rate);
        k = (float)(1 / resonance);
        a = 1 / (1 + g * (g + k));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Run(float input)
    {
        float band = a * (first + g * (input - second));
        Low = second + g * band;
        first = 2 * band - first;
        second = 2 * Low - second;
        Band = k * band;
        High = input - Band - Low;
    }

    /// <summary>Keeps of a sound what lies between two frequencies.</summary>
    public static void Keep(float[] samples, double from, double to = Stereo.Rate)
    {
        Filter low = new();
        Filter high = new();
        low.Tune(from);
        high.Tune(to);
        for (int i = 0; i < samples.Length; i++)
        {
            low.Run(samples[i]);
            high.Run(low.High);
            samples[i] = to < Stereo.Rate ? high.Low : low.High;
        }
    }
}
