using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Finds places where a finished chart doesn't fit its song, its difficulty or the player's hands. The rules are
/// described in content/charts/README.md.
/// </summary>
sealed class ChartReview
{
    /// <summary>Fraction of the lane changes that must go in the direction of the melody.</summary>
    const double MinMovesWithMelody = 0.8;

    /// <summary>Notes that follow each other faster than this should be played by alternating hands.</summary>
    const double FastNoteSeconds = 0.21;

    /// <summary>Number of notes that may break the rule of <see cref="FastNoteSeconds"/>.</summary>
    const int MaxFastRepeats = 2;

    /// <summary>Number of positions that the text of a fault lists at most.</summary>
    const int MaxListedPositions = 4;

    readonly Chart chart;
    readonly DifficultyRules rules;
    readonly Song song;

    /// <summary>The sixteenths at which notes begin, without duplicates.</summary>
    readonly List<int> steps;

    /// <summary>Notes per second.</summary>
    readonly double notesPerSecond;

    ChartReview(ChartFile file, DifficultyRules rules)
    {
        (chart, this.rules, song) = (file.Chart, rules, Arranger.Arrange(file.Score));
        steps = [.. chart.Notes.Select(static note => note.Step).Distinct()];
        notesPerSecond = steps.Count < 2 ? 0 : ChartDrafter.GetNotesPerSecond(chart, song);
    }

    /// <summary>Returns a line of text for each fault in the charts of one song.</summary>
    public static IEnumerable<string> Faults(IEnumerable<ChartFile> charts)
    {
        var chartsByDifficulty = charts.ToDictionary(static chart => chart.Difficulty);
        double easierNotesPerSecond = 0;
        foreach (var rules in DifficultyRules.All)
        {
            if (!chartsByDifficulty.TryGetValue(rules.Name, out var file))
                continue;
            var review = new ChartReview(file, rules);
            foreach (var fault in review.FindFaults(easierNotesPerSecond))
                yield return $"{file.Folder}/{file.Difficulty}: {fault}";
            easierNotesPerSecond = review.notesPerSecond;
        }
    }

    /// <param name="easierNotesPerSecond">Notes per second of the next easier chart, or 0 if there is none.</param>
    IEnumerable<string> FindFaults(double easierNotesPerSecond)
    {
        if (steps.Count < 2)
            return ["there is nothing to play"];
        return
        [
            .. CheckKinds(),
            .. CheckNotesPerSecond(easierNotesPerSecond),
            .. CheckMelody(),
            .. CheckRests(),
            .. CheckLanes(),
            .. CheckHands(),
        ];
    }

    /// <summary>Checks that the chart has exactly the kinds of notes that its difficulty introduces.</summary>
    IEnumerable<string> CheckKinds()
    {
        if (chart.Lines != rules.StartLines)
            yield return $"it begins with {chart.Lines} lines; {rules.Name} begins with {rules.StartLines}";
        (string Kind, bool IsWanted)[] kinds =
        [
            ("tap", true),
            ("hold", true),
            ("vibrato", rules.HasVibratos),
            ("slide", rules.HasSlides),
            ("flick", rules.FlickFraction > 0),
            ("swing", rules.HasSwings),
        ];
        var played = chart.Notes.ToLookup(
            static stroke =>
                stroke.IsSwing ? "swing"
                : stroke.IsFlick ? "flick"
                : stroke.Kind.ToString().ToLowerInvariant(),
            static note => note.Step
        );
        foreach (var (kind, isWanted) in kinds)
            if (isWanted != played.Contains(kind))
                yield return isWanted
                    ? $"it has no {kind}"
                    : $"{rules.Name} has no {kind}, but here is one at {FormatPositions(played[kind])}";
    }

    /// <summary>Checks the number of notes per second.</summary>
    IEnumerable<string> CheckNotesPerSecond(double easierNotesPerSecond)
    {
        if (notesPerSecond < rules.NotesPerSecondRange.Least || notesPerSecond > rules.NotesPerSecondRange.Most)
            yield return $"it has {notesPerSecond:0.0} notes a second; {rules.Name} has {rules.NotesPerSecondRange.Least} to {rules.NotesPerSecondRange.Most}";
        if (notesPerSecond < easierNotesPerSecond)
            yield return $"it has {notesPerSecond:0.0} notes a second, fewer than the easier chart with {easierNotesPerSecond:0.0}";
    }

