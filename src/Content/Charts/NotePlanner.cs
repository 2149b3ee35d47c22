namespace Velmora.Content.Charts;

/// <summary>
/// Says how the chosen pulses are played: long tones are held, falling and rising ones slide, fills are flicked,
/// accents take both hands.
/// </summary>
sealed class NotePlanner(Songs.Song song, DifficultyRules rules, IReadOnlyList<int> lines, NoteSelector selector)
{
    /// <summary>Tones of so many sixteenths are held, and accents of so many shaken.</summary>
    const int MinHoldSteps = 6;
    const int MinVibratoSteps = 8;

    /// <summary>Seconds on each lane of a slide, at least.</summary>
    const double MinSegmentSeconds = 0.19;

    /// <summary>The hand beside a hold plays everything alone: it gets so much more time.</summary>
    const double OneHandFactor = 1.4;

    // Notes for both hands: the most there are of all notes, how many follow each other, how much time they want, and
    // from which part on they also lie between beats.
    const double MaxPairFraction = 0.6;
    const double PairGapFactor = 1.15;
    const double OffBeatPairFraction = 0.3;
    const int MaxConsecutivePairs = 3;

    readonly double stepSeconds = 60 / song.Tempo / Chart.BeatSteps;

    public List<PlannedNote> Plan(List<Onset> onsets)
    {
        var notes = new List<PlannedNote>();
        int phrase = -1;
        int longNotes = 0;
        int lastTapStep = 0;
        PlannedNote? heldNote = null;
        foreach (var onset in onsets)
        {
            if (onset.Bar / NoteSelector.PhraseBars != phrase)
                (phrase, longNotes) = (onset.Bar / NoteSelector.PhraseBars, 0);
            if (onset.Step % Chart.BarSteps == 0 && selector.HasSwing(onset.Bar))
            {
                notes.Add(new(onset, ChartNoteKind.SwingLeft, IsPair: true));
            }
            else if (heldNote != null && onset.Step <= heldNote.Step + heldNote.Lengths.Sum())
            {
                // A slide plays the tune itself.
                if (
                    rules.OneHandAtATime
                    || heldNote.Kind == ChartNoteKind.Slide && onset.MelodySteps > 0
                    || (onset.Step - lastTapStep) * stepSeconds < rules.MinHandGapSeconds * OneHandFactor
                )
                    continue;
                lastTapStep = onset.Step;
                notes.Add(new(onset, ChartNoteKind.Tap));
            }
            else
            {
                var mayBeLong =
                    longNotes < rules.LongNotes || MustBeHeld(onset)
                        ? CreateLongNote(onset, maySlide: longNotes == 0)
                        : new(onset, ChartNoteKind.Tap);
                notes.Add(mayBeLong);
                if (mayBeLong.Kind == ChartNoteKind.Tap)
                    continue;
                (heldNote, lastTapStep) = (mayBeLong, onset.Step);
                longNotes++;
            }
        }
        return RemoveCloseNotes(AddPairs(AddFlicks(AddVibratos(notes))));
    }

    /// <summary>Tones that one would miss to hold: the longest, and those on which four bars end.</summary>
    static bool MustBeHeld(Onset onset) =>
        onset.IsAccent && onset.MelodySteps >= ((onset.Bar - onset.Section.Bar) % 4 == 3 ? 8 : 12);

    PlannedNote CreateLongNote(Onset onset, bool maySlide)
    {
        if (maySlide && rules.HasSlides && CreateSlide(onset) is { } slide)
            return slide;
        // It is let go a little before the tone ends.
        int length = Math.Min(onset.MelodySteps - 1, GetLastStep(onset) - onset.Step) / 2 * 2;
        if (onset.MelodySteps < MinHoldSteps || length < 3)
            return new(onset, ChartNoteKind.Tap);
        return new(
            onset,
            rules.HasVibratos && onset.MelodySteps >= MinVibratoSteps && onset.IsAccent
                ? ChartNoteKind.Vibrato
                : ChartNoteKind.Hold
        )
        {
            Lengths = [length],
        };
    }

    /// <summary>In a song whose long accents all slide, the longest tones are shaken.</summary>
    List<PlannedNote> AddVibratos(List<PlannedNote> notes)
    {
        if (!rules.HasVibratos || notes.Exists(static note => note.Kind == ChartNoteKind.Vibrato))
            return notes;
        int longest = notes
            .Where(static note => note.Kind == ChartNoteKind.Hold)
            .Select(static note => note.Lengths[0])
            .DefaultIfEmpty()
            .Max();
        return
        [
            .. notes.Select(note =>
                note.Kind == ChartNoteKind.Hold && note.Lengths[0] == longest
                    ? note with
                    {
                        Kind = ChartNoteKind.Vibrato,
                    }
                    : note
            ),
        ];
    }

