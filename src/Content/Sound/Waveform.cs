using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Content.Sound;

/// <summary>
/// A waveform, stored as tables of one period. Each table has a different number of harmonics, so that there is one
/// without aliasing for each frequency.
/// </summary>
sealed class Waveform
{
    // A phase is a 32-bit number whose whole range is one period. Its upper bits are the index into a table; the lower
    // bits are used to interpolate between two values.
    const int IndexBits = 11;
    const int Size = 1 << IndexBits;
    const int FractionBits = 32 - IndexBits;
    const long PhasesPerPeriod = 1L << 32;

    /// <summary>Maximum frequency of a harmonic in Hz.</summary>
    const double MaxFrequency = 20000;

    /// <summary>Number of harmonics in each table.</summary>
    static readonly int[] harmonicCounts = [1, 2, 3, 4, 6, 8, 12, 16, 24, 32, 48, 64, 96, 128, 192, 256, 384, 512];
    static readonly float[] sine = [.. Enumerable.Range(0, Size + 1).Select(i => (float)Math.Sin(i * Math.Tau / Size))];

    public static readonly Waveform Sine = new(n => n == 1 ? 1 : 0);
    public static readonly Waveform Saw = new(n => 0.6 / n);
    public static readonly Waveform Square = new(n => n % 2 == 1 ? 0.8 / n : 0);
    public static readonly Waveform Triangle = new(n =>
        (n % 4) switch
        {
            1 => 0.9 / (n * n),
            3 => -0.9 / (n * n),
            _ => 0,
        }
    );
    public static readonly Waveform Organ = new(n =>
        n switch
        {
            1 => 0.5,
            2 => 0.35,
            3 => 0.2,
            4 => 0.15,
            6 => 0.08,
            8 => 0.05,
            _ => 0,
        }
    );

    /// <summary>
    /// A piano string. The hammer strikes it at an eighth of its length, so every eighth harmonic is missing.
    /// </summary>
    public static readonly Waveform Struck = new(n => 0.9 * Math.Abs(Math.Sin(n * Math.PI / 8)) / Math.Pow(n, 1.15));

    /// <summary>A soft tone with all harmonics, for flutes and deep basses.</summary>
    public static readonly Waveform Round = new(n => 0.8 / Math.Pow(n, 1.2));

    /// <summary>A narrow pulse, which sounds like a reed instrument.</summary>
    public static readonly Waveform Reed = new(n => 0.7 / n * Math.Sin(n * Math.PI * 0.22));

    readonly float[][] tables;

    /// <param name="getVolume">Returns the volume of a harmonic. The first harmonic is the note itself.</param>
    Waveform(Func<int, double> getVolume) =>
        tables = [.. harmonicCounts.Select(harmonicCount => CreateTable(harmonicCount, getVolume))];

    static float[] CreateTable(int harmonicCount, Func<int, double> getVolume)
    {
        var table = new float[Size + 1];
        var sineTable = sine; // Access to static fields is slow until the static initialization is complete.
        for (int harmonic = 1; harmonic <= harmonicCount; harmonic++)
        {
            float volume = (float)getVolume(harmonic);
            if (volume != 0)
                for (int i = 0; i < Size; i++)
                    table[i] += volume * sineTable[(i * harmonic) & (Size - 1)];
        }
        table[Size] = table[0];
        return table;
    }

    /// <summary>
    /// Returns the table for a frequency in Hz: the one with the most harmonics that causes no aliasing.
    /// </summary>
    public float[] GetTable(double frequency)
    {
        int i = harmonicCounts.Length - 1;
        while (i > 0 && harmonicCounts[i] * frequency > MaxFrequency)
            i--;
        return tables[i];
    }

    /// <summary>Returns by how much a phase increases with each frame at a frequency in Hz.</summary>
    public static uint GetStep(double frequency) => (uint)(long)(frequency / StereoSound.FrameRate * PhasesPerPeriod);

    /// <summary>Returns the value of a table at a phase.</summary>
    public static float GetValue(float[] table, uint phase)
    {
        int index = (int)(phase >> FractionBits);
        float fraction = (int)(phase & ((1u << FractionBits) - 1)) * (1f / (1u << FractionBits));
        return table[index] + (table[index + 1] - table[index]) * fraction;
    }

    /// <summary>Returns the sine of a phase in periods.</summary>
    public static float GetSine(double periods) => GetValue(sine, (uint)(long)(periods * PhasesPerPeriod));

    /// <summary>Returns the sine of a phase that is shifted by a number of periods.</summary>
    public static float GetSine(uint phase, float offset) =>
        GetValue(sine, phase + (uint)(long)(offset * PhasesPerPeriod));

    /// <summary>
    /// Adds a tone to both channels and advances its phase. Rendering music spends most of its time here, so this
    /// avoids bounds checks.
    /// </summary>
    /// <param name="step">Increase of the phase with each frame.</param>
    /// <param name="leftGain">Volume in the left channel.</param>
    /// <param name="rightGain">Volume in the right channel.</param>
    public static void Add(
        float[] table,
        ref uint phase,
        uint step,
        Span<float> left,
        float leftGain,
        Span<float> right,
        float rightGain
    )
    {
        const float unit = 1f / (1u << FractionBits);
        ref float start = ref MemoryMarshal.GetArrayDataReference(table);
        uint current = phase;
        for (int i = 0; i < left.Length && i < right.Length; i++, current += step)
        {
            // The upper bits of a phase are always a valid index, and the table has an additional value at its end.
            ref float sample = ref Unsafe.Add(ref start, (int)(current >> FractionBits));
            float value =
                sample + (Unsafe.Add(ref sample, 1) - sample) * ((int)(current & ((1u << FractionBits) - 1)) * unit);
            left[i] += value * leftGain;
            right[i] += value * rightGain;
        }
        phase = current;
    }
}
