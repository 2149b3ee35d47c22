namespace Velmora.Content.Sound;

/// <summary>
/// An instrument with frequency modulation, for bells and electric pianos. It is brightest at the start of each note,
/// as the modulation fades quickly.
/// </summary>
/// <param name="Tones">The tones that sound together.</param>
sealed record FmInstrument(params FmInstrument.Tone[] Tones) : IInstrument
{
    /// <summary>Number of frames after which the volume and the modulation are calculated again.</summary>
    const int Block = 32;

    /// <summary>A sine tone whose phase is modulated by another sine.</summary>
    /// <param name="Ratio">Frequency of the tone as a multiple of the note's.</param>
    /// <param name="ModulatorRatio">Frequency of the modulating sine as a multiple of the note's.</param>
    /// <param name="ModulationDepth">Strength of the modulation at the start of a strong note.</param>
    /// <param name="ModulationDecay">Seconds in which the modulation falls to 5 %.</param>
    public readonly record struct Tone(
        double Ratio,
        double ModulatorRatio,
        double ModulationDepth,
        double ModulationDecay,
        double Level,
        Envelope Envelope
    );

    public double Gain { get; init; } = 1;

    /// <summary>Difference in pitch between the left and the right channel, in cents.</summary>
    public double Detune { get; init; } = 3;

    /// <summary>How much the sound moves between left and right, from 0 to 1.</summary>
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
                // Strong modulation adds overtones. Limit it so that they stay below 20 kHz and cause no aliasing.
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
                        float phaseOffset = depth * Waveform.GetSine(modulatorPhase, 0);
                        samples[note.Start + blockStart + i] += level * Waveform.GetSine(phase, phaseOffset);
                        phase += step;
                        modulatorPhase += modulatorStep;
                    }
                    level = nextLevel;
                }
            }
    }
}
