using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>Drafts a chart from the notes of its song, for people to play and polish.</summary>
static class Drafter
{
    const int PhraseBars = Choice.PhraseBars;
    const int Tries = 14;
    const double MostDensity = 1.25;

    public static Chart Draft(string name, Song song, DraftRules rules)
    {
        var pulses = new Listener(song).Listen();
        // Busy hands leave notes out, and pairs add some: the density is found by trying. Where a song has no more to
        // play, more is played in pairs.
        double density = 1;
        double mostPairs = 2.5 * rules.Pairs;
        double nearest = double.MaxValue;
        Chart? best = null;
        for (int i = 0; i < Tries && nearest > 0.02; i++)
        {
            var chart = Draft(name, song, rules, pulses, density);
            double missing = rules.Rate / NotesASecond(chart, song);
            if (Math.Abs(missing - 1) < nearest)
                (best, nearest) = (chart, Math.Abs(missing - 1));
            density = Math.Min(MostDensity, density * Math.Clamp(missing, 0.8, 1.25));
            if (density == MostDensity)
                rules = rules with { Pairs = Math.Min(mostPairs, rules.Pairs * missing) };
        }
        return best!;
    }

    /// <summary>From the first note to the last. Each piece of a slide is one: it wants its own moment.</summary>
    public static double NotesASecond(Chart chart, Song song) =>
        chart.Strokes.Sum(static stroke => stroke.Pieces.Count)
        / song.SecondsAt(0, (chart.Strokes[^1].Step - chart.Strokes[0].Step) * Chart.StepTicks);

    /// <summary>The names of the sections, by the sixteenth at which they begin.</summary>
    public static IReadOnlyDictionary<int, string> Headings(Song song) =>
        song.Sections.ToDictionary(static section => section.Bar * Chart.BarSteps, static section => section.Name);

    static Chart Draft(string name, Song song, DraftRules rules, List<Pulse> pulses, double density)
    {
        int[] lines = rules.LinesOf(song);
        var heard = pulses.Select(static pulse => pulse.Step).ToHashSet();
        var hands = new Hands(rules, 60 / song.Tempo / Chart.BeatSteps);
        var known = new Dictionary<string, (int Bar, List<Stroke> Strokes)>();
        var strokes = new List<Stroke>();
        var choice = new Choice(song, rules, lines);
        foreach (
            var phrase in new Shaper(song, rules, lines, choice)
                .Shape(choice.Make(pulses, density))
                .GroupBy(static wish => PhraseOf(wish.Pulse))
        )
        {
            int bar = phrase.Key;
            int from = lines[Math.Max(0, bar - 1)];
            // Players learn a tune once: when it comes again, their hands do the same.
            string tune = $"{TuneOf(song, bar)} {from} {lines[bar]}";
            var played = known.TryGetValue(tune, out var first)
                ? hands.Repeat(
                    first.Strokes,
                    (bar - first.Bar) * Chart.BarSteps,
                    stroke => heard.Contains(stroke.Step) && !choice.IsQuiet(stroke.End)
                )
                : null;
            played ??= hands.Play(phrase, lines[bar], from);
            known.TryAdd(tune, (bar, played));
            strokes.AddRange(played);
        }
        return new(name, lines[0], null, strokes, Moves(song));
    }

    /// <summary>The bar in which its phrase begins.</summary>
    static int PhraseOf(Pulse pulse) => pulse.Section.Bar + (pulse.Bar - pulse.Section.Bar) / PhraseBars * PhraseBars;

    /// <summary>A tune as one remembers it, in whatever key: its steps up and down with their times.</summary>
    static string TuneOf(Song song, int bar)
    {
        var section = song.Sections.Last(section => section.Bar <= bar);
        var notes = song
            .Notes.Where(note =>
                note.Section == section
                && note.Bar >= bar
                && note.Bar < bar + PhraseBars
                && note.Part.Role == PartRole.Melody
            )
            .ToList();
        // What nobody sings is told apart by its place.
        return notes.Count < 2 * PhraseBars
            ? $"{bar}"
            : string.Join(
                ' ',
                notes.Select(note => $"{note.Start - bar * Song.BarTicks}:{note.Pitch - notes[0].Pitch}")
            );
    }

    /// <summary>
    /// The stars dance at the start of each four bars: one alone, in loud sections all, and those begin with a pose
    /// together.
    /// </summary>
    static List<Cue> Moves(Song song)
    {
        const int stars = 4;
        const int solos = 6;
        const int poses = 2;
        var cues = new List<Cue>();
        int loud = 0;
        foreach (var section in song.Sections)
        {
            bool isLoud = DraftRules.IsLoud(section);
            int pose = isLoud ? solos + 1 + loud++ % poses : 0;
            for (int i = 0; i * stars < section.Bars; i++)
            for (int star = 0; star < (isLoud ? stars : 1); star++)
                cues.Add(
                    new(
                        (section.Bar + i * stars) * Chart.BarSteps,
                        $"star{(isLoud ? star : (section.Bar / stars + i) % stars) + 1}",
                        isLoud && i == 0 ? pose : (section.Bar / stars + i + star) % solos + 1
                    )
                );
        }
        return cues;
    }
}
