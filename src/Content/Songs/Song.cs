namespace Velmora.Content.Songs;

/// <summary>The notes of a song, from which its sound is rendered and its charts are drafted.</summary>
public sealed record Song
{
    /// <summary>Ticks in a beat. All times within a song are in ticks.</summary>
    public const int BeatTicks = 48;
    public const int BarTicks = 4 * BeatTicks;

    public required string Title { get; init; }

    /// <summary>Beats per minute.</summary>
    public required double Tempo { get; init; }

    public required IReadOnlyList<Part> Parts { get; init; }

    /// <summary>The sections in the order of time, without gaps.</summary>
    public required IReadOnlyList<Section> Sections { get; init; }

    /// <summary>The notes of all parts in the order of time.</summary>
    public required IReadOnlyList<Note> Notes { get; init; }

    /// <summary>Length of the song in bars.</summary>
    public int Bars => Sections[^1].Bar + Sections[^1].Bars;

    /// <summary>Length of the song in seconds.</summary>
    public double Seconds => SecondsAt(Bars, 0);

    /// <summary>Returns the time of a position in seconds from the start of the song.</summary>
    public double SecondsAt(int bar, double tick) => (bar * BarTicks + tick) * 60 / (BeatTicks * Tempo);
}

/// <summary>The function of a part in a song.</summary>
public enum PartRole
{
    /// <summary>The main melody.</summary>
    Melody,

    /// <summary>A second melody that fills the pauses of the main one.</summary>
    Answer,

    /// <summary>A part that follows a melody, at its pitch or below it. Charts have no notes for it.</summary>
    Double,
    Harmony,
    Bass,
    Drums,

    /// <summary>Sound effects that lead into a section. Charts have no notes for them.</summary>
    Sweep,
}

/// <summary>The part of one instrument. Each drum is a part of its own: "kick", "snare", "hat".</summary>
public sealed record Part(string Name, PartRole Role, string Instrument);

/// <summary>A section of a song, such as "verse" or "chorus".</summary>
/// <param name="Bar">First bar of the section, counted from 0 at the start of the song.</param>
/// <param name="Bars">Length in bars.</param>
/// <param name="Chords">The chord changes in the order of time. The first one is at the start of the section.</param>
public sealed record Section(string Name, int Bar, int Bars, IReadOnlyList<ChordChange> Chords)
{
    /// <summary>Returns the chord at a position, whose bar is counted from the start of the song.</summary>
    public Chord ChordAt(int bar, int tick) =>
        Chords.Last(change => (change.Bar, change.Tick).CompareTo((bar, tick)) <= 0).Chord;
}

/// <summary>The start of a chord. Its bar is counted from the start of the song.</summary>
public readonly record struct ChordChange(int Bar, int Tick, Chord Chord);

/// <summary>A note of a song.</summary>
/// <param name="Bar">The bar in which the note starts, counted from 0 at the start of the song.</param>
/// <param name="Tick">Start of the note in ticks from the start of its bar.</param>
/// <param name="Length">Length in ticks.</param>
/// <param name="Pitch">MIDI note number: 60 is the middle C. Drums have 0.</param>
/// <param name="Strength">Strength from 0 to 1. Notes from <see cref="Accent"/> on are accents.</param>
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

    /// <summary>Start of the note in ticks from the start of the song.</summary>
    public int Start => Bar * Song.BarTicks + Tick;
}