    /// <summary>Checks that something sounds at each note, and that enough notes follow the melody.</summary>
    IEnumerable<string> CheckMelody()
    {
        var melody = GetSteps(static note => note.Part.Role is PartRole.Melody or PartRole.Answer);
        if (steps.Except(GetSteps(static _ => true)).ToList() is { Count: > 0 } silent)
            yield return $"nothing sounds at {FormatPositions(silent)}";
        if (steps.Count(melody.Contains) / (double)steps.Count is var share && share >= rules.MinMelodyFraction)
            yield break;
        var worst = steps
            .GroupBy(GetSection)
            .MinBy(section => section.Count(melody.Contains) / (double)section.Count())!
            .Key;
        yield return $"only {share:P1} of it is the tune, at least {rules.MinMelodyFraction:P0} should be; least of all in '{worst.Name}' from bar {worst.Bar + 1} on";
    }

    /// <summary>Checks that the beat before each chorus has no notes.</summary>
    IEnumerable<string> CheckRests()
    {
        var early = song
            .Sections.Where(static section => section.Name is "chorus" or "last")
            .Select(static section => section.Bar * Chart.BarSteps)
            .SelectMany(start => steps.Where(step => step >= start - Chart.BeatSteps && step < start))
            .ToList();
        if (early.Count > 0)
            yield return $"the beat before a chorus rests, but not {FormatPositions(early)}";
    }

    /// <summary>
    /// Checks that the hands move with the melody: to the right when it rises, and to the left when it falls.
    /// </summary>
    IEnumerable<string> CheckLanes()
    {
        var heights = new OnsetFinder(song)
            .Find()
            .Where(static onset => onset.MelodySteps > 0)
            .ToDictionary(static onset => onset.Step, static onset => onset.Height);
        // Only notes that are played alone, and together with the melody.
        var ways = chart
            .Notes.GroupBy(static note => note.Step)
            .Where(group => group.Count() == 1 && heights.ContainsKey(group.Key))
            .Select(static group => group.First())
            .GroupBy(static note => note.IsLeft)
            .SelectMany(static hand => hand.Zip(hand.Skip(1)))
            .Where(static pair => pair.Second.Step - pair.First.Step <= Chart.BarSteps)
            .Select(pair =>
                (
                    pair.Second.Step,
                    Way: Math.Sign(heights[pair.Second.Step] - heights[pair.First.Step])
                        * Math.Sign(pair.Second.Segments[0].Key - pair.First.Segments[0].Key)
                )
            )
            .Where(static move => move.Way != 0)
            .ToList();
        if (ways.Count(static pair => pair.Way > 0) < MinMovesWithMelody * ways.Count)
            yield return $"its lanes often go against the tune: {FormatPositions(ways.Where(static second => second.Way < 0).Select(static first => first.Step))}";
    }

    /// <summary>Checks that fast notes alternate between the hands, unless the other hand is busy.</summary>
    IEnumerable<string> CheckHands()
    {
        var repeats = new List<int>();
        int heldUntil = 0;
        ChartNote? previous = null;
        foreach (var group in chart.Notes.GroupBy(static note => note.Step))
        {
            var single = group.Count() == 1 ? group.First() : null;
            if (
                single != null
                && previous != null
                && single.IsLeft == previous.IsLeft
                && single.Step > heldUntil
                && song.SecondsAt(0, (single.Step - previous.Step) * Chart.StepTicks) < FastNoteSeconds
            )
                repeats.Add(single.Step);
            heldUntil = Math.Max(heldUntil, group.Max(static note => note.End));
            previous = single;
        }
        if (repeats.Count > MaxFastRepeats)
            yield return $"one hand plays what two could: {FormatPositions(repeats)}";
    }

    Section GetSection(int step) => song.Sections.Last(section => section.Bar * Chart.BarSteps <= step);

    HashSet<int> GetSteps(Func<Note, bool> predicate) =>
        [
            .. song
                .Notes.Where(predicate)
                .Select(static note =>
                    note.Bar * Chart.BarSteps + (int)Math.Round(note.Tick / (double)Chart.StepTicks)
                ),
        ];

    static string FormatPositions(IEnumerable<int> steps)
    {
        var positions = steps.Distinct().Order().Select(ChartText.FormatPosition).ToList();
        return string.Join(", ", positions.Take(MaxListedPositions))
            + (positions.Count > MaxListedPositions ? $" and {positions.Count - MaxListedPositions} more" : "");
    }
}
