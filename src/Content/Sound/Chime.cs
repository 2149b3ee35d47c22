namespace Velmora.Content.Sound;

/// <summary>Bells and electric pianos: tones whose phase another tone shakes, more at the stroke than later.</summary>
sealed record Chime(params Chime.Tone[] Tones) : IInstrument
{
    const int Block = 32;

    /// <param name="Ratio">Its pitch as a multiple of the note's.</param>
    /// <param name="ShakeRatio">That of the tone which shakes it.</param>
    /// <param name="Shake">How much, at a full stroke.</param>
    /// <param name="Calm">Seconds after which little of it is left.</param>
    public readonly record struct Tone(
        double Ratio,
        double ShakeRatio,
        double Shake,
        double Calm,
        double Level,
        Envelope Envelope
    );

    public double Gain { get; init; } = 1;

    /// <summary>Cents between left and right.</summary>
    public double Detune { get; init; } = 3;

    /// <summary>How much the sound wanders from side to side.</summary>
    public double Sway { get; init; }

    public void Play(in Stroke stroke, Stereo sound)
    {
        var dice = new Dice(stroke.Seed);
        double start = dice.Roll();
        double held = stroke.Length / (double)Stereo.Rate;
        // Low notes ring longer than high ones.
        double stretch = Math.Clamp(Math.Pow(2, (66 - stroke.Pitch) / 36), 0.5, 1.6);
        foreach (var tone in Tones)
            for (int side = 0; side < 2; side++)
            {
                var samples = side == 0 ? sound.Left : sound.Right;
                double frequency = Stroke.Frequency(stroke.Pitch + (side - 0.5) * Detune / 100);
                if (frequency * tone.Ratio > 18000)
                    continue;
                uint step = Wave.Step(frequency * tone.Ratio);
                uint shakeStep = Wave.Step(frequency * tone.ShakeRatio);
                uint phase = 0;
                uint shakePhase = 0;
                // Overtones of the shaking reach about two steps further than its strength: keep them below what a
                // sample holds.
                double room = Math.Max(0, (20000 / frequency - tone.Ratio) / tone.ShakeRatio - 1);
                double shake = Math.Min(tone.Shake * (0.35 + stroke.Strength * 0.8), room);
                var envelope = tone.Envelope with { Decay = tone.Envelope.Decay * stretch };
                int frames = Math.Min(
                    stroke.Length + (int)(envelope.Release * Stereo.Rate),
                    samples.Length - stroke.Start
                );
                float level = 0;
                for (int at = 0; at < frames; at += Block)
                {
                    int count = Math.Min(Block, frames - at);
                    double time = (at + count) / (double)Stereo.Rate;
                    float depth = (float)(shake * Math.Exp(-time / tone.Calm * 3) / Math.Tau);
                    double sway = 1 + Sway * (side == 0 ? 1 : -1) * Wave.ReadSine(start + time * 4.6);
                    float after = (float)(Gain * stroke.Strength * tone.Level * envelope.At(time, held) * sway);
                    float rise = (after - level) / count;
                    for (int i = 0; i < count; i++, level += rise)
                    {
                        samples[stroke.Start + at + i] +=
                            level * Wave.ReadSine(phase, depth * Wave.ReadSine(shakePhase, 0));
                        phase += step;
                        shakePhase += shakeStep;
                    }
                    level = after;
                }
            }
    }
}
