namespace Velmora.Content.Sound;

/// <summary>
/// A synthesizer: several slightly detuned tones go through a low-pass filter that opens with each note.
/// </summary>
sealed record Synth : IInstrument
{
    /// <summary>Number of frames after which pitch, volume and filter are calculated again.</summary>
    const int Block = 32;

    public Waveform Waveform { get; init; } = Waveform.Saw;

    /// <summary>Number of tones that sound together.</summary>
    public int Tones { get; init; } = 1;

    /// <summary>Maximum difference between the pitch of a tone and that of the note, in cents.</summary>
    public double Detune { get; init; }

    /// <summary>How far the tones are spread between left and right, from 0 to 1.</summary>
    public double Width { get; init; }

    /// <summary>
    /// Whether the tones start at random phases, which sounds soft and wide. Otherwise they start together, which gives
    /// each note the same hard attack.
    /// </summary>
    public bool RandomPhases { get; init; }

    /// <summary>Volume of additional noise.</summary>
    public double Noise { get; init; }

    /// <summary>Defines how the volume changes during a note.</summary>
    public Envelope Level { get; init; } = new(0.005, 0.3, 0.7, 0.12);

    /// <summary>Frequency of the filter in Hz for the middle C.</summary>
    public double Cutoff { get; init; } = 18000;

    /// <summary>Number of octaves by which <see cref="FilterEnvelope"/> raises the filter's frequency.</summary>
    public double FilterOctaves { get; init; }

    /// <summary>Defines how the filter's frequency changes during a note.</summary>
    public Envelope FilterEnvelope { get; init; } = new(0.003, 0.25, 0, 0.2);

    /// <summary>Octaves by which the filter's frequency rises with each octave of the note.</summary>
    public double KeyTracking { get; init; } = 0.4;

    /// <summary>Emphasis of the filter's own frequency. At 0.7 there is none.</summary>
    public double Resonance { get; init; } = 0.7;

    /// <summary>Strength of the vibrato in cents. It starts a little after the note.</summary>
    public double Vibrato { get; init; }

    /// <summary>Seconds in which a tied note glides from the pitch of the previous one.</summary>
    public double Glide { get; init; } = 0.03;

    /// <summary>Amount of distortion, which adds overtones.</summary>
    public double Drive { get; init; }
    public double Gain { get; init; } = 1;

    public void Play(in PlayedNote note, StereoSound sound)
    {
        var random = new SeededRandom(note.Seed);
        Span<uint> phases = stackalloc uint[Tones];
        Span<double> offsets = stackalloc double[Tones];
        for (int i = 0; i < Tones; i++)
        {
            phases[i] = RandomPhases ? (uint)(random.Next() * uint.MaxValue) : 0;
            offsets[i] = Tones == 1 ? 0 : (2.0 * i / (Tones - 1) - 1) * Detune / 100;
        }
        Span<float> left = stackalloc float[Block];
        Span<float> right = stackalloc float[Block];
        Filter leftFilter = new();
        Filter rightFilter = new();
        double heldSeconds = note.Length / (double)StereoSound.FrameRate;
        double vibratoPhase = random.Next();
        float toneGain = (float)(Gain * note.Strength / Math.Sqrt(Tones));
        float driveGain = (float)(1 + Drive * 4);
        float previousLevel = 0;
        int frames = Math.Min(note.Length + (int)(Level.Release * StereoSound.FrameRate), sound.Length - note.Start);

        for (int blockStart = 0; blockStart < frames; blockStart += Block)
        {
            int count = Math.Min(Block, frames - blockStart);
            double time = blockStart / (double)StereoSound.FrameRate;
            double glideOffset = time < Glide ? (note.GlideFrom - note.Pitch) * (1 - time / Glide) : 0;
            double vibratoOffset =
                Vibrato / 100 * Math.Clamp((time - 0.18) * 4, 0, 1) * Waveform.GetSine(vibratoPhase + time * 5.4);
            double pitch = note.Pitch + glideOffset + vibratoOffset;

            left.Clear();
            right.Clear();
            for (int tone = 0; tone < Tones; tone++)
            {
                double frequency = PlayedNote.GetFrequency(pitch + offsets[tone]);
                // Distribute the tones so that both channels are equally loud and equally high: neighboring tones go
                // to opposite sides, and so do tones that are equally far above and below the note.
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
            if (Noise > 0)
                for (int i = 0; i < count; i++)
                {
                    left[i] += (float)(random.NextBetween(-1, 1) * Noise);
                    right[i] += (float)(random.NextBetween(-1, 1) * Noise);
                }

            // Strong notes are also brighter.
            double octaves =
                FilterOctaves * FilterEnvelope.GetValue(time, heldSeconds)
                + (note.Strength - 0.75) * 1.2
                + (pitch - 60) / 12 * KeyTracking;
            leftFilter.SetFrequency(Cutoff * Math.Pow(2, octaves), Resonance);
            rightFilter.SetFrequency(Cutoff * Math.Pow(2, octaves), Resonance);
            float currentLevel = previousLevel;
            float nextLevel =
                toneGain * (float)Level.GetValue(time + count / (double)StereoSound.FrameRate, heldSeconds);
            float levelStep = (nextLevel - currentLevel) / count;
            for (int i = 0; i < count; i++, currentLevel += levelStep)
            {
                leftFilter.Process(left[i]);
                rightFilter.Process(right[i]);
                float leftValue = leftFilter.Low;
                float rightValue = rightFilter.Low;
                if (Drive > 0)
                {
                    leftValue = MathF.Tanh(leftValue * driveGain) / MathF.Sqrt(driveGain);
                    rightValue = MathF.Tanh(rightValue * driveGain) / MathF.Sqrt(driveGain);
                }
                sound.Left[note.Start + blockStart + i] += leftValue * currentLevel;
                sound.Right[note.Start + blockStart + i] += rightValue * currentLevel;
            }
            previousLevel = nextLevel;
        }
    }
}
