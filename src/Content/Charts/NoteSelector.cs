using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Selects the moments of a song that get notes: the most prominent ones, as many as the difficulty needs, and none
/// where players need a rest.
/// </summary>
/// <param name="laneCounts">Number of visible lanes in each bar.</param>
sealed class NoteSelector(Song song, DifficultyRules rules, IReadOnlyList<int> laneCounts)
{
    /// <summary>
    /// Length of a phrase in bars. Notes are selected for each phrase separately, so that repeated phrases get the
    /// same ones.
    /// </summary>
    public const int PhraseBars = 2;

    /// <summary>Seconds without notes at the start, in which players pick up the beat.</summary>
    const double SilentStartSeconds = 2;

    /// <summary>Seconds without notes before a swing, which needs both hands.</summary>
    const double RestBeforeSwingSeconds = 0.3;

    readonly double stepSeconds = 60 / song.Tempo / Chart.BeatSteps;

    /// <summary>Returns the selected moments in the order of time.</summary>
    /// <param name="onsets">All moments at which something can be heard.</param>
    /// <param name="density">Factor on the number of notes that the difficulty asks for.</param>
    public List<Onset> Select(List<Onset> onsets, double density)
    {
        var selected = new SortedDictionary<int, Onset>();
        foreach (int bar in Enumerable.Range(1, song.Bars - 1).Where(HasSwing))
        {
            int step = bar * Chart.BarSteps;
            var swing = onsets.Find(onset => onset.Step == step);
            if (swing == null)
                throw new InvalidDataException(
                    $"{song.Title}: the lanes change at the start of bar {bar + 1}, but nothing sounds there. "
                        + "Add a note to the song."
                );
            selected.Add(step, swing);
        }

        // The number of steps before and after a note that must stay free. The subtraction tolerates rounding errors.
        int freeSteps = (int)Math.Ceiling(rules.MinGapSeconds / stepSeconds - 0.01) - 1;
        var candidates = onsets
            .Where(CanHaveNote)
            .OrderByDescending(static onset => onset.Weight)
            .ThenBy(static onset => onset.Step);
        // The number of notes that may still be added to each phrase, by its first bar.
        var remaining = new Dictionary<int, int>();
        foreach (var onset in candidates)
        {
            int phrase = GetPhraseStart(onset);
            double noteCount =
                rules.NotesPerSecond * density * GetDensity(onset.Section) * PhraseBars * Chart.BarSteps * stepSeconds;
            remaining.TryAdd(phrase, (int)Math.Round(noteCount));
            bool isTooClose = Enumerable.Range(onset.Step - freeSteps, 2 * freeSteps + 1).Any(selected.ContainsKey);
            if (remaining[phrase] == 0 || isTooClose)
                continue;
            selected.Add(onset.Step, onset);
            remaining[phrase]--;
        }
        return [.. selected.Values];
    }

    /// <summary>
    /// Returns the first bar of the phrase to which a moment belongs. The first phrase of each section starts with it.
    /// </summary>
    public static int GetPhraseStart(Onset onset) =>
        onset.Section.Bar + (onset.Bar - onset.Section.Bar) / PhraseBars * PhraseBars;

    /// <summary>Whether the number of visible lanes changes at the start of a bar.</summary>
    public bool HasSwing(int bar) => bar > 0 && laneCounts[bar] != laneCounts[bar - 1];

    /// <summary>Whether a step belongs to the rest at the end of its bar, where no notes are allowed.</summary>
    public bool IsRest(int step)
    {
        int bar = step / Chart.BarSteps;
        int stepsToNextBar = (bar + 1) * Chart.BarSteps - step;
        return stepsToNextBar <= GetRestLength(bar);
    }

    bool CanHaveNote(Onset onset) =>
        onset.Step % rules.GridSteps == 0
        && onset.Bar > 0
        && onset.Step * stepSeconds >= SilentStartSeconds
        && !IsRest(onset.Step);

    /// <summary>
    /// Returns the length of the rest at the end of a bar in sixteenths: a beat before a loud section, and otherwise
    /// enough to have both hands free for a swing.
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

    /// <summary>Returns a factor on the number of notes, so that intense sections get more of them.</summary>
    static double GetDensity(Section section) =>
        section.Name switch
        {
            "intro" or "break" or "end" => 0.65,
            _ when DifficultyRules.IsClimax(section) => 1.25,
            "lift" or "rise" => 0.95,
            _ => 0.72,
        };
}
