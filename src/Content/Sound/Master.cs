namespace Velmora.Content.Sound;

/// <summary>Masters a finished mix: compresses it, sets its loudness and limits its peaks.</summary>
static class Master
{
    /// <summary>Loudness of songs in LUFS.</summary>
    public const double SongLoudness = -14;

    /// <summary>Loudness of the music of screens in LUFS. It stays in the background.</summary>
    public const double ScreenLoudness = -18;

    /// <summary>
    /// Maximum peak in dB. Compressing a song to Opus raises its peaks by up to 1.9 dB, and they should stay below
    /// -1 dB.
    /// </summary>
    const double MaxPeak = -3;

    /// <summary>Returns the mastered sound.</summary>
    /// <param name="loudness">Loudness of the result in LUFS.</param>
    /// <param name="loop">
    /// Whether the sound is played in a loop. If so, its end and its start are processed without a break.
    /// </param>
    public static StereoSound Finish(StereoSound mix, double loudness, bool loop = false)
    {
        // Process the last second of a loop twice: the first time brings the filters, the compressor and the limiter to
        // the state in which the loop begins again. The result doesn't contain it.
        int leadIn = loop ? Math.Min(mix.Length, StereoSound.FrameRate) : 0;
        var sound = new StereoSound(leadIn + mix.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            int from = (i - leadIn + mix.Length) % mix.Length;
            sound.Left[i] = mix.Left[from];
            sound.Right[i] = mix.Right[from];
        }
        foreach (var samples in new[] { sound.Left, sound.Right })
        {
            Filter.KeepRange(samples, 28, 16500);
            // In most mixes, melodies and chords add up around 700 Hz, and little plays around 200 Hz.
            Filter.Equalize(samples, 200, 2.5);
            Filter.Equalize(samples, 700, -3);
        }
        Compress(sound, loudness);

        // The limiter reduces the loudness a little, so raise the gain until the result is close enough.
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

    /// <summary>
    /// Sets the loudness of a short sound, measured at its loudest moment. It becomes quieter than that if its peaks
    /// would be too high.
    /// </summary>
    /// <param name="loudness">The loudness in LUFS.</param>
    public static void Normalize(StereoSound sound, double loudness)
    {
        const double maxEffectPeak = -2;
        double gain = StereoSound.ToFactor(loudness - new Loudness(sound).Loudest);
        double maxGain = StereoSound.ToFactor(maxEffectPeak) / sound.Peak;
        sound.Scale((float)Math.Min(gain, maxGain));
    }

    /// <summary>Compresses the dynamics: reduces the volume of loud passages a little.</summary>
    static void Compress(StereoSound sound, double loudness)
    {
        sound.Scale((float)StereoSound.ToFactor(loudness - new Loudness(sound).Overall));
        double level = 0;
        double threshold = StereoSound.ToFactor(loudness + 1);
        float gain = 1;
        for (int i = 0; i < sound.Length; i++)
        {
            double power = (sound.Left[i] * sound.Left[i] + sound.Right[i] * sound.Right[i]) * 0.5;
            // Follow the power quickly when it rises, and slowly when it falls.
            level += (power - level) * (power > level ? 0.0006 : 0.00012);
            if (i % 16 == 0)
            {
                double excess = Math.Sqrt(level) / threshold;
                gain = excess > 1 ? (float)Math.Pow(excess, -0.25) : 1;
            }
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }

    /// <summary>
    /// Amplifies a sound and limits its peaks. The limiter looks 3 ms ahead, so that it reduces the volume before a
    /// peak.
    /// </summary>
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
        // Find the lowest gain that is needed within the next 3 ms. Its average over 3 ms then falls smoothly, and is
        // low enough when the peak arrives.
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

    /// <summary>Softly limits a sample: values up to 0.7 stay, higher ones approach 1.3.</summary>
    static float SoftClip(float value)
    {
        const float knee = 0.7f;
        const float range = 0.6f;
        float magnitude = Math.Abs(value);
        return magnitude <= knee ? value : Math.Sign(value) * (knee + range * MathF.Tanh((magnitude - knee) / range));
    }
}
