namespace Velmora.Content.Sound;

/// <summary>A buffer with stereo sound. A frame is a pair of samples, one for each channel.</summary>
/// <param name="frames">Length of the sound in frames.</param>
sealed class StereoSound(int frames)
{
    /// <summary>Frames per second.</summary>
    public const int FrameRate = 48000;

    public readonly float[] Left = new float[frames];
    public readonly float[] Right = new float[frames];

    /// <summary>Length in frames.</summary>
    public int Length => Left.Length;

    public void Clear()
    {
        Array.Clear(Left);
        Array.Clear(Right);
    }

    /// <summary>Whether all samples in a range of frames are 0.</summary>
    public bool IsSilent(int start, int count)
    {
        count = Math.Min(count, Length - start);
        return !Left.AsSpan(start, count).ContainsAnyExcept(0f) && !Right.AsSpan(start, count).ContainsAnyExcept(0f);
    }

    /// <summary>Adds another sound. Frames beyond the length of this one are ignored.</summary>
    /// <param name="leftGain">Factor on the left channel.</param>
    /// <param name="rightGain">Factor on the right channel.</param>
    public void Add(StereoSound other, float leftGain, float rightGain)
    {
        int count = Math.Min(Length, other.Length);
        for (int i = 0; i < count; i++)
        {
            Left[i] += other.Left[i] * leftGain;
            Right[i] += other.Right[i] * rightGain;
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

    /// <summary>Returns a loop of a number of frames. The rest of the sound is mixed into its start.</summary>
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

    /// <summary>The largest absolute value of all samples. Values above 1 would be clipped.</summary>
    public float Peak => Math.Max(Left.Max(Math.Abs), Right.Max(Math.Abs));

    /// <summary><see cref="Peak"/> in dB. Values above 0 would be clipped.</summary>
    public double PeakLevel => 20 * Math.Log10(Peak + 1e-9);

    /// <summary>
    /// Correlation of both channels: 1 if they are equal and 0 if they are independent. If it is negative, they cancel
    /// each other on a single speaker.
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

    /// <summary>Returns the sound as 16-bit samples, alternating between left and right.</summary>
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

    /// <summary>Converts decibels to a factor.</summary>
    public static double ToFactor(double decibels) => Math.Pow(10, decibels / 20);
}
