namespace Velmora.Content.Sound;

/// <summary>Sound in the making: two channels at 48,000 frames a second.</summary>
sealed class StereoSound(int frames)
{
    public const int FrameRate = 48000;

    public readonly float[] Left = new float[frames];
    public readonly float[] Right = new float[frames];

    public int Length => Left.Length;

    public void Clear()
    {
        Array.Clear(Left);
        Array.Clear(Right);
    }

    public bool IsSilent(int start, int count)
    {
        count = Math.Min(count, Length - start);
        return !Left.AsSpan(start, count).ContainsAnyExcept(0f) && !Right.AsSpan(start, count).ContainsAnyExcept(0f);
    }

    /// <summary>Adds another sound, which may be shorter or longer.</summary>
    public void Add(StereoSound other, float left, float right)
    {
        int count = Math.Min(Length, other.Length);
        for (int i = 0; i < count; i++)
        {
            Left[i] += other.Left[i] * left;
            Right[i] += other.Right[i] * right;
        }
    }

    public void Scale(float gain)
    {
        for (int i = 0; i < Length; i++)
        {
            Left[i] *= gain;
            Right[i] *= gain;
        }
    }

    /// <summary>Cuts the sound to a loop: what rings on after its end is mixed into its start.</summary>
    public StereoSound ToLoop(int length)
    {
        var loop = new StereoSound(length);
        for (int i = 0; i < Length; i++)
        {
            loop.Left[i % length] += Left[i];
            loop.Right[i % length] += Right[i];
        }
        return loop;
    }

    public float Peak => Math.Max(Left.Max(Math.Abs), Right.Max(Math.Abs));

    /// <summary>The highest sample in dB; 0 is full.</summary>
    public double PeakLevel => 20 * Math.Log10(Peak + 1e-9);

    /// <summary>
    /// How alike both sides are: 1 is the same, 0 has nothing in common, below 0 they cancel each other on a single
    /// speaker.
    /// </summary>
    public double Correlation
    {
        get
        {
            double both = 0;
            double left = 1e-12;
            double right = 1e-12;
            for (int i = 0; i < Length; i++)
            {
                both += Left[i] * Right[i];
                left += Left[i] * Left[i];
                right += Right[i] * Right[i];
            }
            return both / Math.Sqrt(left * right);
        }
    }

    /// <summary>The sound as a file holds it: 16 bit, left and right in turn.</summary>
    public short[] ToSamples()
    {
        var samples = new short[Length * 2];
        for (int i = 0; i < Length; i++)
        {
            samples[2 * i] = ToSample(Left[i]);
            samples[2 * i + 1] = ToSample(Right[i]);
        }
        return samples;

        static short ToSample(float value) => (short)Math.Round(Math.Clamp(value, -1, 1) * short.MaxValue);
    }

    public static double ToFactor(double decibels) => Math.Pow(10, decibels / 20);
}
