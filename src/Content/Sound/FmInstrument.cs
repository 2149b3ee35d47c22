namespace Velmora.Content.Sound;

/// <summary>Bells and electric pianos: tones whose phase another tone shakes, more at the stroke than later.</summary>
sealed record FmInstrument(params FmInstrument.Tone[] Tones) : IInstrument
{
    const int Block = 32;

    /// <param name="Ratio">Its pitch as a multiple of the note's.</param>
    /// <param name="ModulatorRatio">That of the tone which shakes it.</param>
    /// <param name="ModulationDepth">How much, at a full stroke.</param>
    /// <param name="ModulationDecay">Seconds after which little of it is left.</param>
    public readonly record struct Tone(
        double Ratio,
        double ModulatorRatio,
        double ModulationDepth,
        double ModulationDecay,
        double Level,
        Envelope Envelope
    );

    public double Gain { get; init; } = 1;

    /// <summary>Cents between left and right.</summary>
    public double Detune { get; init; } = 3;

    /// <summary>How much the sound wanders from side to side.</summary>
    public double AutoPan { get; init; }

    public void Play(in PlayedNote note, StereoSound sound)
    {
        var random = new SeededRandom(note.Seed);
        double panPhase = random.Next();
        double heldSeconds = note.Length / (double)StereoSound.FrameRate;
        // Low notes ring longer than high ones.
        double stretch = Math.Clamp(Math.Pow(2, (66 - note.Pitch) / 36), 0.5, 1.6);
        foreach (var tone in Tones)
            for (int channel = 0; channel < 2; channel++)
            {
                var samples = channel == 0 ? sound.Left : sound.Right;
                double frequency = PlayedNote.GetFrequency(note.Pitch + (channel - 0.5) * Detune / 100);
                if (frequency * tone.Ratio > 18000)
                    continue;
                uint step = Waveform.GetStep(frequency * tone.Ratio);
                uint modulatorStep = Waveform.GetStep(frequency * tone.ModulatorRatio);
                uint phase = 0;
                uint modulatorPhase = 0;
                // Overtones of the shaking reach about two steps further than its strength: keep them below what a
                // sample holds.
                double maxDepth = Math.Max(0, (20000 / frequency - tone.Ratio) / tone.ModulatorRatio - 1);
                double startDepth = Math.Min(tone.ModulationDepth * (0.35 + note.Strength * 0.8), maxDepth);
                var envelope = tone.Envelope with { Decay = tone.Envelope.Decay * stretch };
                int frames = Math.Min(
                    note.Length + (int)(envelope.Release * StereoSound.FrameRate),
                    samples.Length - note.Start
                );
                float level = 0;
                for (int blockStart = 0; blockStart < frames; blockStart += Block)
                {
                    int count = Math.Min(Block, frames - blockStart);
                    double time = (blockStart + count) / (double)StereoSound.FrameRate;
                    float depth = (float)(startDepth * Math.Exp(-time / tone.ModulationDecay * 3) / Math.Tau);
                    double pan = 1 + AutoPan * (channel == 0 ? 1 : -1) * Waveform.GetSine(panPhase + time * 4.6);
                    float nextLevel = (float)(
                        Gain * note.Strength * tone.Level * envelope.GetValue(time, heldSeconds) * pan
                    );
                    float levelStep = (nextLevel - level) / count;
                    for (int i = 0; i < count; i++, level += levelStep)
                    {
                        samples[note.Start + blockStart + i] +=
                            level * Waveform.GetSine(phase, depth * Waveform.GetSine(modulatorPhase, 0));
                        phase += step;
                        modulatorPhase += modulatorStep;
                    }
                    level = nextLevel;
                }
            }
    }
}
