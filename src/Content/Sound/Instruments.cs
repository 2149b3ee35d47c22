namespace Velmora.Content.Sound;

/// <summary>The instruments that scores and sound effects can use, by name.</summary>
static class Instruments
{
    // The values without a name have this order:
    //
    //   Envelope        attack, decay, sustain, release
    //   PluckedString   seconds until it fades, brightness, gain
    //   FM tone         frequency ratio, ratio of the modulator, depth and decay of the modulation, level, envelope
    //   Drumhead        frequency at the start and at the end, seconds of its fall, decay, level, drive
    //   Noise           lowest and highest frequency, decay, level
    //   Cymbal          pitch, frequency of the filter, decay, level
    //   NoiseSweep      frequency at the start and at the end, gain, tone

    // csharpier-ignore
    static readonly Dictionary<string, IInstrument> instruments = new()
    {
        // Chords
        ["saws"] = new Synth { RandomPhases = true, Tones = 7, Detune = 14, Width = 0.9, Cutoff = 3800,
            FilterOctaves = 1.6, FilterEnvelope = new(0.004, 0.5, 0.3, 0.3), Level = new(0.004, 0.5, 0.75, 0.16),
            Gain = 0.24 },
        ["stabs"] = new Synth { RandomPhases = true, Tones = 5, Detune = 11, Width = 0.8, Cutoff = 1100,
            FilterOctaves = 3, FilterEnvelope = new(0.003, 0.16, 0.1, 0.1), Level = new(0.003, 0.3, 0.35, 0.09),
            Resonance = 1.1, Gain = 0.3 },
        ["pad"] = new Synth { RandomPhases = true, Tones = 5, Detune = 12, Width = 1, Cutoff = 1300,
            FilterOctaves = 0.8, FilterEnvelope = new(0.8, 2, 0.5, 0.6), Level = new(0.28, 1, 0.85, 0.7), Gain = 0.24 },
        ["glasspad"] = new Synth { RandomPhases = true, Waveform = Waveform.Triangle, Tones = 5, Detune = 9, Width = 1,
            Noise = 0.03, Cutoff = 2600, Level = new(0.35, 1, 0.9, 0.9), Gain = 0.3 },
        ["strings"] = new Synth { RandomPhases = true, Tones = 6, Detune = 16, Width = 0.9, Cutoff = 2400,
            FilterOctaves = 0.7, FilterEnvelope = new(0.25, 1, 0.7, 0.3), Level = new(0.12, 1, 0.9, 0.3), Vibrato = 9,
            Gain = 0.24 },
        ["choir"] = new Singer("oa") { Gain = 0.3, Level = new(0.14, 0.8, 0.9, 0.4) },
        ["hum"] = new Singer("uo") { Gain = 0.32, Level = new(0.2, 0.8, 0.9, 0.5) },
        ["organ"] = new Synth { Waveform = Waveform.Organ, Tones = 2, Detune = 4, Width = 0.5,
            Level = new(0.004, 0.2, 0.9, 0.06), Gain = 0.3 },

        // Plucks and keys
        ["pluck"] = new Synth { Tones = 3, Detune = 7, Width = 0.5, Cutoff = 700, FilterOctaves = 3.4,
            FilterEnvelope = new(0.002, 0.13, 0, 0.1), Level = new(0.002, 0.35, 0, 0.12), Resonance = 1.2, Gain = 0.5 },
        ["chip"] = new Synth { Waveform = Waveform.Square, Cutoff = 6000, Level = new(0.002, 0.18, 0.3, 0.05),
            Gain = 0.32 },
        ["guitar"] = new PluckedString(2.6, 0.75, 1.3),
        ["harp"] = new PluckedString(3.6, 0.45, 1.6),
        ["mute"] = new PluckedString(0.35, 0.6, 1.7),
        ["epiano"] = new FmInstrument(
            new(1, 1, 1.5, 0.9, 0.62, new(0.002, 2.6, 0, 0.16)),
            new(1, 14, 0.7, 0.09, 0.16, new(0.002, 0.5, 0, 0.1)),
            new(2, 1, 0.6, 0.4, 0.1, new(0.002, 1.2, 0, 0.12))) { AutoPan = 0.22, Gain = 0.42 },
        ["piano"] = new Synth { Waveform = Waveform.Struck, Tones = 3, Detune = 1.6, Width = 0.45, Cutoff = 750,
            FilterOctaves = 3.2, FilterEnvelope = new(0.002, 1.6, 0.12, 0.2), KeyTracking = 0.7,
            Level = new(0.002, 3.4, 0, 0.18), Glide = 0, Gain = 0.8 },
        ["grand"] = new Synth { Waveform = Waveform.Struck, Tones = 3, Detune = 1.6, Width = 0.45, Cutoff = 2500,
            FilterOctaves = 3.2, FilterEnvelope = new(0.002, 1.6, 0.12, 0.2), KeyTracking = 0.7,
            Level = new(0.002, 3.4, 0, 0.18), Glide = 0, Gain = 0.8 },
        ["bells"] = new FmInstrument(
            new(1, 3.5, 1.3, 0.7, 0.55, new(0.002, 1.5, 0, 0.5)),
            new(4, 2.76, 0.5, 0.2, 0.13, new(0.002, 0.5, 0, 0.3))) { Gain = 0.42 },
        ["glass"] = new FmInstrument(
            new(1, 2, 0.7, 0.25, 0.7, new(0.002, 0.55, 0, 0.25)),
            new(3, 1, 0.3, 0.1, 0.14, new(0.002, 0.2, 0, 0.15))) { Gain = 0.5 },
        ["crystal"] = new FmInstrument(
            new(1, 3, 1.5, 2, 0.6, new(0.002, 1.2, 0.15, 0.3)),
            new(2, 5, 1, 1, 0.25, new(0.002, 0.8, 0, 0.25))) { Gain = 0.5, Detune = 1 },
        ["marimba"] = new FmInstrument(
            new(1, 1, 0.3, 0.05, 0.9, new(0.002, 0.42, 0, 0.2)),
            new(4, 1, 0.2, 0.05, 0.22, new(0.002, 0.09, 0, 0.05))) { Gain = 0.6, Detune = 1 },
        ["musicbox"] = new FmInstrument(
            new(1, 5.4, 0.5, 0.12, 0.6, new(0.002, 1.2, 0, 0.5)),
            new(6.27, 1, 0.2, 0.1, 0.1, new(0.002, 0.18, 0, 0.1))) { Gain = 0.5 },

        // Melodies
        ["lead"] = new Synth { Tones = 3, Detune = 8, Width = 0.35, Cutoff = 3600, FilterOctaves = 1.2,
            FilterEnvelope = new(0.004, 0.3, 0.5, 0.2), Level = new(0.004, 0.4, 0.8, 0.1), Vibrato = 18, Glide = 0.045,
            Gain = 0.42 },
        ["candy"] = new Synth { Waveform = Waveform.Reed, Tones = 2, Detune = 6, Width = 0.3, Cutoff = 3600,
            FilterOctaves = 1.8, FilterEnvelope = new(0.003, 0.18, 0.25, 0.1), Level = new(0.003, 0.3, 0.65, 0.09),
            Vibrato = 16, Glide = 0.035, Gain = 0.45 },
        ["soft"] = new Synth { Waveform = Waveform.Round, Tones = 2, Detune = 5, Width = 0.3, Noise = 0.015,
            Cutoff = 3000, Level = new(0.012, 0.4, 0.85, 0.16), Vibrato = 16, Glide = 0.06, Gain = 0.62 },
        ["reed"] = new Synth { Waveform = Waveform.Reed, Tones = 2, Detune = 6, Width = 0.3, Cutoff = 2800,
            FilterOctaves = 0.8, FilterEnvelope = new(0.03, 0.4, 0.6, 0.2), Level = new(0.012, 0.4, 0.85, 0.12),
            Vibrato = 20, Glide = 0.05, Gain = 0.5 },
        ["glow"] = new Synth { Tones = 2, Detune = 6, Width = 0.4, Noise = 0.02, Cutoff = 2800, FilterOctaves = 1.1,
            FilterEnvelope = new(0.05, 0.7, 0.4, 0.4), Level = new(0.025, 0.6, 0.85, 0.32), Vibrato = 15, Glide = 0.08,
            Gain = 0.5 },
        ["flute"] = new Synth { Waveform = Waveform.Round, Noise = 0.07, Cutoff = 4500,
            Level = new(0.03, 0.4, 0.9, 0.12), Vibrato = 22, Gain = 0.7 },
        ["softflute"] = new Synth { Waveform = Waveform.Round, Noise = 0.07, Cutoff = 2400,
            Level = new(0.03, 0.4, 0.9, 0.12), Vibrato = 22, Gain = 0.7 },
        ["scream"] = new Synth { Tones = 3, Detune = 12, Width = 0.4, Cutoff = 2400, FilterOctaves = 1.8,
            FilterEnvelope = new(0.005, 0.25, 0.6, 0.2), Resonance = 1.6, Drive = 0.8,
            Level = new(0.004, 0.4, 0.85, 0.09), Vibrato = 22, Glide = 0.05, Gain = 0.34 },
        ["voice"] = new Singer("ia", "ua", "uo", "ie", "oa") { Gain = 0.85 },
        ["ooh"] = new Singer("uu", "uo"),
        ["yeah"] = new Singer("ie", "ia"),

        // Basses
        ["subbass"] = new Synth { Waveform = Waveform.Round, Cutoff = 600, Level = new(0.006, 0.5, 0.9, 0.06),
            Gain = 0.75 },
        ["roundbass"] = new Synth { Cutoff = 300, FilterOctaves = 1.2,
            FilterEnvelope = new(0.003, 0.16, 0.1, 0.1), Level = new(0.004, 0.7, 0.6, 0.07), Gain = 0.8 },
        ["sawbass"] = new Synth { Tones = 2, Detune = 5, Cutoff = 420, FilterOctaves = 2.4,
            FilterEnvelope = new(0.003, 0.2, 0.2, 0.1), Resonance = 1.1, Level = new(0.004, 0.5, 0.7, 0.05),
            Drive = 0.1, Gain = 0.55 },
        ["growl"] = new Synth { Tones = 3, Detune = 14, Cutoff = 330, FilterOctaves = 2.2,
            FilterEnvelope = new(0.03, 0.3, 0.35, 0.1), Resonance = 1.8, Level = new(0.004, 0.5, 0.85, 0.05),
            Drive = 1.2, Gain = 0.42 },
        ["rubber"] = new Synth { Cutoff = 300, FilterOctaves = 2.8,
            FilterEnvelope = new(0.003, 0.12, 0.05, 0.08), Resonance = 1.5, Level = new(0.003, 0.35, 0.5, 0.05),
            Drive = 0.1, Gain = 0.6 },

        // Drums
        ["kick"] = new Drum(new Drum.Drumhead(190, 49, 0.026, 0.3, 1, 1.2), new Drum.Noise(1500, 7000, 0.008, 0.22)),
        ["deepkick"] = new Drum(new Drum.Drumhead(150, 42, 0.035, 0.5, 1, 1), new Drum.Noise(900, 4000, 0.006, 0.12)),
        ["softkick"] = new Drum(new Drum.Drumhead(120, 50, 0.02, 0.24, 0.95, 0.3),
            new Drum.Noise(500, 2500, 0.006, 0.1)),
        ["snare"] = new Drum(new Drum.Drumhead(330, 185, 0.02, 0.13, 0.5),
            new Drum.Noise(1400, 11000, 0.19, 0.75)) { Gain = 0.85 },
        ["bigsnare"] = new Drum(new Drum.Drumhead(290, 165, 0.03, 0.2, 0.6, 0.5),
            new Drum.Noise(900, 10000, 0.34, 0.7), new Drum.Noise(1200, 9000, 0.1, 0.35, Bursts: 3)) { Gain = 0.85 },
        ["crack"] = new Drum(new Drum.Drumhead(420, 215, 0.012, 0.08, 0.55),
            new Drum.Noise(2000, 10000, 0.11, 0.8)) { Gain = 0.8 },
        ["clap"] = new Drum(new Drum.Noise(900, 6500, 0.16, 0.95, Bursts: 4)) { Gain = 0.85 },
        ["snap"] = new Drum(new Drum.Noise(1600, 5200, 0.05, 1, Bursts: 2),
            new Drum.Drumhead(1900, 1500, 0.01, 0.03, 0.2)) { Gain = 0.7, Pan = 0.12 },
        ["rim"] = new Drum(new Drum.Drumhead(820, 780, 0.01, 0.03, 0.6),
            new Drum.Drumhead(1720, 1690, 0.01, 0.02, 0.35),
            new Drum.Noise(3000, 9000, 0.012, 0.3)) { Gain = 0.6, Pan = -0.15 },
        ["hat"] = new Drum(new Drum.Cymbal(1100, 7000, 0.055, 1.5),
            new Drum.Noise(8000, 16000, 0.045, 0.35)) { Gain = 0.42, Pan = 0.22 },
        ["open"] = new Drum(new Drum.Cymbal(1100, 6500, 0.34, 1.3),
            new Drum.Noise(7500, 16000, 0.3, 0.35)) { Gain = 0.36, Pan = 0.22, IsDamped = true },
        ["ride"] = new Drum(new Drum.Cymbal(930, 5200, 0.7, 1.1),
            new Drum.Drumhead(3100, 3090, 0.01, 0.25, 0.08)) { Gain = 0.3, Pan = -0.3 },
        ["crash"] = new Drum(new Drum.Cymbal(760, 3600, 1.5, 1),
            new Drum.Noise(4200, 15000, 1.3, 0.5)) { Gain = 0.45, Pan = -0.2 },
        ["shaker"] = new Drum(new Drum.Noise(5500, 14000, 0.05, 0.9, Attack: 0.014)) { Gain = 0.34, Pan = -0.35 },
        ["tambourine"] = new Drum(new Drum.Cymbal(1900, 7500, 0.1, 1.3),
            new Drum.Noise(7000, 15000, 0.06, 0.5, Bursts: 2)) { Gain = 0.32, Pan = 0.4 },
        ["cowbell"] = new Drum(new Drum.Drumhead(565, 560, 0.01, 0.12, 0.5, 1),
            new Drum.Drumhead(845, 840, 0.01, 0.1, 0.45, 1)) { Gain = 0.35, Pan = 0.3 },
        ["hightom"] = new Drum(new Drum.Drumhead(260, 165, 0.05, 0.26, 0.9, 0.4),
            new Drum.Noise(900, 5000, 0.03, 0.2)) { Gain = 0.8, Pan = 0.25 },
        ["midtom"] = new Drum(new Drum.Drumhead(200, 120, 0.05, 0.32, 0.95, 0.4),
            new Drum.Noise(800, 4500, 0.03, 0.2)) { Gain = 0.85, Pan = -0.05 },
        ["lowtom"] = new Drum(new Drum.Drumhead(150, 84, 0.06, 0.4, 1, 0.4),
            new Drum.Noise(700, 4000, 0.03, 0.2)) { Gain = 0.9, Pan = -0.3 },
        ["conga"] = new Drum(new Drum.Drumhead(244, 220, 0.015, 0.2, 0.8),
            new Drum.Noise(1400, 5000, 0.012, 0.3)) { Gain = 0.6, Pan = 0.32 },
        ["tumba"] = new Drum(new Drum.Drumhead(185, 166, 0.015, 0.26, 0.9),
            new Drum.Noise(1000, 4000, 0.012, 0.25)) { Gain = 0.65, Pan = -0.28 },
        ["slap"] = new Drum(new Drum.Drumhead(430, 330, 0.01, 0.05, 0.5),
            new Drum.Noise(1800, 7500, 0.035, 0.8)) { Gain = 0.55, Pan = 0.32 },
        ["taiko"] = new Drum(new Drum.Drumhead(120, 58, 0.05, 0.75, 1, 0.8), new Drum.Noise(300, 2200, 0.07, 0.4)),

        // Sounds of the notes that players hit: loud within 2 ms, and silent before the next note.
        ["hit"] = new Drum(new Drum.Drumhead(3300, 1568, 0.0035, 0.03, 0.6, 0.5),
            new Drum.Noise(3000, 11000, 0.014, 0.8)) { Width = 0 },
        ["tick"] = new Drum(new Drum.Drumhead(2400, 2093, 0.002, 0.018, 0.8), new Drum.Noise(2500, 8000, 0.004, 0.5)),
        ["coin"] = new FmInstrument(new(1, 2.4, 0.5, 0.08, 0.6, new(0.002, 0.3, 0, 0.12)),
            new(2.76, 1, 0.2, 0.05, 0.3, new(0.002, 0.22, 0, 0.1))) { Gain = 0.5 },
        ["pop"] = new Drum(new Drum.Drumhead(300, 880, 0.012, 0.05, 0.9)),
        ["drop"] = new Drum(new Drum.Drumhead(760, 390, 0.018, 0.06, 0.9)),
        ["air"] = new SoftNoise(0.5),

        // Transitions into a section
        ["riser"] = new NoiseSweep(300, 9000, 0.55, 0.05),
        ["fall"] = new NoiseSweep(7000, 200, 0.7),
        ["impact"] = new Drum(new Drum.Drumhead(110, 36, 0.08, 1.1, 1, 0.6),
            new Drum.Noise(200, 5000, 0.9, 0.35)) { Gain = 0.9 },
        ["whoosh"] = new NoiseSweep(500, 5000, 0.8),
    };

    public static IReadOnlyCollection<string> Names => instruments.Keys;

    /// <summary>Returns an instrument.</summary>
    /// <exception cref="InvalidDataException">There is no instrument of that name.</exception>
    public static IInstrument Find(string name) =>
        instruments.TryGetValue(name, out var instrument)
            ? instrument
            : throw new InvalidDataException(
                $"There is no instrument '{name}'. Use one of these: {string.Join(", ", instruments.Keys)}."
            );
}
