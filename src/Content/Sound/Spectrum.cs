using System.Numerics;

namespace Velmora.Content.Sound;

/// <summary>How strong each frequency is at a moment of a sound.</summary>
static class Spectrum
{
    public const int Size = 4096;

    /// <summary>The level of each of Size / 2 frequencies, in dB.</summary>
    public static double[] At(Stereo sound, int frame)
    {
        var values = new Complex[Size];
        for (int i = 0; i < Size; i++)
        {
            int at = frame + i;
            if (at < 0 || at >= sound.Length) continue;
            double window = 0.5 - 0.5 * Math.Cos(Math.Tau * i / Size);
            values[i] = (sound.Left[at] + sound.Right[at]) * 0.5 * window;
        }
        Transform(values);
        return [.. values.Take(Size / 2).Select(v => 20 * Math.Log10(v.Magnitude * 4 / Size + 1e-9))];
    }

    /// <summary>The mean level of each octave from 63 Hz up to 16 kHz between two seconds, in dB below the strongest.</summary>
    public static double[] Octaves(Stereo sound, double from, double to)
    {
        var energies = new double[9];
        for (int frame = (int)(from * Stereo.Rate); frame < (int)(to * Stereo.Rate); frame += Size * 2)
        {
            var levels = At(sound, frame);
            for (int bin = 4; bin < levels.Length; bin++)
            {
                int octave = (int)Math.Round(Math.Log2(bin * (double)Stereo.Rate / Size / 62.5));
                if (octave is >= 0 and < 9) energies[octave] += Math.Pow(10, levels[bin] / 10);
            }
        }
        double highest = energies.Max();
        return [.. energies.Select(e => 10 * Math.Log10(e / highest + 1e-12))];
    }

    static void Transform(Span<Complex> values)
    {
        if (values.Length == 1) return;
        int half = values.Length / 2;
        Complex[] even = new Complex[half], odd = new Complex[half];
        for (int i = 0; i < half; i++) (even[i], odd[i]) = (values[2 * i], values[2 * i + 1]);
        Transform(even);
        Transform(odd);
        for (int i = 0; i < half; i++)
        {
            var turned = Complex.FromPolarCoordinates(1, -Math.PI * i / half) * odd[i];
            (values[i], values[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }
}
