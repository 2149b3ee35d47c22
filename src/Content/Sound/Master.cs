namespace Velmora.Content.Sound;

/// <summary>The last step of a mix: even out, bring it to its loudness, hold the peaks.</summary>
static class Master
{
    /// <summary>LUFS. The music of the screens is quieter than the songs, which are what players came for.</summary>
    public const double Song = -14;
    public const double Screen = -18;

    // In dB. Packing a song lifts its peaks by up to 1.2 dB, and -1 is the most that players shall hear.
    const double HighestPeak = -2.3;

    /// <summary>Brings a sound to a loudness in LUFS. A loop is treated as one that has been round before.</summary>
    public static Stereo Finish(Stereo mix, double loudness, bool loop = false)
    {
        int before = loop ? Math.Min(mix.Length, Stereo.Rate) : 0;
        var sound = new Stereo(before + mix.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            int from = (i - before + mix.Length) % mix.Length;
            (sound.Left[i], sound.Right[i]) = (mix.Left[from], mix.Right[from]);
        }
        Filter.Keep(sound.Left, 28, 16500);
        Filter.Keep(sound.Right, 28, 16500);
        Even(sound, loudness);

        // The limiter takes a little loudness away, so the second and third try aim higher.
        double gain = loudness - new Loudness(sound).Whole;
        Stereo result = sound;
        for (int tries = 0; tries < 3; tries++)
        {
            result = Limit(sound, (float)Stereo.Gain(gain));
            double missing = loudness - new Loudness(result).Whole;
            if (Math.Abs(missing) < 0.15)
                break;
            gain += missing * 1.2;
        }
        var done = new Stereo(mix.Length);
        Array.Copy(result.Left, before, done.Left, 0, mix.Length);
        Array.Copy(result.Right, before, done.Right, 0, mix.Length);
        return done;
    }

    /// <summary>The same for a short sound, which is only as loud as its loudest moment and needs no limiter.</summary>
    public static void Level(Stereo sound, double loudness)
    {
        const double highest = -2;
        sound.Scale(
            (float)Math.Min(Stereo.Gain(loudness - new Loudness(sound).Highest), Stereo.Gain(highest) / sound.Peak)
        );
    }

    /// <summary>Presses loud moments down a little, slowly, so that the mix holds together.</summary>
    static void Even(Stereo sound, double loudness)
    {
        sound.Scale((float)Stereo.Gain(loudness - new Loudness(sound).Whole));
        double level = 0;
        double threshold = Stereo.Gain(loudness + 1);
        float gain = 1;
        for (int i = 0; i < sound.Length; i++)
        {
            double now = (sound.Left[i] * sound.Left[i] + sound.Right[i] * sound.Right[i]) * 0.5;
            level += (now - level) * (now > level ? 0.0006 : 0.00012);
            if (i % 16 == 0)
            {
                double over = Math.Sqrt(level) / threshold;
                gain = over > 1 ? (float)Math.Pow(over, -0.35) : 1;
            }
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }

    /// <summary>Rounds the highest peaks off, then looks 3 ms ahead and turns down in time.</summary>
    static Stereo Limit(Stereo sound, float gain)
    {
        const int ahead = 144;
        float peak = (float)Stereo.Gain(HighestPeak);
        int length = sound.Length;
        var result = new Stereo(length);
        var needed = new float[length];
        for (int i = 0; i < length; i++)
        {
            result.Left[i] = Round(sound.Left[i] * gain);
            result.Right[i] = Round(sound.Right[i] * gain);
            float high = Math.Max(Math.Abs(result.Left[i]), Math.Abs(result.Right[i]));
            needed[i] = high > peak ? peak / high : 1;
        }
        // The least gain that is needed within the next frames, then a mean over as many: it arrives exactly in time.
        var least = new float[length];
        var queue = new int[length];
        int head = 0;
        int tail = 0;
        for (int i = length - 1; i >= 0; i--)
        {
            while (tail > head && needed[queue[tail - 1]] >= needed[i])
                tail--;
            queue[tail++] = i;
            if (queue[head] > i + ahead)
                head++;
            least[i] = needed[queue[head]];
        }
        double sum = ahead;
        float held = 1;
        var window = new float[ahead];
        Array.Fill(window, 1);
        for (int i = 0; i < length; i++)
        {
            held = least[i] < held ? least[i] : held + (least[i] - held) * 0.00035f;
            sum += held - window[i % ahead];
            window[i % ahead] = held;
            float now = (float)(sum / ahead);
            result.Left[i] *= now;
            result.Right[i] *= now;
        }
        return result;
    }

    // Straight up to 0.7, then bent towards 1.3.
    static float Round(float value)
    {
        const float knee = 0.7f;
        const float room = 0.6f;
        float high = Math.Abs(value);
        return high <= knee ? value : Math.Sign(value) * (knee + room * MathF.Tanh((high - knee) / room));
    }
}
