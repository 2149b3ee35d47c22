namespace Velmora.Content.Charts;

/// <summary>
/// Gives notes to hands and lanes. It follows many ways through a phrase at once and keeps the most comfortable one:
/// hands take turns, low notes lie left and high ones right, and a rising line runs to the right.
/// </summary>
sealed class Hands(DraftRules rules, double stepSeconds)
{
    const int Ways = 60;

    /// <summary>A hand needs so much longer to come back from a flick or a slide.</summary>
    const double AfterMoving = 1.3;

    /// <summary>Seconds until lines that have turned take notes.</summary>
    const double AfterSwing = 0.42;

    /// <summary>A hand: when it may play again, and what it played last.</summary>
    readonly record struct Hand(double FreeAt, double PlayedAt, int Key, double Height);

    /// <param name="Streak">
    /// How many notes the last hand has played alone; less than 0 for the left one, kept through notes for both.
    /// </param>
    sealed record Way(Way? Before, Stroke[] Strokes, Hand Left, Hand Right, int Streak, double Cost);

    Way way = new(null, [], new(0, -10, -1, 0), new(0, -10, -1, 0), 0, 0);

    /// <summary>
    /// Plays a phrase. The hands remember no lanes, so that the same phrase is played the same way again.
    /// </summary>
    public List<Stroke> Play(IEnumerable<Wish> phrase, int lines, int linesBefore)
    {
        way = new(
            null,
            [],
            way.Left with
            {
                Key = -1,
            },
            way.Right with
            {
                Key = -1,
            },
            Math.Sign(way.Right.PlayedAt - way.Left.PlayedAt),
            0
        );
        List<Way> ways = [way];
        foreach (var wish in phrase)
        {
            var next = new Dictionary<(Hand, Hand, int), Way>();
            foreach (var option in ways.SelectMany(before => Options(before, wish, lines, linesBefore)))
            {
                var place = (option.Left, option.Right, option.Streak);
                if (!next.TryGetValue(place, out var known) || option.Cost < known.Cost)
                    next[place] = option;
            }
            ways = [.. next.Values.OrderBy(static option => option.Cost).Take(Ways)];
        }
        way = ways[0];
        var strokes = new List<Stroke>();
        for (var last = way; last != null; last = last.Before)
            strokes.InsertRange(0, last.Strokes);
        return strokes;
    }

    /// <summary>
    /// Plays strokes of before again, so many sixteenths later, as far as they fit there; null when the hands aren't
    /// free for that.
    /// </summary>
    public List<Stroke>? Repeat(IEnumerable<Stroke> before, int later, Predicate<Stroke> fits)
    {
        var (left, right) = (way.Left, way.Right);
        var strokes = before
            .Select(stroke => stroke with { Step = stroke.Step + later })
            .Where(stroke => fits(stroke))
            .ToList();
        foreach (var stroke in strokes)
        {
            ref var hand = ref stroke.IsLeft ? ref left : ref right;
            if (hand.FreeAt > stroke.Step * stepSeconds + 0.001)
                return null;
            hand = new(FreeAfter(stroke), stroke.Step * stepSeconds, -1, 0);
        }
        way = way with { Left = left, Right = right };
        return strokes;
    }

    double FreeAfter(Stroke stroke) =>
        stroke.End * stepSeconds
        + stroke.Kind switch
        {
            StrokeKind.SwingLeft or StrokeKind.SwingRight => AfterSwing,
            StrokeKind.Slide or StrokeKind.FlickLeft or StrokeKind.FlickUp or StrokeKind.FlickRight => rules.HandGap
                * AfterMoving,
            _ => rules.HandGap,
        };

