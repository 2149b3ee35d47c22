namespace Velmora.Content.Charts;

/// <summary>
/// Decides how the selected moments are played: long notes of the melody become holds or vibratos, a rising or falling
/// melody becomes a slide, drum fills become flicks, and accents are played with both hands.
/// </summary>
/// <param name="laneCounts">Number of visible lanes in each bar.</param>
sealed class NotePlanner(Songs.Song song, DifficultyRules rules, IReadOnlyList<int> laneCounts, NoteSelector selector)
{
    /// <summary>Minimum length in sixteenths of a melody note that becomes a hold.</summary>
    const int MinHoldSteps = 6;

    /// <summary>Minimum length in sixteenths of an accent that becomes a vibrato.</summary>
    const int MinVibratoSteps = 8;

    /// <summary>Minimum time on each lane of a slide.</summary>
    const double MinSegmentSeconds = 0.19;

    /// <summary>Factor on the minimum time between notes that one hand plays while the other one holds.</summary>
    const double OneHandFactor = 1.4;

    /// <summary>Maximum fraction of the notes that are played with both hands.</summary>
    const double MaxPairFraction = 0.6;

    /// <summary>Factor on the minimum time between two notes for both hands.</summary>
    const double PairGapFactor = 1.15;

    /// <summary>If more notes than this fraction are for both hands, they may also be between the beats.</summary>
    const double OffBeatPairFraction = 0.3;

    /// <summary>Maximum number of notes for both hands that follow each other at intervals of half a beat.</summary>
    const int MaxConsecutivePairs = 3;

    readonly double stepSeconds = 60 / song.Tempo / Chart.BeatSteps;

    /// <summary>
    /// Returns the notes to play, in the order of time. Moments that no hand could play are left out.
    /// </summary>
    public List<PlannedNote> Plan(List<Onset> onsets)
    {
        var notes = new List<PlannedNote>();
        int phrase = -1;
        int longNotes = 0;
        int lastNoteStep = 0;
        PlannedNote? heldNote = null;
        foreach (var onset in onsets)
        {
            if (NoteSelector.GetPhraseStart(onset) != phrase)
            {
                phrase = NoteSelector.GetPhraseStart(onset);
                longNotes = 0;
            }
            if (onset.Step % Chart.BarSteps == 0 && selector.HasSwing(onset.Bar))
            {
                notes.Add(new(onset, ChartNoteKind.SwingLeft, IsPair: true));
            }
            else if (heldNote != null && onset.Step <= heldNote.Step + heldNote.Lengths.Sum())
            {
                // During a slide the melody needs no other notes.
                bool isPlayedBySlide = heldNote.Kind == ChartNoteKind.Slide && onset.MelodySteps > 0;
                bool isTooEarly = (onset.Step - lastNoteStep) * stepSeconds < rules.MinHandGapSeconds * OneHandFactor;
                if (rules.OneHandAtATime || isPlayedBySlide || isTooEarly)
                    continue;
                lastNoteStep = onset.Step;
                notes.Add(new(onset, ChartNoteKind.Tap));
            }
            else
            {
                bool mayBeLong = longNotes < rules.LongNotes || MustBeHeld(onset);
                var note = mayBeLong ? CreateLongNote(onset, maySlide: longNotes == 0) : new(onset, ChartNoteKind.Tap);
                notes.Add(note);
                if (note.Kind == ChartNoteKind.Tap)
                    continue;
                heldNote = note;
                lastNoteStep = onset.Step;
                longNotes++;
            }
        }
        return RemoveCloseNotes(AddFlicks(AddPairs(AddVibratos(notes))));
    }

    /// <summary>
    /// Whether an accent is so long that it should always be held: three beats, or two at the end of four bars.
    /// </summary>
    static bool MustBeHeld(Onset onset)
    {
        bool isFourthBar = (onset.Bar - onset.Section.Bar) % 4 == 3;
        return onset.IsAccent && onset.MelodySteps >= (isFourthBar ? 8 : 12);
    }

    /// <summary>
    /// Returns a slide, a vibrato or a hold if the melody's note is long enough, and a tap otherwise.
    /// </summary>
    PlannedNote CreateLongNote(Onset onset, bool maySlide)
    {
        if (maySlide && rules.HasSlides && CreateSlide(onset) is { } slide)
            return slide;
        // Release the key on an eighth, a little before the melody's note ends.
        int length = Math.Min(onset.MelodySteps - 1, GetLastStep(onset) - onset.Step) / 2 * 2;
        if (onset.MelodySteps < MinHoldSteps || length < 3)
            return new(onset, ChartNoteKind.Tap);
        bool isVibrato = rules.HasVibratos && onset.MelodySteps >= MinVibratoSteps && onset.IsAccent;
        return new(onset, isVibrato ? ChartNoteKind.Vibrato : ChartNoteKind.Hold) { Lengths = [length] };
    }

    /// <summary>Turns the longest holds into vibratos if the chart should have vibratos and has none yet.</summary>
    List<PlannedNote> AddVibratos(List<PlannedNote> notes)
    {
        if (!rules.HasVibratos || notes.Exists(static note => note.Kind == ChartNoteKind.Vibrato))
            return notes;
        int longest = notes
            .Where(static note => note.Kind == ChartNoteKind.Hold)
            .Select(static note => note.Lengths[0])
            .DefaultIfEmpty()
            .Max();
        return [.. notes.Select(note => IsLongestHold(note) ? note with { Kind = ChartNoteKind.Vibrato } : note)];

        bool IsLongestHold(PlannedNote note) => note.Kind == ChartNoteKind.Hold && note.Lengths[0] == longest;
    }

