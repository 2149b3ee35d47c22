namespace Velmora.Content.Sound;

/// <summary>
/// A voice without words: two throats side by side, shaped by the resonances of a mouth that moves as the note begins.
/// </summary>
/// <param name="Syllables">
/// Each the vowel that a note begins with and the one that it opens to, of "uoaei": "ia" is nearly "ya". Equal notes
/// get equal syllables, as in a refrain.
/// </param>
sealed record Singer(params string[] Syllables) : IInstrument
{
    const int Block = 32;

    static readonly Dictionary<char, double[]> vowels = new()
    {
        ['u'] = [370, 950, 2670, 3300],
        ['o'] = [450, 800, 2830, 3500],
        ['a'] = [850, 1220, 2810, 3800],
        ['e'] = [530, 1990, 2850, 3900],
        ['i'] = [310, 2790, 3310, 4100],
    };
    static readonly double[] levels = [1, 0.6, 0.28, 0.16];

    public double Gain { get; init; } = 1;
    public Envelope Level { get; init; } = new(0.035, 0.4, 0.85, 0.14);

    public void Play(in Stroke stroke, Stereo sound)
    {
        var dice = new Dice(stroke.Seed);
        double held = stroke.Length / (double)Stereo.Rate;
        var syllable = Syllables[(int)(stroke.Pitch * 5 + stroke.Length / 4000) % Syllables.Length];
        double[] first = vowels[syllable[0]];
        double[] then = vowels[syllable[1]];
        int frames = Math.Min(stroke.Length + (int)(Level.Release * Stereo.Rate), sound.Length - stroke.Start);
        for (int side = 0; side < 2; side++)
        {
            var samples = side == 0 ? sound.Left : sound.Right;
            double wobble = dice.Roll();
            double tune = (side - 0.5) * 0.14;
            uint phase = (uint)(dice.Roll() * uint.MaxValue);
            var mouth = new Filter[levels.Length];
            float level = 0;
            for (int at = 0; at < frames; at += Block)
            {
                int count = Math.Min(Block, frames - at);
                double time = (at + count) / (double)Stereo.Rate;
                double shake =
                    0.28 * Math.Clamp((time - 0.2) * 3, 0, 1) * Wave.ReadSine(wobble + time * (5.3 + side * 0.3));
                double slide =
                    time < 0.07
                        ? (stroke.From - stroke.Pitch - (stroke.From == stroke.Pitch ? 0.4 : 0)) * (1 - time / 0.07)
                        : 0;
                double frequency = Stroke.Frequency(stroke.Pitch + tune + shake + slide);
                double open = Math.Clamp(time / 0.12, 0, 1);
                for (int i = 0; i < mouth.Length; i++)
                {
                    double centre = first[i] + (then[i] - first[i]) * open;
                    // The first resonance is never below the note itself, as singers do it.
                    mouth[i].Tune(i == 0 ? Math.Max(centre, frequency) : centre, 5 + i * 2);
                }
                var table = Wave.Saw.For(frequency);
                uint step = Wave.Step(frequency);
                float after = (float)(Gain * stroke.Strength * Level.At(time, held));
                float rise = (after - level) / count;
                for (int i = 0; i < count; i++, phase += step, level += rise)
                {
                    float throat = Wave.Read(table, phase) + (float)dice.Between(-0.05, 0.05);
                    float voice = throat * 0.05f;
                    for (int f = 0; f < mouth.Length; f++)
                    {
                        mouth[f].Run(throat);
                        voice += mouth[f].Band * (float)levels[f] * 0.5f;
                    }
                    samples[stroke.Start + at + i] += voice * level;
                }
                level = after;
            }
        }
    }
}
