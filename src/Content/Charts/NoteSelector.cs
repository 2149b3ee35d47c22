using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Chooses what of a song is played: as much as a difficulty wants, the most missed first, and rests where players need
/// them.
/// </summary>
sealed class NoteSelector(Song song, DifficultyRules rules, IReadOnlyList<int> lines)
{
    /// <summary>Songs are filled in pieces of so many bars, so that what is repeated is chosen alike.</summary>
    public const int PhraseBars = 2;

    /// <summary>
    /// Players hear the beat before the first note comes, and their hands are free when the gear turns.
    /// </summary>
    const double SilentStartSeconds = 2;
    const double RestBeforeSwingSeconds = 0.3;

    readonly double stepSeconds = 60 / song.Tempo / Chart.BeatSteps;

    /// <param name="density">1 plays what the difficulty asks for, in a section of middle strength.</param>
    public List<Onset> Select(List<Onset> onsets, double density)
    {
        var remaining = new Dictionary<int, int>(); // how many notes each phrase still takes
        var selected = new SortedDictionary<int, Onset>();
        foreach (int bar in Enumerable.Range(1, song.Bars - 1).Where(HasSwing))
            selected.Add(
                bar * Chart.BarSteps,
                onsets.Find(onset => onset.Step == bar * Chart.BarSteps)
                    ?? throw new InvalidDataException(
                        $"{song.Title}: nothing sounds where the lines turn, in bar {bar + 1}."
                    )
            );

        int freeSteps = (int)Math.Ceiling(rules.MinGapSeconds / stepSeconds - 0.01) - 1;
        foreach (
            var pulse in onsets
                .Where(CanHaveNote)
                .OrderByDescending(static onset => onset.Weight)
                .ThenBy(static onset => onset.Step)
        )
        {
            int phrase = pulse.Section.Bar + (pulse.Bar - pulse.Section.Bar) / PhraseBars * PhraseBars;
            remaining.TryAdd(
                phrase,
                (int)
                    Math.Round(
                        rules.NotesPerSecond
                            * density
                            * GetDensity(pulse.Section)
                            * PhraseBars
                            * Chart.BarSteps
                            * stepSeconds
                    )
            );
            if (
                remaining[phrase] == 0
                || Enumerable.Range(pulse.Step - freeSteps, 2 * freeSteps + 1).Any(selected.ContainsKey)
            )
                continue;
            selected.Add(pulse.Step, pulse);
            remaining[phrase]--;
        }
        return [.. selected.Values];
    }

    /// <summary>Whether the lines turn as the bar begins.</summary>
    public bool HasSwing(int bar) => bar > 0 && lines[bar] != lines[bar - 1];

    public bool IsRest(int step) =>
        (step / Chart.BarSteps + 1) * Chart.BarSteps - step <= GetRestLength(step / Chart.BarSteps);

    bool CanHaveNote(Onset onset) =>
        onset.Step % rules.GridSteps == 0
        && onset.Bar > 0
        && onset.Step * stepSeconds >= SilentStartSeconds
        && !IsRest(onset.Step);

    /// <summary>
    /// Sixteenths of rest at the end of a bar: a breath before a loud section, and none so near a swing that the hands
    /// aren't free.
    /// </summary>
    double GetRestLength(int bar)
    {
        if (bar + 1 >= song.Bars)
            return 0;
        if (!DifficultyRules.IsClimax(GetSection(bar)) && DifficultyRules.IsClimax(GetSection(bar + 1)))
            return Chart.BeatSteps;
        return HasSwing(bar + 1) ? Math.Ceiling(RestBeforeSwingSeconds / stepSeconds) : 0;
    }

    Section GetSection(int bar) => song.Sections.Last(section => section.Bar <= bar);

    static double GetDensity(Section section) =>
        section.Name switch
        {
            "intro" or "break" or "end" => 0.65,
            _ when DifficultyRules.IsClimax(section) => 1.25,
            "lift" or "rise" => 0.95,
            _ => 0.72,
        };
}
