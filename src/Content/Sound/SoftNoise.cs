namespace Velmora.Content.Sound;

/// <summary>
/// A steady soft noise, like distant rain. Notes that follow each other are cross-faded, so that the noise never
/// pauses.
/// </summary>
/// <param name="FadeSeconds">Length of the cross-fade in seconds.</param>
sealed record SoftNoise(double FadeSeconds) : IInstrument
{
    public void Play(in PlayedNote note, StereoSound sound)
    {
        int fadeLength = (int)(FadeSeconds * StereoSound.FrameRate);
        int frames = Math.Min(note.Length + fadeLength, sound.Length - note.Start);
        for (int channel = 0; channel < 2; channel++)
        {
            var random = new SeededRandom(note.Seed + channel * 977);
            var samples = channel == 0 ? sound.Left : sound.Right;
            double low = 0;
            double medium = 0;
            for (int i = 0; i < frames; i++)
            {
                double white = random.NextBetween(-1, 1);
                low += (white - low) * 0.008;
                medium += (white - medium) * 0.09;
                // The square root keeps the sum of two independent noises equally loud during the cross-fade.
                double level = Math.Sqrt(
                    Math.Min(1.0, i / (double)fadeLength)
                        * Math.Min(1.0, (note.Length + fadeLength - i) / (double)fadeLength)
                );
                samples[note.Start + i] += (float)(
                    (low * 2.4 + medium * 0.7 + white * 0.05) * level * note.Strength * 0.4
                );
            }
        }
    }
}
