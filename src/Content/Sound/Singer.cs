namespace Velmora.Content.Sound;

/// <summary>
/// A singing voice without words. Filters imitate the resonances of the mouth for each vowel. The left and the right
/// channel have slightly different voices.
/// </summary>
/// <param name="Syllables">
/// The syllables that the voice sings, each as two of the vowels "uoaei": a note starts with the first one and changes
/// to the second one, so "ia" sounds like "ya". Notes of equal pitch and length get the same syllable.
/// </param>
sealed record Singer(params string[] Syllables) : IInstrument
{
    /// <summary>Number of frames after which pitch, volume and vowel are calculated again.</summary>
    const int Block = 32;

    /// <summary>The resonance frequencies of each vowel in Hz.</summary>
    static readonly Dictionary<char, double[]> vowelResonances = new()
    {
        ['u'] = [370, 950, 2670, 3300],
        ['o'] = [450, 800, 2830, 3500],
        ['a'] = [850, 1220, 2810, 3800],
        ['e'] = [530, 1990, 2850, 3900],
        ['i'] = [310, 2790, 3310, 4100],
    };

    /// <summary>Volumes of the four resonances.</summary>
    static readonly double[] resonanceLevels = [1, 0.6, 0.28, 0.16];

    public double Gain { get; init; } = 1;
    public Envelope Level { get; init; } = new(0.035, 0.4, 0.85, 0.14);

    public void Play(in PlayedNote note, StereoSound sound)
    {
        var random = new SeededRandom(note.Seed);
        double heldSeconds = note.Length / (double)StereoSound.FrameRate;
        var syllable = Syllables[(int)(note.Pitch * 5 + note.Length / 4000) % Syllables.Length];
        double[] startVowel = vowelResonances[syllable[0]];
        double[] endVowel = vowelResonances[syllable[1]];
        int frames = Math.Min(note.Length + (int)(Level.Release * StereoSound.FrameRate), sound.Length - note.Start);
        // Both channels start in phase. Otherwise they would cancel each other on a single speaker during short notes.
        uint startPhase = (uint)(random.Next() * uint.MaxValue);
        for (int channel = 0; channel < 2; channel++)
        {
            var samples = channel == 0 ? sound.Left : sound.Right;
            double vibratoPhase = random.Next();
            double detune = (channel - 0.5) * 0.14;
            uint phase = startPhase;
            var resonances = new Filter[resonanceLevels.Length];
            float currentLevel = 0;
            for (int blockStart = 0; blockStart < frames; blockStart += Block)
            {
                int count = Math.Min(Block, frames - blockStart);
                double time = (blockStart + count) / (double)StereoSound.FrameRate;
                double vibrato =
                    0.28
                    * Math.Clamp((time - 0.2) * 3, 0, 1)
                    * Waveform.GetSine(vibratoPhase + time * (5.3 + channel * 0.3));
                // Reach the pitch within 70 ms, from that of the previous note or from a little below.
                double startOffset = note.GlideFrom - note.Pitch - (note.GlideFrom == note.Pitch ? 0.4 : 0);
                double glide = time < 0.07 ? startOffset * (1 - time / 0.07) : 0;
                double frequency = PlayedNote.GetFrequency(note.Pitch + detune + vibrato + glide);
                double vowelPosition = Math.Clamp(time / 0.12, 0, 1);
                for (int i = 0; i < resonances.Length; i++)
                {
                    double resonance = startVowel[i] + (endVowel[i] - startVowel[i]) * vowelPosition;
                    // Keep the first resonance from falling below the note's own frequency, as singers do.
                    resonances[i].SetFrequency(i == 0 ? Math.Max(resonance, frequency) : resonance, 5 + i * 2);
                }
                var table = Waveform.Saw.GetTable(frequency);
                uint step = Waveform.GetStep(frequency);
                float nextLevel = (float)(Gain * note.Strength * Level.GetValue(time, heldSeconds));
                float levelStep = (nextLevel - currentLevel) / count;
                for (int i = 0; i < count; i++, phase += step, currentLevel += levelStep)
                {
                    float throat = Waveform.GetValue(table, phase) + (float)random.NextBetween(-0.05, 0.05);
                    float voice = throat * 0.05f;
                    for (int index = 0; index < resonances.Length; index++)
                    {
                        resonances[index].Process(throat);
                        voice += resonances[index].Band * (float)resonanceLevels[index] * 0.5f;
                    }
                    samples[note.Start + blockStart + i] += voice * currentLevel;
                }
                currentLevel = nextLevel;
            }
        }
    }
}
