namespace Velmora.Content.Sound;

/// <summary>An instrument of several tones side by side behind a filter that opens with each stroke.</summary>
sealed record Synth : IInstrument
{
    const int Block = 32;

    public Wave Wave { get; init; } = Wave.Saw;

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
    public bool Loose { get; init; }

    /// <summary>A sine one octave below, and breath, as parts of the whole.</summary>
    public double Sub { get; init; }
    public double Breath { get; init; }

    public Envelope Level { get; init; } = new(0.005, 0.3, 0.7, 0.12);

    /// <summary>
    /// Where the filter stands for the middle C, how many octaves its envelope lifts it, and how far it follows the
    /// pitch.
    /// </summary>
    public double Cutoff { get; init; } = 18000;
    public double Open { get; init; }
    public Envelope Opening { get; init; } = new(0.003, 0.25, 0, 0.2);
    public double Follow { get; init; } = 0.4;
    public double Resonance { get; init; } = 0.7;

    /// <summary>Cents, reached some time after the stroke.</summary>
    public double Vibrato { get; init; }
    public double Glide { get; init; } = 0.03;

    /// <summary>Above 0 the tone is driven into a soft limit, which adds overtones.</summary>
    public double Drive { get; init; }
    public double Gain { get; init; } = 1;

    public void Play(in Stroke stroke, Stereo sound)
    {
        var dice = new Dice(stroke.Seed);
        Span<uint> phases = stackalloc uint[Tones];
        Span<double> offsets = stackalloc double[Tones];
        for (int i = 0; i < Tones; i++)
        {
            phases[i] = !Loose ? 0 : (uint)(dice.Roll() * uint.MaxValue);
            offsets[i] = Tones == 1 ? 0 : (2.0 * i / (Tones - 1) - 1) * Detune / 100;
        }
        Span<float> left = stackalloc float[Block];
        Span<float> right = stackalloc float[Block];
        uint subPhase = 0;
        Filter leftFilter = new();
        Filter rightFilter = new();
        double held = stroke.Length / (double)Stereo.Rate;
        double wobble = dice.Roll();
        float each = (float)(Gain * stroke.Strength / Math.Sqrt(Tones));
        float drive = (float)(1 + Drive * 4);
        float before = 0;
        int frames = Math.Min(stroke.Length + (int)(Level.Release * Stereo.Rate), sound.Length - stroke.Start);

        for (int at = 0; at < frames; at += Block)
        {
            int count = Math.Min(Block, frames - at);
            double time = at / (double)Stereo.Rate;
            double sliding = time < Glide ? (stroke.From - stroke.Pitch) * (1 - time / Glide) : 0;
            double shake = Vibrato / 100 * Math.Clamp((time - 0.18) * 4, 0, 1) * Wave.ReadSine(wobble + time * 5.4);
            double pitch = stroke.Pitch + sliding + shake;

            left.Clear();
            right.Clear();
            for (int tone = 0; tone < Tones; tone++)
            {
                double frequency = Stroke.Frequency(pitch + offsets[tone]);
                // Neighbours go to opposite sides, and so do the two that are equally far from the middle: no side is
                // louder or higher.
                int mirror = Tones - 1 - tone;
                double side = Width * Math.Sign(mirror - tone) * (Math.Min(tone, mirror) % 2 == 0 ? 1 : -1);
                Wave.Add(
                    Wave.For(frequency),
                    ref phases[tone],
                    Wave.Step(frequency),
                    left[..count],
                    (float)Math.Sqrt(1 - side),
                    right[..count],
                    (float)Math.Sqrt(1 + side)
                );
            }
            if (Sub > 0)
                Wave.Add(
                    Wave.Sine.For(1),
                    ref subPhase,
                    Wave.Step(Stroke.Frequency(pitch - 12)),
                    left[..count],
                    (float)Sub,
                    right[..count],
                    (float)Sub
                );
            if (Breath > 0)
                for (int i = 0; i < count; i++)
                {
                    left[i] += (float)(dice.Between(-1, 1) * Breath);
                    right[i] += (float)(dice.Between(-1, 1) * Breath);
                }

            // A stronger stroke is brighter, not only louder.
            double octaves =
                Open * Opening.At(time, held) + (stroke.Strength - 0.75) * 1.2 + (pitch - 60) / 12 * Follow;
            leftFilter.Tune(Cutoff * Math.Pow(2, octaves), Resonance);
            rightFilter.Tune(Cutoff * Math.Pow(2, octaves), Resonance);
            float level = before;
            float after = each * (float)Level.At(time + count / (double)Stereo.Rate, held);
            float rise = (after - level) / count;
            for (int i = 0; i < count; i++, level += rise)
            {
                leftFilter.Run(left[i]);
                rightFilter.Run(right[i]);
                float l = leftFilter.Low;
                float r = rightFilter.Low;
                if (Drive > 0)
                    (l, r) = (MathF.Tanh(l * drive) / MathF.Sqrt(drive), MathF.Tanh(r * drive) / MathF.Sqrt(drive));
                sound.Left[stroke.Start + at + i] += l * level;
                sound.Right[stroke.Start + at + i] += r * level;
            }
            before = after;
        }
    }
}
