using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>Drafts a chart from the notes of its song, for people to play and polish.</summary>
static class Drafter
{
    const int PhraseSteps = 4 * Chart.BarSteps, Tries = 14;
    const double MostDensity = 1.15, MostPairs = 0.5;

    public static Chart Draft(string name, Song song, DraftRules rules)
    {
        var pulses = Pulse.Of(song);
        // Busy hands leave notes out, and pairs add some: the density is found by trying. Where a song has no more to play, more is played in pairs.
        double density = 1;
        for (int i = 0; ; i++)
        {
            var chart = Draft(name, song, rules, pulses, density);
            double missing = rules.Rate / NotesASecond(chart, song);
            if (i == Tries || Math.Abs(missing - 1) < 0.02) return chart;
            density = Math.Min(MostDensity, density * Math.Clamp(missing, 0.8, 1.25));
            if (density == MostDensity) rules = rules with { Pairs = Math.Min(MostPairs, rules.Pairs * missing) };
        }
    }

    /// <summary>From the first note to the last. Each piece of a slide is one: it wants its own moment.</summary>
    public static double NotesASecond(Chart chart, Song song) =>
        chart.Strokes.Sum(static stroke => stroke.Pieces.Count) / song.SecondsAt(0, (chart.Strokes[^1].Step - chart.Strokes[0].Step) * Chart.StepTicks);

    /// <summary>The names of the sections, by the sixteenth at which they begin.</summary>
    public static IReadOnlyDictionary<int, string> Headings(Song song) => song.Sections.ToDictionary(static section => section.Bar * Chart.BarSteps, static section => section.Name);

    static Chart Draft(string name, Song song, DraftRules rules, List<Pulse> pulses, double density)
    {
        int[] lines = rules.LinesOf(song);
        var hands = new Hands(rules, 60 / song.Tempo / Chart.BeatSteps);
        var strokes = new List<Stroke>();
        foreach (var phrase in new Choice(song, rules, lines).Make(pulses, density).GroupBy(static wish => (wish.Pulse.Section, (wish.Step - wish.Pulse.Section.Bar * Chart.BarSteps) / PhraseSteps)))
        {
            int bar = phrase.First().Step / Chart.BarSteps;
            strokes.AddRange(hands.Play(phrase, lines[bar], lines[Math.Max(0, bar - 1)]));
        }
        return new(name, lines[0], null, strokes, Moves(song));
    }

    /// <summary>The stars dance at the start of each four bars: the leader alone, in loud sections all of them.</summary>
    static List<Cue> Moves(Song song)
    {
        var cues = new List<Cue>();
        foreach (var section in song.Sections)
            for (int bar = 0; bar < section.Bars; bar += 4)
                for (int star = 1; star <= (DraftRules.IsLoud(section) ? 4 : 1); star++)
                    cues.Add(new((section.Bar + bar) * Chart.BarSteps, $"star{(DraftRules.IsLoud(section) ? star : bar / 4 % 4 + 1)}", (section.Bar / 4 + bar / 4 + star) % 6 + 1));
        return cues;
    }
}