    IEnumerable<Way> Options(Way before, Wish wish, int lines, int linesBefore)
    {
        double now = wish.Step * stepSeconds;
        yield return before with
        {
            Before = before,
            Strokes = [],
            Cost = before.Cost + (wish.Kind == StrokeKind.SwingLeft ? 1000 : 4 + wish.Pulse.Weight / 2),
        };
        if (wish.Kind == StrokeKind.SwingLeft)
        {
            if (!IsFree(before.Left) || !IsFree(before.Right))
                yield break;
            // Into the centre both hands flick inwards, else outwards; from the centre they start on its inner lanes.
            var (left, right) =
                lines == 4
                    ? (StrokeKind.SwingRight, StrokeKind.SwingLeft)
                    : (StrokeKind.SwingLeft, StrokeKind.SwingRight);
            int inner = linesBefore == 4 ? 1 : 0;
            var turned = new Hand(now + AfterSwing, now, -1, 0);
            yield return new(
                before,
                [new(wish.Step, left, 1 + inner), new(wish.Step, right, 4 - inner)],
                turned,
                turned,
                0,
                before.Cost
            );
            yield break;
        }

        foreach (var (kind, lengths, loss) in Kinds(wish))
        foreach (int key in KeysOf(lines))
        {
            bool isLeft = key < 3;
            var (hand, other) = isLeft ? (before.Left, before.Right) : (before.Right, before.Left);
            if (!IsFree(hand) || PiecesOf(key, lengths, wish.Pulse.Rises, lines) is not { } pieces)
                continue;
            var stroke = new Stroke(wish.Step, kind == StrokeKind.FlickUp ? FlickOf(key, lines) : kind, pieces);
            var played = new Hand(FreeAfter(stroke), now, pieces[^1].Key, wish.Pulse.Height);
            int way = isLeft ? -1 : 1;
            int streak = Math.Sign(before.Streak) == way ? before.Streak + way : way;
            double cost =
                before.Cost
                + loss
                + Discomfort(hand, other, now, Math.Abs(streak))
                + Misplaced(key, hand, wish, lines, now);
            yield return Next(isLeft, played, other, [stroke], streak, cost + (wish.IsPair ? 3 : 0));
            if (!wish.IsPair || !IsFree(other))
                continue;
            int mirrored = Chart.Keys.Length - 1 - key;
            yield return Next(
                isLeft,
                played,
                new(now + rules.HandGap, now, mirrored, wish.Pulse.Height),
                [stroke, new(wish.Step, StrokeKind.Tap, mirrored)],
                before.Streak,
                before.Cost + loss + Math.Abs(wish.Pulse.Height - Width(key))
            );
        }

        bool IsFree(Hand hand) => hand.FreeAt <= now + 0.001;

        Way Next(bool isLeft, Hand played, Hand other, Stroke[] strokes, int streak, double cost) =>
            new(before, strokes, isLeft ? played : other, isLeft ? other : played, streak, cost);
    }

    /// <summary>What is wished, and what will do where a hand isn't free for it.</summary>
    static IEnumerable<(StrokeKind Kind, IReadOnlyList<int> Lengths, double Loss)> Kinds(Wish wish)
    {
        yield return (wish.Kind, wish.Lengths, 0);
        if (wish.Kind != StrokeKind.Tap)
            yield return (StrokeKind.Tap, [0], 4 + wish.Lengths.Sum() / 2.0);
    }

    static int[] KeysOf(int lines) =>
        lines switch
        {
            2 => [1, 4],
            4 => [1, 2, 3, 4],
            _ => [0, 1, 2, 3, 4, 5],
        };

    /// <summary>The way of a slide over the lanes of its side; null when they end too soon.</summary>
    static Piece[]? PiecesOf(int key, IReadOnlyList<int> lengths, bool rises, int lines)
    {
        int last = key + (lengths.Count - 1) * (rises ? 1 : -1);
        return KeysOf(lines).Contains(last) && last / 3 == key / 3
            ? [.. lengths.Select((steps, i) => new Piece(key + (rises ? i : -i), steps))]
            : null;
    }

    /// <summary>Outer lanes are flicked outwards, inner ones upwards.</summary>
    static StrokeKind FlickOf(int key, int lines) =>
        key switch
        {
            0 or 1 when lines != 6 || key == 0 => StrokeKind.FlickLeft,
            4 or 5 when lines != 6 || key == 5 => StrokeKind.FlickRight,
            _ => StrokeKind.FlickUp,
        };

    /// <summary>
    /// A hand plays twice only where there is time, and not for long. After a note for both it is the other one's turn.
    /// </summary>
    static double Discomfort(Hand hand, Hand other, double now, int streak)
    {
        if (hand.PlayedAt < other.PlayedAt || other.FreeAt > now || streak == 1)
            return 0;
        return (hand.PlayedAt > other.PlayedAt ? 6 : 2) * Math.Exp((hand.PlayedAt - now) / 0.22) + 0.3 * (streak - 1);
    }

    /// <summary>Two at once lie the farther apart the higher the tune is.</summary>
    static double Width(int key) => Math.Abs(key - 2.5) / 2.5;

    static double Misplaced(int key, Hand hand, Wish wish, int lines, double now)
    {
        int[] keys = KeysOf(lines);
        double height = wish.Pulse.Height;
        double place = Array.IndexOf(keys, key) / (keys.Length - 1.0);
        double within =
            lines == 6 ? key % 3 / 2.0
            : lines == 4
                ? key is 2 or 4 ? 1
                    : 0
            : height;
        double cost = 1.6 * Math.Abs(height - place) + 0.6 * Math.Abs(height - within);
        if (hand.Key < 0 || now - hand.PlayedAt > 1.5 || lines == 2)
            return cost;
        // A hand moves as the tune does, and stays where the tune does.
        int way = Math.Sign(Math.Round((height - hand.Height) * 24));
        return cost + (way == Math.Sign(key - hand.Key) ? 0 : 0.7) + 0.15 * Math.Max(0, Math.Abs(key - hand.Key) - 1);
    }
}
