namespace Velmora.Content.Sound;

/// <summary>A string: a short noise that runs round and round, and loses its highs on the way.</summary>
/// <param name="Ring">Seconds until a middle C has faded.</param>
/// <param name="Bright">From 0, a soft thumb, to 1, a hard pick.</param>
sealed record PluckedString(double Ring, double Bright, double Gain = 1) : IInstrument
{
    public void Play(in Stroke stroke, Stereo sound)
    {
        var dice = new Dice(stroke.Seed);
        double period = Stereo.Rate / Stroke.Frequency(stroke.Pitch);
        // The averaging below delays by "soft" frames, the rest is read between two of them.
        float soft = (float)(0.5 - 0.35 * Bright);
        int length = (int)(period - soft - 0.1);
        double part = period - soft - length;
        float between = (float)((1 - part) / (1 + part));
        var line = new float[length];
        var pick = new Filter();
        pick.Tune(1200 + 9000 * Bright * stroke.Strength + Stroke.Frequency(stroke.Pitch));
        for (int i = 0; i < length; i++)
        {
            pick.Run((float)dice.Between(-1, 1));
            line[i] = pick.Low;
        }
        float mean = line.Average();
        for (int i = 0; i < length; i++)
            line[i] -= mean;

        float keep = (float)Math.Pow(0.001, period / Stereo.Rate / (Ring * Math.Pow(2, (60 - stroke.Pitch) / 24)));
        int release = Stereo.Rate / 8;
        int frames = Math.Min(stroke.Length + release, sound.Length - stroke.Start);
        float last = 0;
        float passed = 0;
        float allpass = 0;
        float gain = (float)(Gain * stroke.Strength);
        double side = Math.Clamp((stroke.Pitch - 62) / 40, -0.5, 0.5);
        float toLeft = gain * (float)Math.Sqrt(1 - side);
        float toRight = gain * (float)Math.Sqrt(1 + side);
        for (int i = 0, at = 0; i < frames; i++, at = at + 1 == length ? 0 : at + 1)
        {
            float value = line[at];
            float smooth = value + (last - value) * soft;
            last = value;
            allpass = between * (smooth - allpass) + passed;
            passed = smooth;
            line[at] = allpass * keep;
            float fade = Math.Min(1, i / 96f) * (i < stroke.Length ? 1 : 1 - (i - stroke.Length) / (float)release);
            sound.Left[stroke.Start + i] += value * fade * toLeft;
            sound.Right[stroke.Start + i] += value * fade * toRight;
        }
    }
}
