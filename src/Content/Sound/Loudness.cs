namespace Velmora.Content.Sound;

/// <summary>
/// Measures the perceived loudness of a sound in LUFS, as defined by ITU-R BS.1770: high frequencies count more, and
/// pauses don't count.
/// </summary>
sealed class Loudness
{
    /// <summary>Length of a measurement in frames: a tenth of a second.</summary>
    const int BlockLength = StereoSound.FrameRate / 10;

    /// <summary>The filtered energy of each tenth of a second.</summary>
    readonly double[] energies;

    public Loudness(StereoSound sound)
    {
        energies = new double[Math.Max(1, sound.Length / BlockLength)];
        foreach (var samples in new[] { sound.Left, sound.Right })
        {
            double a1 = 0;
            double a2 = 0;
            double b1 = 0;
            double b2 = 0;
            for (int block = 0; block < energies.Length; block++)
            {
                if (sound.IsSilent(block * BlockLength, BlockLength))
                    continue;
                double energy = 0;
                int start = block * BlockLength;
                int end = Math.Min(start + BlockLength, samples.Length);
                foreach (float sample in samples.AsSpan(start..end))
                {
                    // Two filters of the standard, for 48 kHz: one lifts high frequencies by 4 dB, the other one
                    // removes low frequencies.
                    double a0 = sample + 1.69065929318241 * a1 - 0.73248077421585 * a2;
                    double shelved = 1.53512485958697 * a0 - 2.69169618940638 * a1 + 1.19839281085285 * a2;
                    a2 = a1;
                    a1 = a0;
                    double b0 = shelved + 1.99004745483398 * b1 - 0.99007225036621 * b2;
                    double value = b0 - 2 * b1 + b2;
                    b2 = b1;
                    b1 = b0;
                    energy += value * value;
                }
                energies[block] += energy / BlockLength;
            }
        }
    }

    /// <summary>Loudness of the whole sound.</summary>
    public double Overall => Between(0, double.MaxValue);

    /// <summary>
    /// Returns the loudness between two times in seconds. Blocks of 0.4 s that are much quieter than the rest don't
    /// count.
    /// </summary>
    public double Between(double from, double to)
    {
        var blocks = new List<double>();
        for (int i = (int)(from * 10); i + 4 <= energies.Length && i + 4 <= to * 10; i++)
            blocks.Add(energies.AsSpan(i, 4).ToArray().Average());
        // The limits of the standard: -70 LUFS, and then 10 dB below the average of the remaining blocks.
        var audible = blocks.Where(energy => Level(energy) > -70).ToList();
        if (audible.Count == 0)
            return Level(0);
        double gate = Level(audible.Average()) - 10;
        return Level(audible.Where(energy => Level(energy) > gate).Average());
    }

    /// <summary>Loudness of the loudest tenth of a second, which matters for short sounds.</summary>
    public double Loudest => Levels.Max();

    /// <summary>Loudness of each tenth of a second.</summary>
    public IEnumerable<double> Levels => energies.Select(Level);

    static double Level(double energy) => -0.691 + 10 * Math.Log10(energy + 1e-12);
}
