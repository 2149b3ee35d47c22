namespace Velmora.Content.Charts;

/// <summary>
/// Assigns the notes of a draft to hands and lanes. A beam search finds the most comfortable solution for each phrase:
/// the hands alternate, low notes are on the left and high notes on the right, and the hands move with the melody.
/// </summary>
/// <param name="stepSeconds">Length of a sixteenth in seconds.</param>
sealed class LaneAssigner(DifficultyRules rules, double stepSeconds)
{
    /// <summary>Number of partial solutions that the search keeps after each note.</summary>
    const int MaxSolutions = 60;

    /// <summary>Factor on the time that a hand needs after a flick or a slide.</summary>
    const double MovementFactor = 1.3;

    /// <summary>Seconds without notes after a swing, while the lanes move.</summary>
    const double SwingSeconds = 0.4;

    /// <summary>The state of a hand. Times are in seconds from the start of the song.</summary>
    /// <param name="FreeAt">When the hand can play again.</param>
    /// <param name="PlayedAt">When the hand played its last note.</param>
    /// <param name="Key">Index of the key that the hand played last, or -1 if it doesn't matter.</param>
    /// <param name="Height">Height of the melody at that note, from 0 to 1.</param>
    readonly record struct HandState(double FreeAt, double PlayedAt, int Key, double Height);

    /// <summary>A partial solution of the search: the notes of one moment, and a link to those before.</summary>
    /// <param name="Streak">
    /// Number of notes that the same hand has played in a row, negative for the left hand. Notes for both hands don't
    /// change it.
    /// </param>
    /// <param name="Cost">Total discomfort since the start of the phrase.</param>
    sealed record Solution(
        Solution? Previous,
        ChartNote[] Notes,
        HandState Left,
        HandState Right,
        int Streak,
        double Cost
    );

    // Before the first note, both hands have been idle for so long that it doesn't influence the solution.
    Solution current = new(
        Previous: null,
        Notes: [],
        Left: new(FreeAt: 0, PlayedAt: -10, Key: -1, Height: 0),
        Right: new(FreeAt: 0, PlayedAt: -10, Key: -1, Height: 0),
        Streak: 0,
        Cost: 0
    );

    /// <summary>
    /// Returns the notes of a phrase. Keys of the phrase before have no influence, so that equal phrases get equal
    /// notes.
    /// </summary>
    /// <param name="phrase">The notes to assign, in the order of time.</param>
    /// <param name="laneCount">Number of visible lanes during the phrase.</param>
    /// <param name="previousLaneCount">Number of visible lanes before the phrase.</param>
    public List<ChartNote> Assign(IEnumerable<PlannedNote> phrase, int laneCount, int previousLaneCount)
    {
        var left = current.Left with { Key = -1 };
        var right = current.Right with { Key = -1 };
        // The streak begins with the hand that played last.
        current = new(null, [], left, right, Streak: Math.Sign(right.PlayedAt - left.PlayedAt), Cost: 0);
        List<Solution> solutions = [current];
        foreach (var planned in phrase)
        {
            var next = new Dictionary<(HandState, HandState, int), Solution>();
            var options = solutions.SelectMany(solution => GetOptions(solution, planned, laneCount, previousLaneCount));
            foreach (var option in options)
            {
                var state = (option.Left, option.Right, option.Streak);
                if (!next.TryGetValue(state, out var best) || option.Cost < best.Cost)
                    next[state] = option;
            }
            solutions = [.. next.Values.OrderBy(static option => option.Cost).Take(MaxSolutions)];
        }
        current = solutions[0];
        var notes = new List<ChartNote>();
        for (var solution = current; solution != null; solution = solution.Previous)
            notes.InsertRange(0, solution.Notes);
        return notes;
    }

    /// <summary>
    /// Repeats the notes of an earlier phrase, without those that don't fit. Returns null if a hand isn't free in time
    /// for one of them.
    /// </summary>
    /// <param name="previous">The notes of the earlier phrase.</param>
    /// <param name="stepOffset">Sixteenths between the two phrases.</param>
    /// <param name="fits">Whether a note may be repeated at its new position.</param>
    public List<ChartNote>? Repeat(IEnumerable<ChartNote> previous, int stepOffset, Predicate<ChartNote> fits)
    {
        var left = current.Left;
        var right = current.Right;
        var notes = previous
            .Select(note => note with { Step = note.Step + stepOffset })
            .Where(note => fits(note))
            .ToList();
        foreach (var note in notes)
        {
            ref var hand = ref note.IsLeft ? ref left : ref right;
            if (!IsFree(hand, note.Step))
                return null;
            hand = new(GetFreeTime(note), note.Step * stepSeconds, Key: -1, Height: 0);
        }
        current = current with { Left = left, Right = right };
        return notes;
    }