    /// <summary>
    /// Returns a slide along a rising or falling melody. Returns null if the notes are too short or too few, or if a
    /// hand has only one lane.
    /// </summary>
    PlannedNote? CreateSlide(Onset onset)
    {
        int lanes = laneCounts[onset.Bar] / 2;
        var run = onset.Run.Take(lanes).ToList();
        bool isTooFast = run.SkipLast(1).Any(steps => steps * stepSeconds < MinSegmentSeconds);
        bool isTooShort = run.Count < 2 || run.Sum() < Chart.BeatSteps;
        if (isTooFast || isTooShort || onset.Step + run.Sum() > GetLastStep(onset))
            return null;
        // Release the key a little before the melody's last note ends, or only tap the last lane if the note is short.
        run[^1] = run[^1] > Chart.BeatSteps ? run[^1] - 2 : 0;
        return new(onset, ChartNoteKind.Slide) { Lengths = run };
    }

    /// <summary>
    /// Returns the last step at which a note may end: a beat before the section ends or the visible lanes change, or
    /// earlier if the hand couldn't play the first note after that.
    /// </summary>
    int GetLastStep(Onset onset)
    {
        int end = onset.Section.Bar + onset.Section.Bars;
        int bar = onset.Bar + 1;
        while (bar < end && !selector.HasSwing(bar))
            bar++;
        int handSteps = (int)Math.Ceiling(rules.MinHandGapSeconds / stepSeconds);
        return bar * Chart.BarSteps - Math.Max(Chart.BeatSteps, handSteps);
    }

    /// <summary>
    /// Turns some taps into flicks: first those of drum fills, then accents and the last notes of a bar. While a note
    /// of the melody is held, a flick would feel misplaced.
    /// </summary>
    List<PlannedNote> AddFlicks(List<PlannedNote> notes)
    {
        var taps = notes.Where(static note =>
            note.Kind == ChartNoteKind.Tap && !note.IsPair && !note.Onset.IsDuringMelodyNote
        );
        var flicks = SelectBest(taps, notes, _ => rules.FlickFraction, GetRank, canSelect: static (_, _) => true);
        return
        [
            .. notes.Select(note => flicks.Contains(note.Step) ? note with { Kind = ChartNoteKind.FlickUp } : note),
        ];

        static double GetRank(PlannedNote note)
        {
            int fill = note.Onset.IsFill ? 8 : 0;
            int accent = note.Onset.IsAccent ? 4 : 0;
            return fill + accent + note.Step % Chart.BarSteps / 4.0;
        }
    }

    /// <summary>
    /// Selects notes for both hands from accents and notes on the beat. Loud sections get more of them. They never take
    /// the place of other notes of the melody.
    /// </summary>
    List<PlannedNote> AddPairs(List<PlannedNote> notes)
    {
        int grid = rules.PairFraction > OffBeatPairFraction ? Chart.BeatSteps / 2 : Chart.BeatSteps;
        var candidates = notes.Where(note =>
            note.Kind is ChartNoteKind.Tap or ChartNoteKind.Hold && (note.Onset.IsAccent || note.Step % grid == 0)
        );
        var pairs = SelectBest(candidates, notes, GetFraction, GetRank, CanSelect);
        return [.. notes.Select(note => pairs.Contains(note.Step) ? note with { IsPair = true } : note)];

        double GetFraction(Songs.Section section) =>
            Math.Min(MaxPairFraction, rules.PairFraction * (DifficultyRules.IsClimax(section) ? 1.5 : 0.4));

        static double GetRank(PlannedNote note) => note.Onset.Weight + (note.Onset.IsAccent ? 4 : 0);

        bool CanSelect(PlannedNote note, HashSet<int> others)
        {
            bool isTooClose = others.Any(step =>
                Math.Abs(step - note.Step) * stepSeconds < PairGapFactor * rules.MinHandGapSeconds
            );
            bool replacesMelody = notes.Exists(other =>
                other.Step != note.Step && other.Onset.MelodySteps > 0 && IsTooCloseToPair(note, other)
            );
            return !isTooClose
                && !replacesMelody
                && CountNeighbors(others, note.Step, -1) + CountNeighbors(others, note.Step, 1) < MaxConsecutivePairs;
        }

        // Returns how many notes for both hands are directly before or after a step, at intervals of half a beat.
        static int CountNeighbors(HashSet<int> others, int step, int direction)
        {
            int count = 0;
            while (others.Contains(step + (count + 1) * direction * Chart.BeatSteps / 2))
                count++;
            return count;
        }
    }

    /// <summary>Selects the notes with the highest rank in each group of four bars, and returns their steps.</summary>
    /// <param name="candidates">The notes to select from.</param>
    /// <param name="all">All notes, which are counted to determine how many to select.</param>
    /// <param name="getFraction">Returns the fraction of all notes to select in a section.</param>
    /// <param name="getRank">Returns the rank of a note.</param>
    /// <param name="canSelect">Whether a note can be selected in addition to the steps that already are.</param>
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

    /// <summary>Removes notes that are so close to a note for both hands that no hand would be free.</summary>
    List<PlannedNote> RemoveCloseNotes(List<PlannedNote> notes)
    {
        var pairs = notes.Where(static note => note.IsPair).ToList();
        return [.. notes.Where(note => note.IsPair || !pairs.Exists(pair => IsTooCloseToPair(pair, note)))];
    }

    /// <summary>Whether a note is so close to one for both hands that no hand is free for it.</summary>
    bool IsTooCloseToPair(PlannedNote pair, PlannedNote note) =>
        Math.Abs(pair.Step - note.Step) * stepSeconds < rules.MinHandGapSeconds - 0.001;
}
