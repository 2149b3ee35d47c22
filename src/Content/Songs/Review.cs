using Velmora.Content.Sound;

namespace Velmora.Content.Songs;

/// <summary>
/// What can be said of a song without hearing it. What a song must keep, content/songs/README.md tells to people.
/// </summary>
public sealed class Review(Song song)
{
    const double LeastOnChord = 0.7;
    const double LongestPause = 1;
    const int Named = 4; // places of one fault

    /// <summary>Sections that may be silent for a while.</summary>
    static readonly string[] breaks = ["intro", "break", "end"];

    readonly List<Note> tunes = [.. song.Notes.Where(n => n.Part.Role is PartRole.Melody or PartRole.Answer)];

    /// <summary>
    /// How many of the tunes' notes that sound on the first and third beat belong to the chord, from 0 to 1.
    /// </summary>
    public double StrongOnChord =>
        tunes.SelectMany(Strong).Select(static strong => strong.Fits ? 1.0 : 0).DefaultIfEmpty(1).Average();

    /// <summary>The longest time without a tune, in beats, outside breaks.</summary>
    public double LongestRest => Rests().Select(static rest => rest.Beats).DefaultIfEmpty().Max();

    /// <summary>What it breaks of all that a song must keep, with the places.</summary>
    /// <param name="preview">What players hear of it while they choose.</param>
    public IEnumerable<string> Faults(Song preview)
    {
        if (song.Seconds is < 60 or > 100)
            yield return $"it lasts {song.Seconds:0} s; songs last 60 to 100 s";
        if (tunes.Count == 0)
        {
            yield return "it has neither a melody nor an answer";
            yield break;
        }
        if (tunes[0].Bar < 2)
            yield return $"{Place(tunes[0].Start)}: the tune begins; two bars let players find the beat before";
        if (StrongOnChord < LeastOnChord)
            yield return $"only {StrongOnChord:P0} of the tunes' strong beats are on the chord, at least {LeastOnChord:P0} should be; not those of {string.Join(", ", tunes.SelectMany(Strong).Where(static strong => !strong.Fits).Take(Named).Select(static strong => Place(strong.At)))}";
        foreach (var (start, beats) in Rests().Where(static rest => rest.Beats > LongestPause))
            yield return $"{Place(start)}: no tune for {beats:0.#} beats; only {string.Join(", ", breaks)} may rest for more than {LongestPause}";
        foreach (var clash in Clashes())
            yield return clash;
        foreach (var name in (string[])["verse", "chorus"])
            if (!song.Sections.Any(section => section.Name == name))
                yield return $"it has no section '{name}'";
        if (preview.Seconds is < 12 or > 19)
            yield return $"its preview lasts {preview.Seconds:0} s; previews last 12 to 19 s";
        if (!preview.Notes.Any(static note => note.Part.Role == PartRole.Melody && note.Strength >= Note.Accent))
            yield return "the melody of its preview has no accent, such as '8!'";
    }

    /// <summary>The same of what is heard.</summary>
    internal IEnumerable<string> Faults(Stereo sound)
    {
        var loudness = new Loudness(sound);
        if (Of("chorus") - Of("verse") is var lift && lift is < 2 or > 4)
            yield return $"the chorus is {lift:0.0} dB louder than the verse; 2 to 4 dB lift it";
        if (sound.Likeness < 0.3)
            yield return $"both sides are too little alike ({sound.Likeness:0.00} of at least 0.30): a single speaker would lose much";

        double Of(string name) =>
            song.Sections.FirstOrDefault(section => section.Name == name) is { } section
                ? loudness.Between(song.SecondsAt(section.Bar, 0), song.SecondsAt(section.Bar + section.Bars, 0))
                : double.NaN; // its notes tell that it is missing
    }

    /// <summary>
    /// Places where a tune's long note rubs against another part: "bar 12.1: lead C5 against saws B4".
    /// </summary>
    public IEnumerable<string> Clashes()
    {
        var held = song
            .Notes.Where(n => n.Part.Role is not (PartRole.Drums or PartRole.Sweep) && n.Length >= Song.BeatTicks / 2)
            .ToList();
        foreach (var note in tunes.Where(n => n.Length >= Song.BeatTicks))
        foreach (
            var other in held.Where(o =>
                o.Start < note.Start + note.Length && note.Start < o.Start + o.Length && o.Part != note.Part
            )
        )
        {
            // What comes an eighth before its chord is meant so.
            int from = Math.Max(note.Start, other.Start);
            int shared = Math.Min(note.Start + note.Length, other.Start + other.Length) - from;
            if (shared <= Song.BeatTicks / 2)
                continue;
            // A note of the chord may stand a semitone beside another one of it; any other may not, in whatever octave.
            int apart = Math.Abs(note.Pitch - other.Pitch);
            bool fits = note.Section.ChordAt(from / Song.BarTicks, from % Song.BarTicks).Has(note.Pitch);
            if (
                fits ? apart is 1 or 13 && other.Part.Role is PartRole.Melody or PartRole.Answer : apart % 12 is 1 or 11
            )
                yield return $"{Place(from)}: {note.Part.Name} {Name(note.Pitch)} against {other.Part.Name} {Name(other.Pitch)}";
        }
    }

    /// <summary>The first and third beats on which it sounds, and whether it belongs to their chords.</summary>
    static IEnumerable<(int At, bool Fits)> Strong(Note note)
    {
        const int half = Song.BarTicks / 2;
        int first = (note.Start + half - 1) / half * half;
        for (int at = first; at < note.Start + note.Length; at += half)
            yield return (at, note.Section.ChordAt(at / Song.BarTicks, at % Song.BarTicks).Has(note.Pitch));
    }

    /// <summary>The times without a tune, outside breaks.</summary>
    IEnumerable<(int Start, double Beats)> Rests()
    {
        int end = 0;
        foreach (var note in tunes)
        {
            int start = Math.Max(end, note.Section.Bar * Song.BarTicks);
            if (!breaks.Contains(note.Section.Name) && note.Start > start)
                yield return (start, (note.Start - start) / (double)Song.BeatTicks);
            end = Math.Max(end, note.Start + note.Length);
        }
    }

    static string Place(int tick) => $"bar {tick / Song.BarTicks + 1}.{tick % Song.BarTicks / Song.BeatTicks + 1}";

    static string Name(int pitch) => "C C# D D# E F F# G G# A A# B".Split(' ')[pitch % 12] + (pitch / 12 - 1);
}