    /// <summary>Two lines have nowhere to slide to, four have two lanes for a hand.</summary>
    PlannedNote? CreateSlide(Onset onset)
    {
        int lanes = lines[onset.Bar] / 2;
        var run = onset.Run.Take(lanes).ToList();
        if (
            run.Count < 2
            || run.SkipLast(1).Any(steps => steps * stepSeconds < MinSegmentSeconds)
            || run.Sum() < Chart.BeatSteps
            || onset.Step + run.Sum() > GetLastStep(onset)
        )
            return null;
        run[^1] = run[^1] > Chart.BeatSteps ? run[^1] - 2 : 0;
        return new(onset, ChartNoteKind.Slide) { Lengths = run };
    }

    /// <summary>A beat before the section ends or the gear turns.</summary>
    int GetLastStep(Onset onset)
    {
        int end = onset.Section.Bar + onset.Section.Bars;
        int bar = onset.Bar + 1;
        while (bar < end && !selector.HasSwing(bar))
            bar++;
        return bar * Chart.BarSteps - Chart.BeatSteps;
    }

    /// <summary>Fills are flicked, then short accents and the last notes of a bar.</summary>
    List<PlannedNote> AddFlicks(List<PlannedNote> notes)
    {
        var taps = SelectBest(
            notes.Where(static note => note.Kind == ChartNoteKind.Tap),
            notes,
            _ => rules.FlickFraction,
            static wish =>
                (wish.Onset.IsFill ? 8 : 0) + (wish.Onset.IsAccent ? 4 : 0) + wish.Step % Chart.BarSteps / 4.0,
            static (_, _) => true
        );
        return [.. notes.Select(note => taps.Contains(note.Step) ? note with { Kind = ChartNoteKind.FlickUp } : note)];
    }

    /// <summary>Accents and beats are played with both hands, in loud sections more of them.</summary>
    List<PlannedNote> AddPairs(List<PlannedNote> notes)
    {
        int grid = rules.PairFraction > OffBeatPairFraction ? Chart.BeatSteps / 2 : Chart.BeatSteps;
        var candidates = SelectBest(
            notes.Where(note =>
                note.Kind is ChartNoteKind.Tap or ChartNoteKind.Hold && (note.Onset.IsAccent || note.Step % grid == 0)
            ),
            notes,
            section => Math.Min(MaxPairFraction, rules.PairFraction * (DifficultyRules.IsClimax(section) ? 1.5 : 0.4)),
            static note => note.Onset.Weight + (note.Onset.IsAccent ? 4 : 0),
            (note, others) =>
                !others.Any(step => Math.Abs(step - note.Step) * stepSeconds < PairGapFactor * rules.MinHandGapSeconds)
                && CountNeighbors(others, note.Step, -1) + CountNeighbors(others, note.Step, 1) < MaxConsecutivePairs
        );
        return [.. notes.Select(wish => candidates.Contains(wish.Step) ? wish with { IsPair = true } : wish)];

        static int CountNeighbors(HashSet<int> others, int step, int direction)
        {
            int count = 0;
            while (others.Contains(step += direction * Chart.BeatSteps / 2))
                count++;
            return count;
        }
    }

    /// <summary>The steps of the best wishes in each four bars, up to a part of all.</summary>
    static HashSet<int> SelectBest(
        IEnumerable<PlannedNote> candidates,
        List<PlannedNote> all,
        Func<Songs.Section, double> getFraction,
        Func<PlannedNote, double> getRank,
        Func<PlannedNote, HashSet<int>, bool> canSelect
    )
    {
        var selected = new HashSet<int>();
        var counts = all.CountBy(GetGroup).ToDictionary();
        foreach (var group in candidates.GroupBy(GetGroup))
        {
            int remaining = (int)Math.Round(getFraction(group.Key.Section) * counts[group.Key]);
            foreach (var note in group.OrderByDescending(getRank).ThenBy(static note => note.Step))
                if (remaining > 0 && canSelect(note, selected) && selected.Add(note.Step))
                    remaining--;
        }
        return selected;

        static (Songs.Section Section, int Phrase) GetGroup(PlannedNote note) =>
            (note.Onset.Section, (note.Onset.Bar - note.Onset.Section.Bar) / 4);
    }

    /// <summary>Both hands are free for what both play.</summary>
    List<PlannedNote> RemoveCloseNotes(List<PlannedNote> notes)
    {
        var pairs = notes.Where(static note => note.IsPair).ToList();
        return
        [
            .. notes.Where(note =>
                note.IsPair
                || !pairs.Exists(pair =>
                    Math.Abs(pair.Step - note.Step) * stepSeconds < rules.MinHandGapSeconds - 0.001
                )
            ),
        ];
    }
}
