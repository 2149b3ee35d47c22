namespace Velmora.Content.Sound;

/// <summary>A string: a short noise that runs round and round, and loses its highs on the way.</summary>
/// <param name="FadeSeconds">Seconds until a middle C has faded.</param>
/// <param name="Brightness">From 0, a soft thumb, to 1, a hard pick.</param>
sealed record PluckedString(double FadeSeconds, double Brightness, double Gain = 1) : IInstrument
{
    public void Play(in PlayedNote note, StereoSound sound)
    {
        var random = new SeededRandom(note.Seed);
        double period = StereoSound.FrameRate / PlayedNote.GetFrequency(note.Pitch);
        // The averaging below delays by "soft" frames, the rest is read between two of them.
        float smoothing = (float)(0.5 - 0.35 * Brightness);
        int length = (int)(period - smoothing - 0.1);
        double fraction = period - smoothing - length;
        float allpassFactor = (float)((1 - fraction) / (1 + fraction));
        var delayLine = new float[length];
        var pickFilter = new Filter();
        pickFilter.SetFrequency(1200 + 9000 * Brightness * note.Strength + PlayedNote.GetFrequency(note.Pitch));
        for (int i = 0; i < length; i++)
        {
            pickFilter.Process((float)random.Between(-1, 1));
            delayLine[i] = pickFilter.Low;
        }
        float mean = delayLine.Average();
        for (int i = 0; i < length; i++)
            delayLine[i] -= mean;

        float feedback = (float)
            Math.Pow(0.001, period / StereoSound.FrameRate / (FadeSeconds * Math.Pow(2, (60 - note.Pitch) / 24)));
        int release = StereoSound.FrameRate / 8;
        int frames = Math.Min(note.Length + release, sound.Length - note.Start);
        float lastValue = 0;
        float lastSmooth = 0;
        float allpassValue = 0;
        float gain = (float)(Gain * note.Strength);
        double pan = Math.Clamp((note.Pitch - 62) / 40, -0.5, 0.5);
        float leftGain = gain * (float)Math.Sqrt(1 - pan);
        float rightGain = gain * (float)Math.Sqrt(1 + pan);
        for (int i = 0, position = 0; i < frames; i++, position = position + 1 == length ? 0 : position + 1)
        {
            float value = delayLine[position];
            float smooth = value + (lastValue - value) * smoothing;
            lastValue = value;
            allpassValue = allpassFactor * (smooth - allpassValue) + lastSmooth;
            lastSmooth = smooth;
            delayLine[position] = allpassValue * feedback;
            float fade = Math.Min(1, i / 96f) * (i < note.Length ? 1 : 1 - (i - note.Length) / (float)release);
            sound.Left[note.Start + i] += value * fade * leftGain;
            sound.Right[note.Start + i] += value * fade * rightGain;
        }
    }
}
