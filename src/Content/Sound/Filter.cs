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
    float firstState;
    float secondState;

    public float Low;
    public float Band;
    public float High;

    /// <param name="resonance">0.7 is flat; higher values ring.</param>
    public void SetFrequency(double frequency, double resonance = 0.7)
    {
        g = (float)Math.Tan(Math.PI * Math.Clamp(frequency, 10, StereoSound.FrameRate * 0.45) / StereoSound.FrameRate);
        k = (float)(1 / resonance);
        a = 1 / (1 + g * (g + k));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Process(float input)
    {
        float band = a * (firstState + g * (input - secondState));
        Low = secondState + g * band;
        firstState = 2 * band - firstState;
        secondState = 2 * Low - secondState;
        Band = k * band;
        High = input - Band - Low;
    }

    /// <summary>Keeps of a sound what lies between two frequencies.</summary>
    public static void KeepRange(float[] samples, double from, double to = StereoSound.FrameRate)
    {
        Filter low = new();
        Filter high = new();
        low.SetFrequency(from);
        high.SetFrequency(to);
        for (int i = 0; i < samples.Length; i++)
        {
            low.Process(samples[i]);
            high.Process(low.High);
            samples[i] = to < StereoSound.FrameRate ? high.Low : low.High;
        }
    }
}
