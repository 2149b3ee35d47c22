namespace Velmora.Content.Songs;

/// <summary>What can be said of a song without hearing it.</summary>
public sealed class Review(Song song)
{
    /// <summary>Sections that may be silent for a while.</summary>
    static readonly string[] breaks = ["intro", "break", "end"];

    readonly List<Note> tunes = [.. song.Notes.Where(n => n.Part.Role is PartRole.Melody or PartRole.Answer)];

    /// <summary>How many of the tunes' notes that sound on the first and third beat belong to the chord, from 0 to 1.</summary>
    public double StrongOnChord
    {
        get
        {
            var strong = tunes.SelectMany(Strong).ToList();
            return strong.Count == 0 ? 1 : strong.Count(s => s.Chord.Has(s.Note.Pitch)) / (double)strong.Count;
        }
    }

    /// <summary>The longest time without a tune, in beats, outside breaks.</summary>
    public double LongestRest
    {
        get
        {
            int end = 0, longest = 0;
            foreach (var note in tunes)
            {
                if (!breaks.Contains(note.Section.Name)) longest = Math.Max(longest, note.Start - Math.Max(end, note.Section.Bar * Song.BarTicks));
                end = Math.Max(end, note.Start + note.Length);
            }
            return longest / (double)Song.BeatTicks;
        }
    }

    /// <summary>Places where a tune's long note rubs against another part: "bar 12.1: lead C5 against saws B4".</summary>
    public IEnumerable<string> Clashes()
    {
        var held = song.Notes.Where(n => n.Part.Role is not (PartRole.Drums or PartRole.Sweep) && n.Length >= Song.BeatTicks / 2).ToList();
        foreach (var note in tunes.Where(n => n.Length >= Song.BeatTicks))
            foreach (var other in held.Where(o => o.Start < note.Start + note.Length && note.Start < o.Start + o.Length && o.Part != note.Part))
            {
                // What comes an eighth before its chord is meant so.
                int from = Math.Max(note.Start, other.Start), shared = Math.Min(note.Start + note.Length, other.Start + other.Length) - from;
                if (shared <= Song.BeatTicks / 2) continue;
                // A note of the chord may stand a semitone beside another one of it; any other may not, in whatever octave.
                int apart = Math.Abs(note.Pitch - other.Pitch);
                bool fits = note.Section.ChordAt(from / Song.BarTicks, from % Song.BarTicks).Has(note.Pitch);
                if (fits ? apart is 1 or 13 && other.Part.Role is PartRole.Melody or PartRole.Answer : apart % 12 is 1 or 11)
                    yield return $"bar {from / Song.BarTicks + 1}.{from % Song.BarTicks / Song.BeatTicks + 1}: {note.Part.Name} {Name(note.Pitch)} against {other.Part.Name} {Name(other.Pitch)}";
            }
    }

    static IEnumerable<(Note Note, Chord Chord)> Strong(Note note)
    {
        const int half = Song.BarTicks / 2;
        int first = (note.Start + half - 1) / half * half;
        for (int at = first; at < note.Start + note.Length; at += half)
            yield return (note, note.Section.ChordAt(at / Song.BarTicks, at % Song.BarTicks));
    }

    static string Name(int pitch) => "C C# D D# E F F# G G# A A# B".Split(' ')[pitch % 12] + (pitch / 12 - 1);
}