    /// <summary>Returns the time at which a hand can play again after a note.</summary>
    double GetFreeTime(ChartNote note) =>
        note.End * stepSeconds
        + note.Kind switch
        {
            ChartNoteKind.SwingLeft or ChartNoteKind.SwingRight => SwingSeconds,
            ChartNoteKind.Slide or ChartNoteKind.FlickLeft or ChartNoteKind.FlickUp or ChartNoteKind.FlickRight =>
                rules.MinHandGapSeconds * MovementFactor,
            _ => rules.MinHandGapSeconds,
        };

    /// <summary>
    /// Returns all ways to continue a solution with the next note, including one that skips the note.
    /// </summary>
    IEnumerable<Solution> GetOptions(Solution previous, PlannedNote planned, int laneCount, int previousLaneCount)
    {
        bool isSwing = planned.Kind == ChartNoteKind.SwingLeft;
        // Without a swing, the following notes would lie on lanes that are not visible, so it is never worth skipping.
        double penalty = isSwing ? 1000 : 4 + planned.Onset.Weight / 2;
        var skipped = previous with { Previous = previous, Notes = [], Cost = previous.Cost + penalty };
        var played = isSwing
            ? GetSwingOptions(previous, planned, laneCount, previousLaneCount)
            : GetNoteOptions(previous, planned, laneCount);
        return played.Prepend(skipped);
    }

    /// <summary>Whether a hand can play at a step. Tolerates rounding errors.</summary>
    bool IsFree(HandState hand, int step) => hand.FreeAt <= step * stepSeconds + 0.001;

    /// <summary>Returns the way to play a swing with both hands, or nothing if a hand isn't free.</summary>
    IEnumerable<Solution> GetSwingOptions(Solution previous, PlannedNote planned, int laneCount, int previousLaneCount)
    {
        if (!IsFree(previous.Left, planned.Step) || !IsFree(previous.Right, planned.Step))
            return [];
        // Both hands flick inwards to switch to the center, and outwards otherwise. In the center only the inner keys
        // can start a swing.
        bool isInwards = laneCount == 4;
        var leftKind = isInwards ? ChartNoteKind.SwingRight : ChartNoteKind.SwingLeft;
        var rightKind = isInwards ? ChartNoteKind.SwingLeft : ChartNoteKind.SwingRight;
        int inner = previousLaneCount == 4 ? 1 : 0;
        ChartNote[] notes = [new(planned.Step, leftKind, 1 + inner), new(planned.Step, rightKind, 4 - inner)];
        double time = planned.Step * stepSeconds;
        var hand = new HandState(time + SwingSeconds, time, Key: -1, Height: 0);
        return [new(previous, notes, hand, hand, Streak: 0, previous.Cost)];
    }

    /// <summary>Returns all ways to play a note: with each free hand, on each key.</summary>
    IEnumerable<Solution> GetNoteOptions(Solution previous, PlannedNote planned, int laneCount)
    {
        double time = planned.Step * stepSeconds;
        foreach (var (kind, lengths, penalty) in GetKinds(planned))
        foreach (int key in GetKeys(laneCount))
        {
            bool isLeft = key < 3;
            var hand = isLeft ? previous.Left : previous.Right;
            var other = isLeft ? previous.Right : previous.Left;
            if (!IsFree(hand, planned.Step))
                continue;
            if (GetSegments(key, lengths, planned.Onset.IsRising, laneCount) is not { } segments)
                continue;
            var note = new ChartNote(
                planned.Step,
                kind == ChartNoteKind.FlickUp ? GetFlick(key, laneCount) : kind,
                segments
            );
            var newHand = new HandState(GetFreeTime(note), time, segments[^1].Key, planned.Onset.Height);
            int direction = isLeft ? -1 : 1;
            int streak = Math.Sign(previous.Streak) == direction ? previous.Streak + direction : direction;
            double cost =
                previous.Cost
                + penalty
                + GetRepeatCost(hand, other, time, Math.Abs(streak))
                + GetPositionCost(key, hand, planned, laneCount, time);
            double missingHandCost = planned.IsPair ? 3 : 0; // Both hands should play a pair.
            yield return Continue(isLeft, newHand, other, [note], streak, cost + missingHandCost);
            if (!planned.IsPair || !IsFree(other, planned.Step))
                continue;
            int mirroredKey = Chart.Keys.Length - 1 - key;
            yield return Continue(
                isLeft,
                newHand,
                new(time + rules.MinHandGapSeconds, time, mirroredKey, planned.Onset.Height),
                [note, new(planned.Step, ChartNoteKind.Tap, mirroredKey)],
                previous.Streak,
                previous.Cost + penalty + Math.Abs(planned.Onset.Height - GetWidth(key))
            );
        }

        Solution Continue(
            bool isLeft,
            HandState newHand,
            HandState other,
            ChartNote[] notes,
            int streak,
            double cost
        ) => new(previous, notes, isLeft ? newHand : other, isLeft ? other : newHand, streak, cost);
    }

