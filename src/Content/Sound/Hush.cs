namespace Velmora.Content.Sound;

/// <summary>
/// A steady soft noise, like rain behind a window. Notes that follow each other blend without a seam.
/// </summary>
/// <param name="Blend">Seconds in which one note gives way to the next.</param>
sealed record Hush(double Blend) : IInstrument
{
    public void Play(in Stroke stroke, Stereo sound)
    {
        int blend = (int)(Blend * Stereo.Rate);
        int frames = Math.Min(stroke.Length + blend, sound.Length - stroke.Start);
        for (int side = 0; side < 2; side++)
        {
            var dice = new Dice(stroke.Seed + side * 977);
            var samples = side == 0 ? sound.Left : sound.Right;
            double low = 0;
            double middle = 0;
            for (int i = 0; i < frames; i++)
            {
                double white = dice.Between(-1, 1);
                low += (white - low) * 0.008;
                middle += (white - middle) * 0.09;
                // Two noises that have nothing in common keep their sum when their energies change places.
                double level = Math.Sqrt(
                    Math.Min(1.0, i / (double)blend) * Math.Min(1.0, (stroke.Length + blend - i) / (double)blend)
                );
                samples[stroke.Start + i] += (float)(
                    (low * 2.4 + middle * 0.7 + white * 0.05) * level * stroke.Strength * 0.4
                );
            }
        }
    }
}
