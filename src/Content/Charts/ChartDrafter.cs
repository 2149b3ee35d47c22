using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Drafts a chart from the notes of its song, as a starting point for authors. The same song always gives the same
/// draft.
/// </summary>
static class ChartDrafter
{
    const int MaxAttempts = 14;

    /// <summary>
    /// Maximum factor on the number of notes that the difficulty asks for. Loud sections run out of moments first, so a
    /// higher factor would make the verses as dense as the choruses.
    /// </summary>
    const double MaxDensity = 1.1;

    /// <summary>Relative difference from the wanted notes per second at which a draft is good enough.</summary>
    const double AcceptedDifference = 0.02;

    /// <summary>Drafts a chart whose notes per second come as close as possible to the difficulty's.</summary>
    public static Chart Draft(string name, Song song, DifficultyRules rules)
    {
        var onsets = new OnsetFinder(song).Find();
        // Selected notes are skipped when both hands are busy, and notes for both hands count twice. So the result of
        // a density can't be predicted: try several. If the song has too few moments, more of them get two notes.
        double density = 1;
        double maxPairFraction = 2.5 * rules.PairFraction;
        double minDifference = double.MaxValue;
        Chart? best = null;
        for (int attempt = 0; attempt < MaxAttempts && minDifference > AcceptedDifference; attempt++)
        {
            var chart = Draft(name, song, rules, onsets, density);
            double ratio = rules.NotesPerSecond / GetNotesPerSecond(chart, song);
            double difference = Math.Abs(ratio - 1);
            if (difference < minDifference)
            {
                best = chart;
                minDifference = difference;
            }
            density = Math.Min(MaxDensity, density * Math.Clamp(ratio, 0.8, 1.25));
            if (density == MaxDensity)
                rules = rules with { PairFraction = Math.Min(maxPairFraction, rules.PairFraction * ratio) };
        }
        return best!;
    }

    /// <summary>
    /// Returns the notes per second between the first and the last note. Each lane of a slide counts as a note.
    /// </summary>
    public static double GetNotesPerSecond(Chart chart, Song song) =>
        chart.Notes.Sum(static note => note.Segments.Count)
        / song.SecondsAt(0, (chart.Notes[^1].Step - chart.Notes[0].Step) * Chart.StepTicks);

    /// <summary>Returns the names of the song's sections by the sixteenths at which they begin.</summary>
    public static IReadOnlyDictionary<int, string> GetHeadings(Song song) =>
        song.Sections.ToDictionary(static section => section.Bar * Chart.BarSteps, static section => section.Name);

    static Chart Draft(string name, Song song, DifficultyRules rules, List<Onset> onsets, double density)
    {
        int[] laneCounts = rules.GetLaneCounts(song);
        var onsetSteps = onsets.Select(static onset => onset.Step).ToHashSet();
        var assigner = new LaneAssigner(rules, 60 / song.Tempo / Chart.BeatSteps);
        var phrases = new Dictionary<string, (int Bar, List<ChartNote> Notes)>();
        var notes = new List<ChartNote>();
        var selector = new NoteSelector(song, rules, laneCounts);
        var plannedNotes = new NotePlanner(song, rules, laneCounts, selector).Plan(selector.Select(onsets, density));
        foreach (var phrase in plannedNotes.GroupBy(static note => NoteSelector.GetPhraseStart(note.Onset)))
        {
            int bar = phrase.Key;
            int previousLaneCount = laneCounts[Math.Max(0, bar - 1)];
            // When a melody is repeated, repeat its notes too, so that players recognize them.
            string melodyKey = $"{GetMelodyKey(song, bar)} {laneCounts[bar]}";
            string phraseKey = $"{melodyKey} {previousLaneCount}";
            string phraseKeyWithoutSwing = $"{melodyKey} {laneCounts[bar]}";
            List<ChartNote>? phraseNotes = null;
            if (phrases.TryGetValue(phraseKey, out var earlier))
                phraseNotes = assigner.Repeat(earlier.Notes, (bar - earlier.Bar) * Chart.BarSteps, CanRepeat);
            phraseNotes ??= assigner.Assign(phrase, laneCounts[bar], previousLaneCount);
            phrases.TryAdd(phraseKey, (bar, phraseNotes));
            // If the phrase began with a swing, it is also repeated where the lanes don't change.
            phrases.TryAdd(phraseKeyWithoutSwing, (bar, [.. phraseNotes.Select(ReplaceSwing)]));
            notes.AddRange(phraseNotes);
        }
        return new(name, laneCounts[0], null, notes, CreateDanceMoves(song));

        // All numbers of lanes include D and K.
        static ChartNote ReplaceSwing(ChartNote note) =>
            note.IsSwing ? new(note.Step, ChartNoteKind.Tap, Chart.Keys.IndexOf(note.IsLeft ? 'D' : 'K')) : note;

        bool CanRepeat(ChartNote note) => onsetSteps.Contains(note.Step) && !selector.IsRest(note.End);
    }

    /// <summary>
    /// Returns a key that identifies the melody of a phrase: its notes relative to the first one. Transposed
    /// repetitions have the same key.
    /// </summary>
    static string GetMelodyKey(Song song, int bar)
    {
        const int phraseBars = NoteSelector.PhraseBars;
        var section = song.Sections.Last(candidate => candidate.Bar <= bar);
        var notes = song
            .Notes.Where(note =>
                note.Section == section
                && note.Bar >= bar
                && note.Bar < bar + phraseBars
                && note.Part.Role == PartRole.Melody
            )
            .ToList();
        // A phrase with hardly any melody is never treated as a repetition.
        if (notes.Count < 2 * phraseBars)
            return $"{bar}";
        return string.Join(
            ' ',
            notes.Select(note => $"{note.Start - bar * Song.BarTicks}:{note.Pitch - notes[0].Pitch}")
        );
    }

    /// <summary>
    /// Returns the dance moves of the stars, one every four bars. In loud sections all four stars dance and begin with
    /// a common pose; in others a single star dances.
    /// </summary>
    static List<Cue> CreateDanceMoves(Song song)
    {
        const int moveBars = 4;
        const int stars = 4;
        // The numbers of the moves: first those of a single star, then the common poses.
        const int solos = 6;
        const int poses = 2;
        var cues = new List<Cue>();
        int loudSections = 0;
        foreach (var section in song.Sections)
        {
            for (int bar = 0; bar < section.Bars; bar += moveBars)
            {
                int step = (section.Bar + bar) * Chart.BarSteps;
                int number = section.Bar / moveBars + bar / moveBars;
                if (!DifficultyRules.IsClimax(section))
                {
                    cues.Add(new(step, $"{Cue.Star}{number % stars + 1}", number % solos + 1));
                    continue;
                }
                int pose = solos + 1 + loudSections % poses;
                for (int star = 0; star < stars; star++)
                    cues.Add(new(step, $"{Cue.Star}{star + 1}", bar == 0 ? pose : (number + star) % solos + 1));
            }
            if (DifficultyRules.IsClimax(section))
                loudSections++;
        }
        return cues;
    }
}
