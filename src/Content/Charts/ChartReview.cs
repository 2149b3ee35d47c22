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

    /// <summary>The sixteenths at which notes of the melody or the answer begin.</summary>
    readonly HashSet<int> melody;

    readonly double notesPerSecond;

    ChartReview(ChartFile file, DifficultyRules rules)
    {
        this.rules = rules;
        chart = file.Chart;
        song = Arranger.Arrange(file.Score);
        steps = [.. chart.Notes.Select(static note => note.Step).Distinct()];
        melody = GetSteps(static note => note.Part.Role is PartRole.Melody or PartRole.Answer);
        notesPerSecond = steps.Count < 2 ? 0 : ChartDrafter.GetNotesPerSecond(chart, song);
    }

    /// <summary>Returns a line of text for each fault in the charts of one song.</summary>
    public static IEnumerable<string> FindFaults(IEnumerable<ChartFile> charts)
    {
        var chartsByDifficulty = charts.ToDictionary(static file => file.Difficulty);
        double easierNotesPerSecond = 0;
        foreach (var difficulty in DifficultyRules.All)
        {
            if (!chartsByDifficulty.TryGetValue(difficulty.Name, out var file))
                continue;
            var review = new ChartReview(file, difficulty);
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
        if (chart.LaneCount != rules.StartLaneCount)
            yield return $"it begins with {chart.LaneCount} lanes; {rules.Name} begins with {rules.StartLaneCount}";
        (string Kind, bool IsWanted)[] kinds =
        [
            ("tap", true),
            ("hold", true),
            ("vibrato", rules.HasVibratos),
            ("slide", rules.HasSlides),
            ("flick", rules.FlickFraction > 0),
            ("swing", rules.HasSwings),
        ];
        var played = chart.Notes.ToLookup(GetKind, static note => note.Step);
        foreach (var (kind, isWanted) in kinds)
        {
            if (isWanted && !played.Contains(kind))
                yield return $"it has no {kind}";
            if (!isWanted && played.Contains(kind))
                yield return $"{rules.Name} has no {kind}, but here is one at {FormatPositions(played[kind])}";
        }
    }

    static string GetKind(ChartNote note) =>
        note switch
        {
            { IsSwing: true } => "swing",
            { IsFlick: true } => "flick",
            _ => note.Kind.ToString().ToLowerInvariant(),
        };

    /// <summary>Checks the number of notes per second.</summary>
    IEnumerable<string> CheckNotesPerSecond(double easierNotesPerSecond)
    {
        var (min, max) = rules.NotesPerSecondRange;
        if (notesPerSecond < min || notesPerSecond > max)
            yield return $"it has {notesPerSecond:0.0} notes a second; {rules.Name} has {min} to {max}";
        if (notesPerSecond < easierNotesPerSecond)
            yield return $"it has {notesPerSecond:0.0} notes a second, "
                + $"fewer than the easier chart with {easierNotesPerSecond:0.0}";
    }

    /// <summary>Checks that something sounds at each note, and that enough notes follow the melody.</summary>
    IEnumerable<string> CheckMelody()
    {
        var silent = steps.Except(GetSteps(static _ => true)).ToList();
        if (silent.Count > 0)
            yield return $"nothing sounds at {FormatPositions(silent)}";
        double fraction = steps.Count(melody.Contains) / (double)steps.Count;
        if (fraction >= rules.MinMelodyFraction)
            yield break;
        var worst = steps
            .GroupBy(GetSection)
            .MinBy(section => section.Count(melody.Contains) / (double)section.Count())!
            .Key;
        yield return $"only {fraction:P1} of its notes follow the melody, at least {rules.MinMelodyFraction:P0} should; "
            + $"the fewest are in '{worst.Name}' from bar {worst.Bar + 1} on";
    }

    /// <summary>
    /// Checks that the beat before each chorus has no notes, unless the melody already leads into the chorus.
    /// </summary>
    IEnumerable<string> CheckRests()
    {
        var early = song
            .Sections.Where(static section => section.Name is "chorus" or "last")
            .Select(static section => section.Bar * Chart.BarSteps)
            .SelectMany(start => steps.Where(step => step >= start - Chart.BeatSteps && step < start))
            .Except(melody)
            .ToList();
        if (early.Count > 0)
            yield return $"the beat before a chorus may only have notes of the melody, "
                + $"but there is another one at {FormatPositions(early)}";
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
        // Only notes that are played with one hand, and together with the melody.
        var notes = chart
            .Notes.GroupBy(static note => note.Step)
            .Where(group => group.Count() == 1 && heights.ContainsKey(group.Key))
            .Select(static group => group.First());
        // Consecutive notes of the same hand that are at most a bar apart.
        var moves = notes
            .GroupBy(static note => note.IsLeft)
            .SelectMany(static hand => hand.Zip(hand.Skip(1)))
            .Where(static pair => pair.Second.Step - pair.First.Step <= Chart.BarSteps);
        // 1 if the hand and the melody go in the same direction, -1 if not, and 0 if one of them stays.
        var directions = moves
            .Select(pair =>
                (
                    pair.Second.Step,
                    Direction: GetMelodyDirection(pair.First, pair.Second) * GetHandDirection(pair.First, pair.Second)
                )
            )
            .Where(static move => move.Direction != 0)
            .ToList();
        var against = directions.Where(static move => move.Direction < 0).Select(static move => move.Step).ToList();
        if (directions.Count - against.Count < MinMovesWithMelody * directions.Count)
            yield return $"its lanes often move against the melody: {FormatPositions(against)}";

        int GetMelodyDirection(ChartNote first, ChartNote second) =>
            Math.Sign(heights[second.Step] - heights[first.Step]);

        static int GetHandDirection(ChartNote first, ChartNote second) =>
            Math.Sign(second.Segments[0].Key - first.Segments[0].Key);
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
            bool isSameHand = single != null && previous != null && single.IsLeft == previous.IsLeft;
            bool isOtherHandFree = group.Key > heldUntil;
            if (isSameHand && isOtherHandFree && SecondsBetween(previous!, single!) < FastNoteSeconds)
                repeats.Add(group.Key);
            heldUntil = Math.Max(heldUntil, group.Max(static note => note.End));
            previous = single;
        }
        if (repeats.Count > MaxFastRepeats)
            yield return $"one hand plays fast notes that both could share: {FormatPositions(repeats)}";

        double SecondsBetween(ChartNote first, ChartNote second) =>
            song.SecondsAt(0, (second.Step - first.Step) * Chart.StepTicks);
    }

    Section GetSection(int step) => song.Sections.Last(section => section.Bar * Chart.BarSteps <= step);

    HashSet<int> GetSteps(Func<Note, bool> predicate) => [.. song.Notes.Where(predicate).Select(OnsetFinder.GetStep)];

    static string FormatPositions(IEnumerable<int> positions)
    {
        var texts = positions.Distinct().Order().Select(ChartText.FormatPosition).ToList();
        string more = texts.Count > MaxListedPositions ? $" and {texts.Count - MaxListedPositions} more" : "";
        return string.Join(", ", texts.Take(MaxListedPositions)) + more;
    }
}
