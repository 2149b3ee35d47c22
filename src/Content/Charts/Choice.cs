using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Chooses what of a song is played: as much as a difficulty wants, the most missed first, and rests where players need
/// them.
/// </summary>
sealed class Choice(Song song, DraftRules rules, IReadOnlyList<int> lines)
{
    /// <summary>Songs are filled in pieces of so many bars, so that what is repeated is chosen alike.</summary>
    public const int PhraseBars = 2;

    /// <summary>
    /// Players hear the beat before the first note comes, and their hands are free when the gear turns.
    /// </summary>
    const double FirstSecond = 2;
    const double BeforeSwing = 0.3;

    readonly double stepSeconds = 60 / song.Tempo / Chart.BeatSteps;

    /// <param name="density">1 plays what the difficulty asks for, in a section of middle strength.</param>
    public List<Pulse> Make(List<Pulse> pulses, double density)
    {
        var left = new Dictionary<int, int>(); // how many notes each phrase still takes
        var chosen = new SortedDictionary<int, Pulse>();
        foreach (int bar in Enumerable.Range(1, song.Bars - 1).Where(IsTurn))
            chosen.Add(
                bar * Chart.BarSteps,
                pulses.Find(pulse => pulse.Step == bar * Chart.BarSteps)
                    ?? throw new InvalidDataException(
                        $"{song.Title}: nothing sounds where the lines turn, in bar {bar + 1}."
                    )
            );

        int reach = (int)Math.Ceiling(rules.Gap / stepSeconds - 0.01) - 1;
        foreach (
            var pulse in pulses
                .Where(MayBePlayed)
                .OrderByDescending(static pulse => pulse.Weight)
                .ThenBy(static pulse => pulse.Step)
        )
        {
            int phrase = pulse.Section.Bar + (pulse.Bar - pulse.Section.Bar) / PhraseBars * PhraseBars;
            left.TryAdd(
                phrase,
                (int)
                    Math.Round(
                        rules.Rate * density * Strength(pulse.Section) * PhraseBars * Chart.BarSteps * stepSeconds
                    )
            );
            if (left[phrase] == 0 || Enumerable.Range(pulse.Step - reach, 2 * reach + 1).Any(chosen.ContainsKey))
                continue;
            chosen.Add(pulse.Step, pulse);
            left[phrase]--;
        }
        return [.. chosen.Values];
    }

    /// <summary>Whether the lines turn as the bar begins.</summary>
    public bool IsTurn(int bar) => bar > 0 && lines[bar] != lines[bar - 1];

    public bool IsQuiet(int step) =>
        (step / Chart.BarSteps + 1) * Chart.BarSteps - step <= QuietAfter(step / Chart.BarSteps);

    bool MayBePlayed(Pulse pulse) =>
        pulse.Step % rules.Grid == 0
        && pulse.Bar > 0
        && pulse.Step * stepSeconds >= FirstSecond
        && !IsQuiet(pulse.Step);

    /// <summary>
    /// Sixteenths of rest at the end of a bar: a breath before a loud section, and none so near a swing that the hands
    /// aren't free.
    /// </summary>
    double QuietAfter(int bar)
    {
        if (bar + 1 >= song.Bars)
            return 0;
        if (!DraftRules.IsLoud(SectionOf(bar)) && DraftRules.IsLoud(SectionOf(bar + 1)))
            return Chart.BeatSteps;
        return IsTurn(bar + 1) ? Math.Ceiling(BeforeSwing / stepSeconds) : 0;
    }

    Section SectionOf(int bar) => song.Sections.Last(section => section.Bar <= bar);

    static double Strength(Section section) =>
        section.Name switch
        {
            "intro" or "break" or "end" => 0.65,
            _ when DraftRules.IsLoud(section) => 1.25,
            "lift" or "rise" => 0.95,
            _ => 0.72,
        };
}
