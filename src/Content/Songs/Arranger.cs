namespace Velmora.Content.Songs;

/// <summary>Converts a score to a song: the rows of its sections become notes with times and pitches.</summary>
static class Arranger
{
    public static Song Arrange(Score score)
    {
        var sections = new List<Section>();
        var notes = new List<Note>();
        var voicings = new Dictionary<Part, (Chord, int[])>();
        int bar = 0;
        foreach (var entry in score.Sections)
        {
            var section = new Section(entry.Name, bar, entry.Bars, [.. CreateChords(score, entry, bar)]);
            sections.Add(section);
            foreach (var (part, options) in score.Parts)
            {
                if (!entry.Rows.TryGetValue(part.Name, out var row))
                    continue;
                int octave = (int)options.GetValueOrDefault("octave", GetDefaultOctave(part.Role));
                var writer = new PartWriter(score, entry, section, part, octave, voicings, notes);
                notes.AddRange(writer.Write(row));
            }
            bar += entry.Bars;
        }
        return new()
        {
            Title = score.Title,
            Tempo = score.Tempo,
            Parts = [.. score.Parts.Select(entry => entry.Part)],
            Sections = sections,
            Notes = [.. notes.Select(note => ApplySwing(note, score.Swing)).OrderBy(note => note.Start)],
        };
    }

    /// <summary>Returns the octave of a part whose score doesn't set one.</summary>
    static double GetDefaultOctave(PartRole role) =>
        role switch
        {
            PartRole.Melody or PartRole.Answer or PartRole.Double => 5,
            PartRole.Bass => 2,
            _ => 4,
        };

    static IEnumerable<ChordChange> CreateChords(Score score, Score.SectionEntry entry, int firstBar)
    {
        var row = entry.Rows.GetValueOrDefault("chords") ?? Row.Parse(0, "C", hasWords: true);
        foreach (var step in row.GetSteps(entry.Bars))
        {
            var chord = Chord.Parse(step.Sign) ?? throw score.CreateError(row.Line, step.Sign, "chord");
            yield return new(firstBar + step.Bar, step.Tick, chord.Transpose(entry.Transposition));
        }
    }

    /// <summary>Moves the start and the end of a note to the song's swing rhythm.</summary>
    static Note ApplySwing(Note note, double percent)
    {
        int start = GetSwungTick(note.Tick, percent);
        int end = GetSwungTick(note.Tick + note.Length, percent);
        return note with { Tick = start, Length = end - start };
    }

    /// <summary>
    /// Returns the tick at which a position is played. Swing moves the middle of each eighth and spreads the ticks
    /// around it evenly; the eighths themselves stay in place.
    /// </summary>
    /// <param name="percent">Position of the second of two sixteenths within an eighth; 50 is no swing.</param>
    public static int GetSwungTick(int tick, double percent)
    {
        const int eighth = Song.BeatTicks / 2;
        const int half = eighth / 2;
        int offset = tick % eighth;
        double swungOffset = offset < half ? offset * percent / 50 : eighth - (eighth - offset) * (100 - percent) / 50;
        return tick - offset + (int)Math.Round(swungOffset);
    }
}
