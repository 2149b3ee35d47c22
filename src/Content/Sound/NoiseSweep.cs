namespace Velmora.Content.Sound;

/// <summary>
/// Noise whose frequency rises or falls for the whole length of a note, for transitions between sections.
/// </summary>
/// <param name="From">Frequency in Hz at the start.</param>
/// <param name="To">Frequency in Hz at the end.</param>
/// <param name="Tone">Volume of an additional tone, two octaves below the noise.</param>
sealed record NoiseSweep(double From, double To, double Gain, double Tone = 0) : IInstrument
{
    public void Play(in PlayedNote note, StereoSound sound)
    {
        var random = new SeededRandom(note.Seed);
        Filter left = new();
        Filter right = new();
        int fadeLength = StereoSound.FrameRate / 20;
        int frames = Math.Min(note.Length + fadeLength, sound.Length - note.Start);
        double phase = 0;
        bool isRising = To > From;
        for (int i = 0; i < frames; i++)
        {
            double progress = Math.Min(1, i / (double)note.Length);
            double frequency = From * Math.Pow(To / From, progress);
            if (i % 32 == 0)
            {
                left.SetFrequency(frequency, 1.6);
                right.SetFrequency(frequency * 1.12, 1.6);
            }
            left.Process((float)random.NextBetween(-1, 1));
            right.Process((float)random.NextBetween(-1, 1));
            phase += frequency * 0.25 / StereoSound.FrameRate;
            // A rising sweep swells until its end. A falling one starts at once and fades.
            double attack = Math.Min(1, i / 200.0);
            double swell = isRising ? progress * progress : (1 - progress) * (1 - progress) * attack;
            double fadeOut = Math.Min(1, (frames - i) / (double)fadeLength);
            double level = Gain * note.Strength * swell * fadeOut;
            double toneValue = Tone * Waveform.GetSine(phase);
            sound.Left[note.Start + i] += (float)(level * (left.Band + toneValue));
            sound.Right[note.Start + i] += (float)(level * (right.Band + toneValue));
        }
    }
}
