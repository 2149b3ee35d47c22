using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Says where a finished chart doesn't fit its song, its difficulty or the hands. What a chart must keep,
/// content/charts/README.md tells to people.
/// </summary>
sealed class ChartReview
{
    const double WithTune = 0.8;
    const double QuickSeconds = 0.21;
    const int QuickRepeats = 2;
    const int Named = 4; // places of one fault

    readonly Chart chart;
    readonly DraftRules rules;
    readonly Song song;
    readonly List<int> steps;
    readonly double rate; // notes a second

    ChartReview(ChartFile file, DraftRules rules)
    {
        (chart, this.rules, song) = (file.Chart, rules, Arranger.Arrange(file.Score));
        steps = [.. chart.Strokes.Select(static stroke => stroke.Step).Distinct()];
        rate = steps.Count < 2 ? 0 : Drafter.NotesASecond(chart, song);
    }

    /// <summary>One line for each fault in the charts of one song.</summary>
    public static IEnumerable<string> Faults(IEnumerable<ChartFile> charts)
    {
        var own = charts.ToDictionary(static chart => chart.Difficulty);
        double before = 0;
        foreach (var rules in DraftRules.All)
        {
            if (!own.TryGetValue(rules.Name, out var file))
                continue;
            var review = new ChartReview(file, rules);
            foreach (var fault in review.Faults(before))
                yield return $"{file.Folder}/{file.Difficulty}: {fault}";
            before = review.rate;
        }
    }

    /// <param name="before">Notes a second of the next easier chart.</param>
    IEnumerable<string> Faults(double before)
    {
        if (steps.Count < 2)
            return ["there is nothing to play"];
        return [.. Kinds(), .. Rate(before), .. Tune(), .. Breaths(), .. Lanes(), .. Hands()];
    }

    /// <summary>Each difficulty brings its own kinds of notes.</summary>
    IEnumerable<string> Kinds()
    {
        if (chart.Lines != rules.Lines)
            yield return $"it begins with {chart.Lines} lines; {rules.Name} begins with {rules.Lines}";
        (string Kind, bool IsWanted)[] kinds =
        [
            ("tap", true),
            ("hold", true),
            ("vibrato", rules.Vibratos),
            ("slide", rules.Slides),
            ("flick", rules.Flicks > 0),
            ("swing", rules.Swings),
        ];
        var played = chart.Strokes.ToLookup(
            static stroke =>
                stroke.IsSwing ? "swing"
                : stroke.IsFlick ? "flick"
                : stroke.Kind.ToString().ToLowerInvariant(),
            static stroke => stroke.Step
        );
        foreach (var (kind, isWanted) in kinds)
            if (isWanted != played.Contains(kind))
                yield return isWanted
                    ? $"it has no {kind}"
                    : $"{rules.Name} has no {kind}, but here is one at {Places(played[kind])}";
    }

    IEnumerable<string> Rate(double before)
    {
        if (rate < rules.Rates.Least || rate > rules.Rates.Most)
            yield return $"it has {rate:0.0} notes a second; {rules.Name} has {rules.Rates.Least} to {rules.Rates.Most}";
        if (rate < before)
            yield return $"it has {rate:0.0} notes a second, fewer than the easier chart with {before:0.0}";
    }

    IEnumerable<string> Tune()
    {
        var tune = StepsOf(static note => note.Part.Role is PartRole.Melody or PartRole.Answer);
        if (steps.Except(StepsOf(static _ => true)).ToList() is { Count: > 0 } silent)
            yield return $"nothing sounds at {Places(silent)}";
        if (steps.Count(tune.Contains) / (double)steps.Count is var share && share >= rules.Tune)
            yield break;
        var least = steps
            .GroupBy(SectionOf)
            .MinBy(section => section.Count(tune.Contains) / (double)section.Count())!
            .Key;
        yield return $"only {share:P1} of it is the tune, at least {rules.Tune:P0} should be; least of all in '{least.Name}' from bar {least.Bar + 1} on";
    }

    /// <summary>The beat before a chorus is a breath.</summary>
    IEnumerable<string> Breaths()
    {
        var breathless = song
            .Sections.Where(static section => section.Name is "chorus" or "last")
            .Select(static section => section.Bar * Chart.BarSteps)
            .SelectMany(start => steps.Where(step => step >= start - Chart.BeatSteps && step < start))
            .ToList();
        if (breathless.Count > 0)
            yield return $"the beat before a chorus rests, but not {Places(breathless)}";
    }

    /// <summary>
    /// When the tune rises, a hand that changes its lane goes to the right, and to the left when it falls.
    /// </summary>
    IEnumerable<string> Lanes()
    {
        var heights = new Listener(song)
            .Listen()
            .Where(static pulse => pulse.Steps > 0)
            .ToDictionary(static pulse => pulse.Step, static pulse => pulse.Height);
        var ways = chart
            .Strokes.GroupBy(static stroke => stroke.Step)
            .Where(moment => moment.Count() == 1 && heights.ContainsKey(moment.Key))
            .Select(static moment => moment.First())
            .GroupBy(static stroke => stroke.IsLeft)
            .SelectMany(static hand => hand.Zip(hand.Skip(1)))
            .Where(static pair => pair.Second.Step - pair.First.Step <= Chart.BarSteps)
            .Select(pair =>
                (
                    pair.Second.Step,
                    Way: Math.Sign(heights[pair.Second.Step] - heights[pair.First.Step])
                        * Math.Sign(pair.Second.Pieces[0].Key - pair.First.Pieces[0].Key)
                )
            )
            .Where(static pair => pair.Way != 0)
            .ToList();
        if (ways.Count(static pair => pair.Way > 0) < WithTune * ways.Count)
            yield return $"its lanes often go against the tune: {Places(ways.Where(static pair => pair.Way < 0).Select(static pair => pair.Step))}";
    }

    /// <summary>A hand plays twice within a fifth of a second only while the other one is busy.</summary>
    IEnumerable<string> Hands()
    {
        var repeats = new List<int>();
        int heldUntil = 0;
        Stroke? before = null;
        foreach (var moment in chart.Strokes.GroupBy(static stroke => stroke.Step))
        {
            var alone = moment.Count() == 1 ? moment.First() : null;
            if (
                alone != null
                && before != null
                && alone.IsLeft == before.IsLeft
                && alone.Step > heldUntil
                && song.SecondsAt(0, (alone.Step - before.Step) * Chart.StepTicks) < QuickSeconds
            )
                repeats.Add(alone.Step);
            heldUntil = Math.Max(heldUntil, moment.Max(static stroke => stroke.End));
            before = alone;
        }
        if (repeats.Count > QuickRepeats)
            yield return $"one hand plays what two could: {Places(repeats)}";
    }

    Section SectionOf(int step) => song.Sections.Last(section => section.Bar * Chart.BarSteps <= step);

    HashSet<int> StepsOf(Func<Note, bool> which) =>
        [
            .. song
                .Notes.Where(which)
                .Select(static note =>
                    note.Bar * Chart.BarSteps + (int)Math.Round(note.Tick / (double)Chart.StepTicks)
                ),
        ];

    static string Places(IEnumerable<int> steps)
    {
        var places = steps.Distinct().Order().Select(ChartText.PlaceOf).ToList();
        return string.Join(", ", places.Take(Named))
            + (places.Count > Named ? $" and {places.Count - Named} more" : "");
    }
}
