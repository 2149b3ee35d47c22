namespace Velmora.Content.Sound;

/// <summary>An instrument of several tones side by side behind a filter that opens with each stroke.</summary>
sealed record Synth : IInstrument
{
    const int Block = 32;

    public Waveform Waveform { get; init; } = Waveform.Saw;

    /// <summary>
    /// Tones side by side, how far apart they are in cents, and how far they are spread from the middle (0 to 1).
    /// </summary>
    public int Tones { get; init; } = 1;
    public double Detune { get; init; }
    public double Width { get; init; }

    /// <summary>
    /// Each tone begins anywhere in its period: soft and wide. Otherwise they begin together, with the same punch each
    /// time.
    /// </summary>
    public bool RandomPhases { get; init; }

    /// <summary>A sine one octave below, and breath, as parts of the whole.</summary>
    public double Sub { get; init; }
    public double Noise { get; init; }

    public Envelope Level { get; init; } = new(0.005, 0.3, 0.7, 0.12);

    /// <summary>
    /// Where the filter stands for the middle C, how many octaves its envelope lifts it, and how far it follows the
    /// pitch.
    /// </summary>
    public double Cutoff { get; init; } = 18000;
    public double FilterOctaves { get; init; }
    public Envelope FilterEnvelope { get; init; } = new(0.003, 0.25, 0, 0.2);
    public double KeyTracking { get; init; } = 0.4;
    public double Resonance { get; init; } = 0.7;

    /// <summary>Cents, reached some time after the stroke.</summary>
    public double Vibrato { get; init; }
    public double Glide { get; init; } = 0.03;

    /// <summary>Above 0 the tone is driven into a soft limit, which adds overtones.</summary>
    public double Drive { get; init; }
    public double Gain { get; init; } = 1;

    public void Play(in PlayedNote note, StereoSound sound)
    {
        var random = new SeededRandom(note.Seed);
        Span<uint> phases = stackalloc uint[Tones];
        Span<double> offsets = stackalloc double[Tones];
        for (int i = 0; i < Tones; i++)
        {
            phases[i] = !RandomPhases ? 0 : (uint)(random.Next() * uint.MaxValue);
            offsets[i] = Tones == 1 ? 0 : (2.0 * i / (Tones - 1) - 1) * Detune / 100;
        }
        Span<float> left = stackalloc float[Block];
        Span<float> right = stackalloc float[Block];
        uint subPhase = 0;
        Filter leftFilter = new();
        Filter rightFilter = new();
        double heldSeconds = note.Length / (double)StereoSound.FrameRate;
        double vibratoPhase = random.Next();
        float toneGain = (float)(Gain * note.Strength / Math.Sqrt(Tones));
        float drive = (float)(1 + Drive * 4);
        float previousLevel = 0;
        int frames = Math.Min(note.Length + (int)(Level.Release * StereoSound.FrameRate), sound.Length - note.Start);

        for (int blockStart = 0; blockStart < frames; blockStart += Block)
        {
            int count = Math.Min(Block, frames - blockStart);
            double time = blockStart / (double)StereoSound.FrameRate;
            double glide = time < Glide ? (note.GlideFrom - note.Pitch) * (1 - time / Glide) : 0;
            double vibrato =
                Vibrato / 100 * Math.Clamp((time - 0.18) * 4, 0, 1) * Waveform.GetSine(vibratoPhase + time * 5.4);
            double pitch = note.Pitch + glide + vibrato;

            left.Clear();
            right.Clear();
            for (int tone = 0; tone < Tones; tone++)
            {
                double frequency = PlayedNote.GetFrequency(pitch + offsets[tone]);
                // Neighbours go to opposite sides, and so do the two that are equally far from the middle: no side is
                // louder or higher.
                int mirror = Tones - 1 - tone;
                double side = Width * Math.Sign(mirror - tone) * (Math.Min(tone, mirror) % 2 == 0 ? 1 : -1);
                Waveform.Add(
                    Waveform.GetTable(frequency),
                    ref phases[tone],
                    Waveform.GetStep(frequency),
                    left[..count],
                    (float)Math.Sqrt(1 - side),
                    right[..count],
                    (float)Math.Sqrt(1 + side)
                );
            }
            if (Sub > 0)
                Waveform.Add(
                    Waveform.Sine.GetTable(1),
                    ref subPhase,
                    Waveform.GetStep(PlayedNote.GetFrequency(pitch - 12)),
                    left[..count],
                    (float)Sub,
                    right[..count],
                    (float)Sub
                );
            if (Noise > 0)
                for (int i = 0; i < count; i++)
                {
                    left[i] += (float)(random.Between(-1, 1) * Noise);
                    right[i] += (float)(random.Between(-1, 1) * Noise);
                }

            // A stronger stroke is brighter, not only louder.
            double octaves =
                FilterOctaves * FilterEnvelope.GetValue(time, heldSeconds)
                + (note.Strength - 0.75) * 1.2
                + (pitch - 60) / 12 * KeyTracking;
            leftFilter.SetFrequency(Cutoff * Math.Pow(2, octaves), Resonance);
            rightFilter.SetFrequency(Cutoff * Math.Pow(2, octaves), Resonance);
            float level = previousLevel;
            float nextLevel =
                toneGain * (float)Level.GetValue(time + count / (double)StereoSound.FrameRate, heldSeconds);
            float levelStep = (nextLevel - level) / count;
            for (int i = 0; i < count; i++, level += levelStep)
            {
                leftFilter.Process(left[i]);
                rightFilter.Process(right[i]);
                float leftValue = leftFilter.Low;
                float rightValue = rightFilter.Low;
                if (Drive > 0)
                    (leftValue, rightValue) = (
                        MathF.Tanh(leftValue * drive) / MathF.Sqrt(drive),
                        MathF.Tanh(rightValue * drive) / MathF.Sqrt(drive)
                    );
                sound.Left[note.Start + blockStart + i] += leftValue * level;
                sound.Right[note.Start + blockStart + i] += rightValue * level;
            }
            previousLevel = nextLevel;
        }
    }
}
