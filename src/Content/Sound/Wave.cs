using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Content.Sound;

/// <summary>
/// One period of a tone, kept once for each reach of its overtones: none is ever above what a sample can hold, so high
/// notes stay clean.
/// </summary>
sealed class Wave
{
    const int Bits = 11;
    const int Size = 1 << Bits;
    const int Rest = 32 - Bits;
    const double Highest = 20000;

    static readonly int[] reaches = [1, 2, 3, 4, 6, 8, 12, 16, 24, 32, 48, 64, 96, 128, 192, 256, 384, 512];
    static readonly float[] sine = [.. Enumerable.Range(0, Size + 1).Select(i => (float)Math.Sin(i * Math.Tau / Size))];

    public static readonly Wave Sine = new(n => n == 1 ? 1 : 0);
    public static readonly Wave Saw = new(n => 0.6 / n);
    public static readonly Wave Square = new(n => n % 2 == 1 ? 0.8 / n : 0);
    public static readonly Wave Triangle = new(n => n % 2 == 1 ? (n % 4 == 1 ? 0.9 : -0.9) / (n * n) : 0);
    public static readonly Wave Organ = new(n =>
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
    public static readonly Wave Struck = new(n => 0.9 * Math.Abs(Math.Sin(n * Math.PI / 8)) / Math.Pow(n, 1.15));

    // A narrow pulse, as of a reed.
    public static readonly Wave Reed = new(n => 0.7 / n * Math.Sin(n * Math.PI * 0.22));

    readonly float[][] tables;

    Wave(Func<int, double> overtone) => tables = [.. reaches.Select(reach => Build(reach, overtone))];

    static float[] Build(int reach, Func<int, double> overtone)
    {
        var table = new float[Size + 1];
        var sine = Wave.sine; // static fields are slow while the class is still being set up
        for (int n = 1; n <= reach; n++)
        {
            float strength = (float)overtone(n);
            if (strength != 0)
                for (int i = 0; i < Size; i++)
                    table[i] += strength * sine[i * n & Size - 1];
        }
        table[Size] = table[0];
        return table;
    }

    /// <summary>The table for a tone of so many periods a second.</summary>
    public float[] For(double frequency)
    {
        int i = reaches.Length - 1;
        while (i > 0 && reaches[i] * frequency > Highest)
            i--;
        return tables[i];
    }

    /// <summary>How far a phase moves in a frame; a whole period is the whole range of the number.</summary>
    public static uint Step(double frequency) => (uint)(long)(frequency / Stereo.Rate * 4294967296);

    public static float Read(float[] table, uint phase)
    {
        int at = (int)(phase >> Rest);
        float part = (int)(phase & (1u << Rest) - 1) * (1f / (1u << Rest));
        return table[at] + (table[at + 1] - table[at]) * part;
    }

    /// <summary>The sine of a phase that counts periods.</summary>
    public static float ReadSine(double periods) => Read(sine, (uint)(long)(periods * 4294967296));

    /// <summary>The sine of a phase that another one pushes by so many periods.</summary>
    public static float ReadSine(uint phase, float push) => Read(sine, phase + (uint)(long)(push * 4294967296f));

    /// <summary>Adds a tone to both sides and moves its phase on. Most of the time is spent here.</summary>
    public static void Add(
        float[] table,
        ref uint phase,
        uint step,
        Span<float> left,
        float toLeft,
        Span<float> right,
        float toRight
    )
    {
        const float unit = 1f / (1u << Rest);
        ref float first = ref MemoryMarshal.GetArrayDataReference(table);
        uint now = phase;
        for (int i = 0; i < left.Length && i < right.Length; i++, now += step)
        {
            // A phase has no more bits than the table has values, so no bound needs checking.
            ref float at = ref Unsafe.Add(ref first, (int)(now >> Rest));
            float value = at + (Unsafe.Add(ref at, 1) - at) * ((int)(now & (1u << Rest) - 1) * unit);
            left[i] += value * toLeft;
            right[i] += value * toRight;
        }
        phase = now;
    }
}
