using Velmora.Content.Sound;

namespace Velmora.Content.Songs;

/// <summary>
/// Finds musical faults of a song, so that authors notice them without listening. The rules are described in
/// content/songs/README.md.
/// </summary>
public sealed class SongReview(Song song)
{
    /// <summary>Minimum of <see cref="StrongBeatsOnChord"/>.</summary>
    const double MinOnChord = 0.7;

    /// <summary>Maximum time without a melody in beats.</summary>
    const double MaxPauseBeats = 1;

    /// <summary>Number of positions that the text of a fault lists at most.</summary>
    const int MaxListedPositions = 4;

    /// <summary>Sections in which the melody may pause for longer.</summary>
    static readonly string[] sectionsWithPauses = ["intro", "break", "end"];

    /// <summary>The notes of all melody and answer parts, in the order of time.</summary>
    readonly List<Note> melody = [.. song.Notes.Where(note => note.Part.Role is PartRole.Melody or PartRole.Answer)];

    /// <summary>
    /// Fraction of the melody's notes on the first and third beats that belong to the chord, from 0 to 1.
    /// </summary>
    public double StrongBeatsOnChord =>
        melody.SelectMany(GetStrongBeats).Select(static beat => beat.IsOnChord ? 1.0 : 0).DefaultIfEmpty(1).Average();

    /// <summary>The longest pause of the melody in beats, without sections in which it may pause.</summary>
    public double LongestPause => GetPauses().Select(static pause => pause.Beats).DefaultIfEmpty().Max();

    /// <summary>Returns a text for each fault of the song's notes.</summary>
    /// <param name="preview">The part of the song that players hear while they select one.</param>
    public IEnumerable<string> FindFaults(Song preview)
    {
        if (song.Seconds is < 60 or > 100)
            yield return $"it lasts {song.Seconds:0} s; songs last 60 to 100 s";
        if (melody.Count == 0)
        {
            yield return "it has neither a melody nor an answer";
            yield break;
        }
        if (melody[0].Bar < 2)
            yield return $"{FormatPosition(melody[0].Start)}: the melody begins too early; "
                + "players need two bars to find the beat";
        if (StrongBeatsOnChord < MinOnChord)
        {
            var positions = melody
                .SelectMany(GetStrongBeats)
                .Where(static beat => !beat.IsOnChord)
                .Take(MaxListedPositions)
                .Select(static beat => FormatPosition(beat.Tick));
            yield return $"only {StrongBeatsOnChord:P0} of the melody's strong beats belong to the chord, "
                + $"at least {MinOnChord:P0} should; not those at {string.Join(", ", positions)}";
        }
        foreach (var (start, beats) in GetPauses().Where(static pause => pause.Beats > MaxPauseBeats))
            yield return $"{FormatPosition(start)}: the melody pauses for {beats:0.#} beats; "
                + $"only in {string.Join(", ", sectionsWithPauses)} it may pause for more than {MaxPauseBeats}";
        foreach (var clash in FindClashes())
            yield return clash;
        foreach (var name in new[] { "verse", "chorus" })
            if (!song.Sections.Any(section => section.Name == name))
                yield return $"it has no section '{name}'";
        if (preview.Seconds is < 12 or > 19)
            yield return $"its preview lasts {preview.Seconds:0} s; previews last 12 to 19 s";
        if (!preview.Notes.Any(static note => note.Part.Role == PartRole.Melody && note.Strength >= Note.Accent))
            yield return "the melody of its preview has no accent, such as '8!'";
    }

