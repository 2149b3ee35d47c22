using System.Runtime.CompilerServices;

namespace Velmora.Content.Sound;

/// <summary>
/// A state-variable filter. It is low-pass, band-pass and high-pass at the same time, and its frequency can change
/// while it runs without clicks.
/// </summary>
struct Filter
{
    // Coefficients, which depend on the frequency and the resonance.
    float g;
    float k;
    float a;

    // The states of the two integrators.
    float firstState;
    float secondState;

    /// <summary>The latest sample without frequencies above the filter's.</summary>
    public float Low;

    /// <summary>The latest sample with only the frequencies around the filter's.</summary>
    public float Band;

    /// <summary>The latest sample without frequencies below the filter's.</summary>
    public float High;

    /// <summary>Sets the frequency in Hz.</summary>
    /// <param name="resonance">Emphasis of the filter's own frequency. At 0.7 there is none.</param>
    public void SetFrequency(double frequency, double resonance = 0.7)
    {
        g = (float)Math.Tan(Math.PI * Math.Clamp(frequency, 10, StereoSound.FrameRate * 0.45) / StereoSound.FrameRate);
        k = (float)(1 / resonance);
        a = 1 / (1 + g * (g + k));
    }

    /// <summary>Filters the next sample. The results are in the fields.</summary>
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

    /// <summary>Removes all frequencies outside a range.</summary>
    public static void KeepRange(float[] samples, double from, double to = StereoSound.FrameRate)
    {
        Filter highPass = new();
        Filter lowPass = new();
        highPass.SetFrequency(from);
        lowPass.SetFrequency(to);
        for (int i = 0; i < samples.Length; i++)
        {
            highPass.Process(samples[i]);
            lowPass.Process(highPass.High);
            samples[i] = to < StereoSound.FrameRate ? lowPass.Low : highPass.High;
        }
    }

    /// <summary>Softens the frequencies above a given one, without weakening those just below it.</summary>
    public static void SoftenAbove(float[] samples, double frequency)
    {
        Filter filter = new();
        filter.SetFrequency(frequency, 1);
        for (int i = 0; i < samples.Length; i++)
        {
            filter.Process(samples[i]);
            samples[i] = filter.Low;
        }
    }

    /// <summary>Makes the frequencies around a given one louder or quieter.</summary>
    public static void Equalize(float[] samples, double frequency, double decibels)
    {
        Filter filter = new();
        filter.SetFrequency(frequency);
        float change = (float)StereoSound.ToFactor(decibels) - 1;
        for (int i = 0; i < samples.Length; i++)
        {
            filter.Process(samples[i]);
            samples[i] += filter.Band * change;
        }
    }
}
