namespace Velmora.Content.Sound;

/// <summary>What stands around the instruments: a room, an echo in time with the song, a chorus that widens.</summary>
static class Space
{
    /// <summary>Puts a dry sound into a room; the share says how much of the room is heard.</summary>
    public static void Around(Stereo sound, float share, double seconds)
    {
        var room = new Stereo(sound.Length);
        room.Add(sound, share, share);
        Room(room, seconds);
        sound.Add(room, 1, 1);
    }

    /// <summary>A room: eight paths of different lengths that feed each other, duller with each round.</summary>
    public static void Room(Stereo sound, double seconds)
    {
        int[] lengths = [1423, 1657, 1931, 2179, 2503, 2819, 3109, 3511];
        Blur(sound.Left, 863, 613, 337, 211);
        Blur(sound.Right, 907, 571, 353, 229);
        var lines = lengths.Select(length => new float[length]).ToArray();
        var keeps = lengths.Select(length => (float)Math.Pow(0.001, length / (seconds * Stereo.Rate))).ToArray();
        var at = new int[8];
        Span<float> dull = stackalloc float[8];
        Span<float> mixed = stackalloc float[8];
        for (int i = 0; i < sound.Length; i++)
        {
            for (int p = 0; p < 8; p++)
                mixed[p] = dull[p] += (lines[p][at[p]] * keeps[p] - dull[p]) * 0.62f;
            float left = sound.Left[i];
            float right = sound.Right[i];
            sound.Left[i] = (mixed[0] - mixed[2] + mixed[4] - mixed[6]) * 0.4f;
            sound.Right[i] = (mixed[1] - mixed[3] + mixed[5] - mixed[7]) * 0.4f;
            // Sums and differences in three rounds: every path feeds every other one, and no energy is won or lost.
            for (int apart = 1; apart < 8; apart *= 2)
            for (int p = 0; p < 8; p++)
                if ((p & apart) == 0)
                    (mixed[p], mixed[p + apart]) = (mixed[p] + mixed[p + apart], mixed[p] - mixed[p + apart]);
            for (int p = 0; p < 8; p++)
            {
                lines[p][at[p]] = (p % 2 == 0 ? left : right) + mixed[p] * 0.35355339f;
                at[p] = at[p] + 1 == lengths[p] ? 0 : at[p] + 1;
            }
        }
        Filter.Keep(sound.Left, 220);
        Filter.Keep(sound.Right, 220);
    }

    /// <summary>Spreads each moment over a few hundredths of a second without changing its colour.</summary>
    static void Blur(float[] samples, params int[] lengths)
    {
        foreach (int length in lengths)
        {
            var line = new float[length];
            for (int i = 0, at = 0; i < samples.Length; i++, at = at + 1 == length ? 0 : at + 1)
            {
                float input = samples[i] + line[at] * 0.6f;
                samples[i] = line[at] - input * 0.6f;
                line[at] = input;
            }
        }
    }

    /// <summary>An echo that goes from side to side, thinner each time.</summary>
    public static void Echo(Stereo sound, double seconds, float keep = 0.42f)
    {
        int length = Math.Max(1, (int)(seconds * Stereo.Rate));
        int at = 0;
        float[] left = new float[length];
        float[] right = new float[length];
        Filter high = new();
        Filter low = new();
        high.Tune(350);
        low.Tune(4800);
        for (int i = 0; i < sound.Length; i++)
        {
            float l = left[at];
            float r = right[at];
            high.Run((sound.Left[i] + sound.Right[i]) * 0.5f + r * keep);
            low.Run(high.High);
            left[at] = low.Low;
            right[at] = l * 0.9f;
            (sound.Left[i], sound.Right[i]) = (l, r);
            if (++at == length)
                at = 0;
        }
    }

    /// <summary>
    /// Mixes each side with a copy of itself whose delay sways, so that one instrument sounds like several.
    /// </summary>
    public static void Chorus(Stereo sound, float amount)
    {
        Sway(sound.Left, 0);
        Sway(sound.Right, 0.25);

        void Sway(float[] samples, double phase)
        {
            const int size = 2048;
            var line = new float[size];
            for (int i = 0; i < samples.Length; i++)
            {
                line[i & size - 1] = samples[i];
                double delay = 620 + 190 * Wave.ReadSine(phase + i * 0.55 / Stereo.Rate);
                double whole = Math.Floor(delay);
                int from = i - (int)whole;
                float near = line[from & size - 1];
                float far = line[from - 1 & size - 1];
                samples[i] =
                    samples[i] * (1 - amount * 0.3f) + (near + (far - near) * (float)(delay - whole)) * amount * 0.7f;
            }
        }
    }
}
