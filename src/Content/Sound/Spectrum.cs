using System.Numerics;

namespace Velmora.Content.Sound;

/// <summary>Measures the strength of the frequencies in a sound.</summary>
static class Spectrum
{
    /// <summary>Number of frames in a measurement.</summary>
    public const int Size = 4096;

    /// <summary>The rotation factors of the Fourier transform.</summary>
    static readonly Complex[] rotations =
    [
        .. Enumerable.Range(0, Size / 2).Select(i => Complex.FromPolarCoordinates(1, -Math.Tau * i / Size)),
    ];

    /// <summary>A Hann window, which fades each measurement in and out.</summary>
    static readonly double[] window =
    [
        .. Enumerable.Range(0, Size).Select(i => 0.5 - 0.5 * Math.Cos(Math.Tau * i / Size)),
    ];

    /// <summary>
    /// Returns the levels of all frequencies in dB, from the given frame on. There are <see cref="Size"/> / 2 of them,
    /// evenly distributed from 0 to 24 kHz.
    /// </summary>
    public static double[] GetLevels(StereoSound sound, int frame)
    {
        var values = new Complex[Size];
        for (int i = 0; i < Size; i++)
        {
            int index = frame + i;
            if (index < 0 || index >= sound.Length)
                continue;
            values[i] = (sound.Left[index] + sound.Right[index]) * 0.5 * window[i];
        }
        Transform(values);
        return [.. values.Take(Size / 2).Select(value => 20 * Math.Log10(value.Magnitude * 4 / Size + 1e-9))];
    }

    /// <summary>
    /// Returns the levels of the nine octaves from 63 Hz to 16 kHz between two times in seconds. They are in dB
    /// relative to the strongest octave, so all are 0 or negative.
    /// </summary>
    public static double[] GetOctaveLevels(StereoSound sound, double from, double to)
    {
        var energies = new double[9];
        for (
            int frame = (int)(from * StereoSound.FrameRate);
            frame < (int)(to * StereoSound.FrameRate);
            frame += Size * 2
        )
        {
            // The lowest bins are below the first octave.
            var levels = GetLevels(sound, frame);
            for (int bin = 4; bin < levels.Length; bin++)
            {
                int octave = (int)Math.Round(Math.Log2(bin * (double)StereoSound.FrameRate / Size / 62.5));
                if (octave is >= 0 and < 9)
                    energies[octave] += Math.Pow(10, levels[bin] / 10);
            }
        }
        double highest = energies.Max();
        return [.. energies.Select(energy => 10 * Math.Log10(energy / highest + 1e-12))];
    }

    /// <summary>Replaces values with their fast Fourier transform.</summary>
    static void Transform(Complex[] values)
    {
        // Order the values by their indexes with reversed bits. Then the transforms of 2, 4, 8 and more values can be
        // combined in place.
        for (int i = 1, reversed = 0; i < Size; i++)
        {
            int bit = Size / 2;
            for (; (reversed & bit) != 0; bit /= 2)
                reversed ^= bit;
            reversed ^= bit;
            if (i < reversed)
                (values[i], values[reversed]) = (values[reversed], values[i]);
        }
        for (int half = 1; half < Size; half *= 2)
        for (int from = 0; from < Size; from += 2 * half)
        for (int i = 0; i < half; i++)
        {
            var first = values[from + i];
            var second = values[from + i + half] * rotations[i * (Size / 2 / half)];
            values[from + i] = first + second;
            values[from + i + half] = first - second;
        }
    }
}
