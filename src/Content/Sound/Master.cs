namespace Velmora.Content.Sound;

/// <summary>The last step of a mix: even out, bring it to its loudness, hold the peaks.</summary>
static class Master
{
    /// <summary>LUFS. The music of the screens is quieter than the songs, which are what players came for.</summary>
    public const double SongLoudness = -14;
    public const double ScreenLoudness = -18;

    // In dB. Packing a song lifts its peaks by up to 1.2 dB, and -1 is the most that players shall hear.
    const double MaxPeak = -2.3;

    /// <summary>Brings a sound to a loudness in LUFS. A loop is treated as one that has been round before.</summary>
    public static StereoSound Finish(StereoSound mix, double loudness, bool loop = false)
    {
        int leadIn = loop ? Math.Min(mix.Length, StereoSound.FrameRate) : 0;
        var sound = new StereoSound(leadIn + mix.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            int from = (i - leadIn + mix.Length) % mix.Length;
            (sound.Left[i], sound.Right[i]) = (mix.Left[from], mix.Right[from]);
        }
        Filter.KeepRange(sound.Left, 28, 16500);
        Filter.KeepRange(sound.Right, 28, 16500);
        Compress(sound, loudness);

        // The limiter takes a little loudness away, so the second and third try aim higher.
        double gain = loudness - new Loudness(sound).Overall;
        StereoSound result = sound;
        for (int attempt = 0; attempt < 3; attempt++)
        {
            result = Limit(sound, (float)StereoSound.ToFactor(gain));
            double difference = loudness - new Loudness(result).Overall;
            if (Math.Abs(difference) < 0.15)
                break;
            gain += difference * 1.2;
        }
        var mastered = new StereoSound(mix.Length);
        Array.Copy(result.Left, leadIn, mastered.Left, 0, mix.Length);
        Array.Copy(result.Right, leadIn, mastered.Right, 0, mix.Length);
        return mastered;
    }

    /// <summary>The same for a short sound, which is only as loud as its loudest moment and needs no limiter.</summary>
    public static void Normalize(StereoSound sound, double loudness)
    {
        const double maxPeak = -2;
        sound.Scale(
            (float)
                Math.Min(
                    StereoSound.ToFactor(loudness - new Loudness(sound).Loudest),
                    StereoSound.ToFactor(maxPeak) / sound.Peak
                )
        );
    }

    /// <summary>Presses loud moments down a little, slowly, so that the mix holds together.</summary>
    static void Compress(StereoSound sound, double loudness)
    {
        sound.Scale((float)StereoSound.ToFactor(loudness - new Loudness(sound).Overall));
        double level = 0;
        double threshold = StereoSound.ToFactor(loudness + 1);
        float gain = 1;
        for (int i = 0; i < sound.Length; i++)
        {
            double power = (sound.Left[i] * sound.Left[i] + sound.Right[i] * sound.Right[i]) * 0.5;
            level += (power - level) * (power > level ? 0.0006 : 0.00012);
            if (i % 16 == 0)
            {
                double excess = Math.Sqrt(level) / threshold;
                gain = excess > 1 ? (float)Math.Pow(excess, -0.35) : 1;
            }
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }

    /// <summary>Rounds the highest peaks off, then looks 3 ms ahead and turns down in time.</summary>
    static StereoSound Limit(StereoSound sound, float gain)
    {
        const int lookahead = 144;
        float maxLevel = (float)StereoSound.ToFactor(MaxPeak);
        int length = sound.Length;
        var result = new StereoSound(length);
        var neededGains = new float[length];
        for (int i = 0; i < length; i++)
        {
            result.Left[i] = SoftClip(sound.Left[i] * gain);
            result.Right[i] = SoftClip(sound.Right[i] * gain);
            float loudest = Math.Max(Math.Abs(result.Left[i]), Math.Abs(result.Right[i]));
            neededGains[i] = loudest > maxLevel ? maxLevel / loudest : 1;
        }
        // The least gain that is needed within the next frames, then a mean over as many: it arrives exactly in time.
        var minGains = new float[length];
        var queue = new int[length];
        int head = 0;
        int tail = 0;
        for (int i = length - 1; i >= 0; i--)
        {
            while (tail > head && neededGains[queue[tail - 1]] >= neededGains[i])
                tail--;
            queue[tail++] = i;
            if (queue[head] > i + lookahead)
                head++;
            minGains[i] = neededGains[queue[head]];
        }
        double sum = lookahead;
        float currentGain = 1;
        var window = new float[lookahead];
        Array.Fill(window, 1);
        for (int i = 0; i < length; i++)
        {
            currentGain =
                minGains[i] < currentGain ? minGains[i] : currentGain + (minGains[i] - currentGain) * 0.00035f;
            sum += currentGain - window[i % lookahead];
            window[i % lookahead] = currentGain;
            float smoothGain = (float)(sum / lookahead);
            result.Left[i] *= smoothGain;
            result.Right[i] *= smoothGain;
        }
        return result;
    }

    // Straight up to 0.7, then bent towards 1.3.
    static float SoftClip(float value)
    {
        const float knee = 0.7f;
        const float range = 0.6f;
        float magnitude = Math.Abs(value);
        return magnitude <= knee ? value : Math.Sign(value) * (knee + range * MathF.Tanh((magnitude - knee) / range));
    }
}
