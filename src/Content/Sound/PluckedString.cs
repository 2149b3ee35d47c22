namespace Velmora.Content.Sound;

/// <summary>
/// A plucked string by Karplus-Strong synthesis: a short pulse circulates in a delay line as long as the note's period,
/// and loses its high frequencies on the way.
/// </summary>
/// <param name="FadeSeconds">Seconds in which a middle C fades by 60 dB.</param>
/// <param name="Brightness">Hardness of the pluck, from 0 (soft, with a thumb) to 1 (hard, with a pick).</param>
sealed record PluckedString(double FadeSeconds, double Brightness, double Gain = 1) : IInstrument
{
    public void Play(in PlayedNote note, StereoSound sound)
    {
        var random = new SeededRandom(note.Seed);
        double period = StereoSound.FrameRate / PlayedNote.GetFrequency(note.Pitch);
        // The period consists of the delay line, a low-pass filter that delays by "smoothing" frames, and an all-pass
        // filter that delays by the remaining fraction of a frame.
        float smoothing = (float)(0.5 - 0.35 * Brightness);
        int length = (int)(period - smoothing - 0.1);
        double fraction = period - smoothing - length;
        float allpassFactor = (float)((1 - fraction) / (1 + fraction));
        var delayLine = new float[length];
        var pickFilter = new Filter();
        pickFilter.SetFrequency(1200 + 9000 * Brightness * note.Strength + PlayedNote.GetFrequency(note.Pitch));
        // Pluck the string with a pulse, which gives all notes the same overtones. Noise would weaken other overtones
        // in each note, so that some notes would sound hollow. The softer the pluck, the longer is the pulse.
        const int pulseStart = 12; // In frames. The sound fades in until then.
        double pulseEnd = pulseStart + length * (0.15 - 0.12 * Brightness) * random.NextBetween(0.9, 1.1);
        for (int i = 0; i < length; i++)
        {
            pickFilter.Process(i < pulseStart ? 0 : (float)Math.Clamp(pulseEnd - i, 0, 1));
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
        float noteGain = (float)(Gain * note.Strength);
        double pan = Math.Clamp((note.Pitch - 62) / 40, -0.5, 0.5);
        float leftGain = noteGain * (float)Math.Sqrt(1 - pan);
        float rightGain = noteGain * (float)Math.Sqrt(1 + pan);
        int position = 0;
        for (int i = 0; i < frames; i++)
        {
            float value = delayLine[position];
            float smooth = value + (lastValue - value) * smoothing;
            lastValue = value;
            allpassValue = allpassFactor * (smooth - allpassValue) + lastSmooth;
            lastSmooth = smooth;
            delayLine[position] = allpassValue * feedback;
            float fade =
                Math.Min(1, i / (float)pulseStart) * (i < note.Length ? 1 : 1 - (i - note.Length) / (float)release);
            sound.Left[note.Start + i] += value * fade * leftGain;
            sound.Right[note.Start + i] += value * fade * rightGain;
            position = position + 1 == length ? 0 : position + 1;
        }
    }
}