    /// <summary>Returns a text for each fault of the finished recording.</summary>
    internal IEnumerable<string> FindFaults(StereoSound sound)
    {
        var loudness = new Loudness(sound);
        double lift = GetLoudness("chorus") - GetLoudness("verse");
        if (lift is < 2 or > 4)
            yield return $"the chorus is {lift:0.0} dB louder than the verse; 2 to 4 dB lift it";
        if (sound.Correlation < 0.3)
            yield return $"the correlation of the channels is {sound.Correlation:0.00} instead of at least 0.30; "
                + "much would be lost on a single speaker";

        double GetLoudness(string name)
        {
            var section = song.Sections.FirstOrDefault(candidate => candidate.Name == name);
            // Comparisons with NaN are false. The check of the notes already reports a missing section.
            if (section == null)
                return double.NaN;
            return loudness.Between(song.SecondsAt(section.Bar, 0), song.SecondsAt(section.Bar + section.Bars, 0));
        }
    }

    /// <summary>
    /// Finds long melody notes that sound dissonant with another part: "bar 12.1: lead C5 against saws B4".
    /// </summary>
    public IEnumerable<string> FindClashes()
    {
        var longNotes = song
            .Notes.Where(note =>
                note.Part.Role is not (PartRole.Drums or PartRole.Sweep) && note.Length >= Song.BeatTicks / 2
            )
            .ToList();
        foreach (var note in melody.Where(note => note.Length >= Song.BeatTicks))
        foreach (var other in longNotes.Where(other => other.Part != note.Part && Overlap(note, other)))
        {
            // Ignore notes that anticipate the next chord by up to an eighth: that is a common rhythm.
            int from = Math.Max(note.Start, other.Start);
            int shared = Math.Min(note.Start + note.Length, other.Start + other.Length) - from;
            if (shared <= Song.BeatTicks / 2)
                continue;
            // A note of the chord clashes only with other melody notes that are a semitone or a minor ninth away. A
            // note outside the chord clashes with all notes that are a semitone away, in any octave.
            int interval = Math.Abs(note.Pitch - other.Pitch);
            bool isInChord = note.Section.ChordAt(from / Song.BarTicks, from % Song.BarTicks).Contains(note.Pitch);
            bool isOtherMelody = other.Part.Role is PartRole.Melody or PartRole.Answer;
            bool clashes = isInChord ? isOtherMelody && interval is 1 or 13 : interval % 12 is 1 or 11;
            if (clashes)
                yield return $"{FormatPosition(from)}: {note.Part.Name} {FormatPitch(note.Pitch)} "
                    + $"against {other.Part.Name} {FormatPitch(other.Pitch)}";
        }

        static bool Overlap(Note first, Note second) =>
            first.Start < second.Start + second.Length && second.Start < first.Start + first.Length;
    }

    /// <summary>
    /// Returns the ticks of the first and third beats at which a note sounds, and whether it belongs to the chord
    /// there.
    /// </summary>
    static IEnumerable<(int Tick, bool IsOnChord)> GetStrongBeats(Note note)
    {
        const int half = Song.BarTicks / 2;
        int first = (note.Start + half - 1) / half * half;
        for (int tick = first; tick < note.Start + note.Length; tick += half)
            yield return (tick, note.Section.ChordAt(tick / Song.BarTicks, tick % Song.BarTicks).Contains(note.Pitch));
    }

    /// <summary>Returns the pauses of the melody, without sections in which it may pause.</summary>
    IEnumerable<(int Start, double Beats)> GetPauses()
    {
        int end = 0;
        foreach (var note in melody)
        {
            int start = Math.Max(end, note.Section.Bar * Song.BarTicks);
            if (!sectionsWithPauses.Contains(note.Section.Name) && note.Start > start)
                yield return (start, (note.Start - start) / (double)Song.BeatTicks);
            end = Math.Max(end, note.Start + note.Length);
        }
    }

    /// <summary>Formats a position as bar and beat, both counted from 1: "bar 12.1".</summary>
    static string FormatPosition(int tick) =>
        $"bar {tick / Song.BarTicks + 1}.{tick % Song.BarTicks / Song.BeatTicks + 1}";

    /// <summary>Returns the name of a pitch with its octave, such as "C5".</summary>
    static string FormatPitch(int pitch) => "C C# D D# E F F# G G# A A# B".Split(' ')[pitch % 12] + (pitch / 12 - 1);
}
