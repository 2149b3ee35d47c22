namespace Velmora.Content.Charts;

/// <summary>
/// Gives notes to hands and lanes. It follows many ways through a phrase at once and keeps the most comfortable one:
/// hands take turns, low notes lie left and high ones right, and a rising line runs to the right.
/// </summary>
sealed class LaneAssigner(DifficultyRules rules, double stepSeconds)
{
    const int MaxSolutions = 60;

    /// <summary>A hand needs so much longer to come back from a flick or a slide.</summary>
    const double MovementFactor = 1.3;

    /// <summary>Seconds until lines that have turned take notes.</summary>
    const double SwingSeconds = 0.42;

    /// <summary>A hand: when it may play again, and what it played last.</summary>
    readonly record struct HandState(double FreeAt, double PlayedAt, int Key, double Height);

    /// <param name="Streak">
    /// How many notes the last hand has played alone; less than 0 for the left one, kept through notes for both.
    /// </param>
    sealed record Solution(
        Solution? Previous,
        ChartNote[] Notes,
        HandState Left,
        HandState Right,
        int Streak,
        double Cost
    );

    Solution current = new(null, [], new(0, -10, -1, 0), new(0, -10, -1, 0), 0, 0);

    /// <summary>
    /// Plays a phrase. The hands remember no lanes, so that the same phrase is played the same way again.
    /// </summary>
    public List<ChartNote> Assign(IEnumerable<PlannedNote> phrase, int lines, int linesBefore)
    {
        current = new(
            null,
            [],
            current.Left with
            {
                Key = -1,
            },
            current.Right with
            {
                Key = -1,
            },
            Math.Sign(current.Right.PlayedAt - current.Left.PlayedAt),
            0
        );
        List<Solution> solutions = [current];
        foreach (var planned in phrase)
        {
            var next = new Dictionary<(HandState, HandState, int), Solution>();
            foreach (var option in solutions.SelectMany(previous => GetOptions(previous, planned, lines, linesBefore)))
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
    /// Plays strokes of before again, so many sixteenths later, as far as they fit there; null when the hands aren't
    /// free for that.
    /// </summary>
    public List<ChartNote>? Repeat(IEnumerable<ChartNote> previous, int stepOffset, Predicate<ChartNote> fits)
    {
        var (left, right) = (current.Left, current.Right);
        var notes = previous
            .Select(note => note with { Step = note.Step + stepOffset })
            .Where(note => fits(note))
            .ToList();
        foreach (var note in notes)
        {
            ref var hand = ref note.IsLeft ? ref left : ref right;
            if (hand.FreeAt > note.Step * stepSeconds + 0.001)
                return null;
            hand = new(GetFreeTime(note), note.Step * stepSeconds, -1, 0);
        }
        current = current with { Left = left, Right = right };
        return notes;
    }

    double GetFreeTime(ChartNote note) =>
        note.End * stepSeconds
        + note.Kind switch
        {
            ChartNoteKind.SwingLeft or ChartNoteKind.SwingRight => SwingSeconds,
            ChartNoteKind.Slide or ChartNoteKind.FlickLeft or ChartNoteKind.FlickUp or ChartNoteKind.FlickRight =>
                rules.MinHandGapSeconds * MovementFactor,
            _ => rules.MinHandGapSeconds,
        };

    IEnumerable<Solution> GetOptions(Solution previous, PlannedNote planned, int lines, int linesBefore)
    {
        double now = planned.Step * stepSeconds;
        yield return previous with
        {
            Previous = previous,
            Notes = [],
            Cost = previous.Cost + (planned.Kind == ChartNoteKind.SwingLeft ? 1000 : 4 + planned.Onset.Weight / 2),
        };
        if (planned.Kind == ChartNoteKind.SwingLeft)
        {
            if (!IsFree(previous.Left) || !IsFree(previous.Right))
                yield break;
            // Into the centre both hands flick inwards, else outwards; from the centre they start on its inner lanes.
            var (left, isInwards) =
                lines == 4
                    ? (ChartNoteKind.SwingRight, ChartNoteKind.SwingLeft)
                    : (ChartNoteKind.SwingLeft, ChartNoteKind.SwingRight);
            int inner = linesBefore == 4 ? 1 : 0;
            var notes = new HandState(now + SwingSeconds, now, -1, 0);
            yield return new(
                previous,
                [new(planned.Step, left, 1 + inner), new(planned.Step, isInwards, 4 - inner)],
                notes,
                notes,
                0,
                previous.Cost
            );
            yield break;
        }

        foreach (var (kind, lengths, penalty) in GetKinds(planned))
        foreach (int key in GetKeys(lines))
        {
            bool isLeft = key < 3;
            var (hand, other) = isLeft ? (previous.Left, previous.Right) : (previous.Right, previous.Left);
            if (!IsFree(hand) || GetSegments(key, lengths, planned.Onset.IsRising, lines) is not { } segments)
                continue;
            var note = new ChartNote(
                planned.Step,
                kind == ChartNoteKind.FlickUp ? GetFlick(key, lines) : kind,
                segments
            );
            var newHand = new HandState(GetFreeTime(note), now, segments[^1].Key, planned.Onset.Height);
            int direction = isLeft ? -1 : 1;
            int streak = Math.Sign(previous.Streak) == direction ? previous.Streak + direction : direction;
            double cost =
                previous.Cost
                + penalty
                + GetRepeatCost(hand, other, now, Math.Abs(streak))
                + GetPositionCost(key, hand, planned, lines, now);
            yield return Continue(isLeft, newHand, other, [note], streak, cost + (planned.IsPair ? 3 : 0));
            if (!planned.IsPair || !IsFree(other))
                continue;
            int mirroredKey = Chart.Keys.Length - 1 - key;
            yield return Continue(
                isLeft,
                newHand,
                new(now + rules.MinHandGapSeconds, now, mirroredKey, planned.Onset.Height),
                [note, new(planned.Step, ChartNoteKind.Tap, mirroredKey)],
                previous.Streak,
                previous.Cost + penalty + Math.Abs(planned.Onset.Height - GetWidth(key))
            );
        }

        bool IsFree(HandState hand) => hand.FreeAt <= now + 0.001;

        Solution Continue(
            bool isLeft,
            HandState newHand,
            HandState other,
            ChartNote[] notes,
            int streak,
            double cost
        ) => new(previous, notes, isLeft ? newHand : other, isLeft ? other : newHand, streak, cost);
    }

    /// <summary>What is wished, and what will do where a hand isn't free for it.</summary>
    static IEnumerable<(ChartNoteKind Kind, IReadOnlyList<int> Lengths, double Loss)> GetKinds(PlannedNote planned)
    {
        yield return (planned.Kind, planned.Lengths, 0);
        if (planned.Kind != ChartNoteKind.Tap)
            yield return (ChartNoteKind.Tap, [0], 4 + planned.Lengths.Sum() / 2.0);
    }

    static int[] GetKeys(int lines) =>
        lines switch
        {
            2 => [1, 4],
            4 => [1, 2, 3, 4],
            _ => [0, 1, 2, 3, 4, 5],
        };

    /// <summary>The way of a slide over the lanes of its side; null when they end too soon.</summary>
    static NoteSegment[]? GetSegments(int key, IReadOnlyList<int> lengths, bool isRising, int lines)
    {
        int lastKey = key + (lengths.Count - 1) * (isRising ? 1 : -1);
        return GetKeys(lines).Contains(lastKey) && lastKey / 3 == key / 3
            ? [.. lengths.Select((steps, i) => new NoteSegment(key + (isRising ? i : -i), steps))]
            : null;
    }

    /// <summary>Outer lanes are flicked outwards, inner ones upwards.</summary>
    static ChartNoteKind GetFlick(int key, int lines) =>
        key switch
        {
            0 or 1 when lines != 6 || key == 0 => ChartNoteKind.FlickLeft,
            4 or 5 when lines != 6 || key == 5 => ChartNoteKind.FlickRight,
            _ => ChartNoteKind.FlickUp,
        };

    /// <summary>
    /// A hand plays twice only where there is time, and not for long. After a note for both it is the other one's turn.
    /// </summary>
    static double GetRepeatCost(HandState hand, HandState other, double time, int streak)
    {
        if (hand.PlayedAt < other.PlayedAt || other.FreeAt > time || streak == 1)
            return 0;
        return (hand.PlayedAt > other.PlayedAt ? 6 : 2) * Math.Exp((hand.PlayedAt - time) / 0.22) + 0.3 * (streak - 1);
    }

    /// <summary>Two at once lie the farther apart the higher the tune is.</summary>
    static double GetWidth(int key) => Math.Abs(key - 2.5) / 2.5;

    static double GetPositionCost(int key, HandState hand, PlannedNote planned, int lines, double time)
    {
        int[] keys = GetKeys(lines);
        double height = planned.Onset.Height;
        double position = Array.IndexOf(keys, key) / (keys.Length - 1.0);
        double positionOnSide =
            lines == 6 ? key % 3 / 2.0
            : lines == 4
                ? key is 2 or 4 ? 1
                    : 0
            : height;
        double cost = 1.6 * Math.Abs(height - position) + 0.6 * Math.Abs(height - positionOnSide);
        if (hand.Key < 0 || time - hand.PlayedAt > 1.5 || lines == 2)
            return cost;
        // A hand moves as the tune does, and stays where the tune does.
        int direction = Math.Sign(Math.Round((height - hand.Height) * 24));
        return cost
            + (direction == Math.Sign(key - hand.Key) ? 0 : 0.7)
            + 0.15 * Math.Max(0, Math.Abs(key - hand.Key) - 1);
    }
}
