using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Content.Sound;

/// <summary>
/// One period of a tone, kept once for each reach of its overtones: none is ever above what a sample can hold, so high
/// notes stay clean.
/// </summary>
sealed class Waveform
{
    const int IndexBits = 11;
    const int Size = 1 << IndexBits;
    const int FractionBits = 32 - IndexBits;
    const double MaxFrequency = 20000;

    static readonly int[] harmonicCounts = [1, 2, 3, 4, 6, 8, 12, 16, 24, 32, 48, 64, 96, 128, 192, 256, 384, 512];
    static readonly float[] sine = [.. Enumerable.Range(0, Size + 1).Select(i => (float)Math.Sin(i * Math.Tau / Size))];

    public static readonly Waveform Sine = new(n => n == 1 ? 1 : 0);
    public static readonly Waveform Saw = new(n => 0.6 / n);
    public static readonly Waveform Square = new(n => n % 2 == 1 ? 0.8 / n : 0);
    public static readonly Waveform Triangle = new(n => n % 2 == 1 ? (n % 4 == 1 ? 0.9 : -0.9) / (n * n) : 0);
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

    // A string that a hammer strikes at an eighth of its length: the eighth overtone is missing.
    public static readonly Waveform Struck = new(n => 0.9 * Math.Abs(Math.Sin(n * Math.PI / 8)) / Math.Pow(n, 1.15));

    // A narrow pulse, as of a reed.
    public static readonly Waveform Reed = new(n => 0.7 / n * Math.Sin(n * Math.PI * 0.22));

    readonly float[][] tables;

    Waveform(Func<int, double> getVolume) =>
        tables = [.. harmonicCounts.Select(harmonicCount => CreateTable(harmonicCount, getVolume))];

    static float[] CreateTable(int harmonicCount, Func<int, double> getVolume)
    {
        var table = new float[Size + 1];
        var sineTable = Waveform.sine; // static fields are slow while the class is still being set up
        for (int harmonic = 1; harmonic <= harmonicCount; harmonic++)
        {
            float volume = (float)getVolume(harmonic);
            if (volume != 0)
                for (int i = 0; i < Size; i++)
                    table[i] += volume * sineTable[i * harmonic & Size - 1];
        }
        table[Size] = table[0];
        return table;
    }

    /// <summary>The table for a tone of so many periods a second.</summary>
    public float[] GetTable(double frequency)
    {
        int i = harmonicCounts.Length - 1;
        while (i > 0 && harmonicCounts[i] * frequency > MaxFrequency)
            i--;
        return tables[i];
    }

    /// <summary>How far a phase moves in a frame; a whole period is the whole range of the number.</summary>
    public static uint GetStep(double frequency) => (uint)(long)(frequency / StereoSound.FrameRate * 4294967296);

    public static float GetValue(float[] table, uint phase)
    {
        int index = (int)(phase >> FractionBits);
        float fraction = (int)(phase & (1u << FractionBits) - 1) * (1f / (1u << FractionBits));
        return table[index] + (table[index + 1] - table[index]) * fraction;
    }

    /// <summary>The sine of a phase that counts periods.</summary>
    public static float GetSine(double periods) => GetValue(sine, (uint)(long)(periods * 4294967296));

    /// <summary>The sine of a phase that another one pushes by so many periods.</summary>
    public static float GetSine(uint phase, float offset) => GetValue(sine, phase + (uint)(long)(offset * 4294967296f));

    /// <summary>Adds a tone to both sides and moves its phase on. Most of the time is spent here.</summary>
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
            // A phase has no more bits than the table has values, so no bound needs checking.
            ref float sample = ref Unsafe.Add(ref start, (int)(current >> FractionBits));
            float value =
                sample + (Unsafe.Add(ref sample, 1) - sample) * ((int)(current & (1u << FractionBits) - 1) * unit);
            left[i] += value * leftGain;
            right[i] += value * rightGain;
        }
        phase = current;
    }
}