    /// <summary>Returns the planned kind of a note, and a tap as a fallback with an additional cost.</summary>
    static IEnumerable<(ChartNoteKind Kind, IReadOnlyList<int> Lengths, double Penalty)> GetKinds(PlannedNote planned)
    {
        yield return (planned.Kind, planned.Lengths, 0);
        if (planned.Kind != ChartNoteKind.Tap)
            yield return (ChartNoteKind.Tap, [0], 4 + planned.Lengths.Sum() / 2.0);
    }

    /// <summary>Returns the indexes of the keys that are used with a number of visible lanes.</summary>
    static int[] GetKeys(int laneCount) =>
        laneCount switch
        {
            2 => [1, 4],
            4 => [1, 2, 3, 4],
            _ => [0, 1, 2, 3, 4, 5],
        };

    /// <summary>
    /// Returns the lanes of a note that starts at a key. Returns null if a slide would leave its side of the lanes.
    /// </summary>
    static NoteSegment[]? GetSegments(int key, IReadOnlyList<int> lengths, bool isRising, int laneCount)
    {
        int direction = isRising ? 1 : -1;
        int lastKey = key + (lengths.Count - 1) * direction;
        bool staysOnSide = GetKeys(laneCount).Contains(lastKey) && lastKey / 3 == key / 3;
        return staysOnSide ? [.. lengths.Select((steps, i) => new NoteSegment(key + i * direction, steps))] : null;
    }

    /// <summary>Returns the direction of a flick: outwards on the outermost lanes, upwards on the others.</summary>
    static ChartNoteKind GetFlick(int key, int laneCount)
    {
        int[] keys = GetKeys(laneCount);
        if (key == keys[0])
            return ChartNoteKind.FlickLeft;
        return key == keys[^1] ? ChartNoteKind.FlickRight : ChartNoteKind.FlickUp;
    }

    /// <summary>
    /// Returns the cost of playing several notes in a row with the same hand while the other one is free.
    /// </summary>
    static double GetRepeatCost(HandState hand, HandState other, double time, int streak)
    {
        if (hand.PlayedAt < other.PlayedAt || other.FreeAt > time || streak == 1)
            return 0;
        // If both hands played the previous note, it is less uncomfortable.
        int weight = hand.PlayedAt > other.PlayedAt ? 6 : 2;
        return weight * Math.Exp((hand.PlayedAt - time) / 0.22) + 0.3 * (streak - 1);
    }

    /// <summary>
    /// Returns how far apart a key and its mirror image are, from 0 to 1. Notes for both hands are placed farther apart
    /// the higher the melody is.
    /// </summary>
    static double GetWidth(int key) => Math.Abs(key - 2.5) / 2.5;

    /// <summary>Returns the cost of a key that doesn't match the height or the direction of the melody.</summary>
    static double GetPositionCost(int key, HandState hand, PlannedNote planned, int laneCount, double time)
    {
        int[] keys = GetKeys(laneCount);
        double height = planned.Onset.Height;
        double position = Array.IndexOf(keys, key) / (keys.Length - 1.0);
        // The position within its side, where only a side of several lanes makes a difference.
        double positionOnSide = laneCount switch
        {
            6 => key % 3 / 2.0,
            4 => key is 2 or 4 ? 1 : 0,
            _ => height,
        };
        double cost = 1.6 * Math.Abs(height - position) + 0.6 * Math.Abs(height - positionOnSide);
        if (hand.Key < 0 || time - hand.PlayedAt > 1.5 || laneCount == 2)
            return cost;
        // The hand should move in the direction of the melody, and stay on its key if the pitch hardly changes.
        int direction = Math.Sign(Math.Round((height - hand.Height) * 24));
        return cost
            + (direction == Math.Sign(key - hand.Key) ? 0 : 0.7)
            + 0.15 * Math.Max(0, Math.Abs(key - hand.Key) - 1);
    }
}
