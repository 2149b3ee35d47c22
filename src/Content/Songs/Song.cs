namespace Velmora.Content.Songs;

/// <summary>A song's notes as data: instruments play them, charts follow them.</summary>
public sealed record Song
{
    public const int BeatTicks = 48;
    public const int BarTicks = 4 * BeatTicks;

    public required string Title { get; init; }

    /// <summary>Beats a minute.</summary>
    public required double Tempo { get; init; }

    public required IReadOnlyList<Part> Parts { get; init; }

    /// <summary>In the order in which they are played, without gaps.</summary>
    public required IReadOnlyList<Section> Sections { get; init; }

    /// <summary>By time.</summary>
    public required IReadOnlyList<Note> Notes { get; init; }

    public int Bars => Sections[^1].Bar + Sections[^1].Bars;

    public double Seconds => SecondsAt(Bars, 0);

    /// <summary>
    /// When a tick is heard, counted from the start of the music; a tick is 60 / (48 x tempo) seconds.
    /// </summary>
    public double SecondsAt(int bar, double tick) => (bar * BarTicks + tick) * 60 / (BeatTicks * Tempo);
}

public enum PartRole
{
    /// <summary>The tune that one hums.</summary>
    Melody,

    /// <summary>A second tune that speaks where the first one breathes.</summary>
    Answer,

    /// <summary>Sings along with a tune, at its pitch or below it: it has no notes of its own to play.</summary>
    Double,
    Harmony,
    Bass,
    Drums,

    /// <summary>Noises that lead into a section; nobody would play them.</summary>
    Sweep,
}

/// <summary>One instrument's part. Drums are a part each: "kick", "snare", "hat".</summary>
public sealed record Part(string Name, PartRole Role, string Instrument);

/// <summary>A stretch of whole bars with a mood of its own: "verse", "chorus". The first bar of a song is 0.</summary>
public sealed record Section(string Name, int Bar, int Bars, IReadOnlyList<ChordChange> Chords)
{
    public Chord ChordAt(int bar, int tick) =>
        Chords.Last(change => (change.Bar, change.Tick).CompareTo((bar, tick)) <= 0).Chord;
}

/// <summary>The chord that sounds from a tick on.</summary>
public readonly record struct ChordChange(int Bar, int Tick, Chord Chord);

/// <summary>One note. Bars count from the song's start, ticks (48 a beat) from the bar's.</summary>
/// <param name="Pitch">As in MIDI: 60 is the middle C, a semitone is 1. Drums have 0.</param>
/// <param name="Strength">From 0 to 1; from <see cref="Accent"/> on it is an accent.</param>
public readonly record struct Note(
    Part Part,
    Section Section,
    int Bar,
    int Tick,
    int Length,
    int Pitch,
    double Strength
)
{
    public const double Accent = 0.9;

    /// <summary>Ticks from the song's start.</summary>
    public int Start => Bar * Song.BarTicks + Tick;
}
