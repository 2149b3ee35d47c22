using System.Numerics;
using Orrik.Host;
using Velmora.Data.Charts;

namespace Velmora.Tests;

/// <summary>A player who knows the chart and has a human's hands: each touch comes a little early or late.</summary>
abstract class ChartHands
{
    /// <summary>Where the keys of the six lanes lie.</summary>
    protected static readonly int[] KeyOfTrack = [0, 1, 2, 3, 4, 5, 0, 1, 2, 3, 4, 5, 1, 2, 3, 4];

    protected const double TapMs = 60, UnsureMs = 25;

    readonly PriorityQueue<Action, double> plan = new();
    readonly Random unsure = new(7);

    protected ChartHands(MasterScore chart)
    {
        double msPerTick = 60_000 / (chart.InitialTempo * ScoreDefine.TPB_DEF_NUM);
        var notes = chart.Tracks.Where(static track => track.Key < 16).SelectMany(static track => track.Value.Events.Select(note => (Track: track.Key, Note: note)))
            .OrderBy(static entry => entry.Note.Tick).ToList();
        foreach (var hand in notes.GroupBy(static entry => KeyOfTrack[entry.Track] < 3))
        {
            var own = hand.ToList();
            for (int i = 0; i < own.Count; i++)
            {
                // A slide is one movement.
                int last = i;
                while (last + 1 < own.Count && VLPatternValidator.IsSlideTailNote(own[last + 1].Note)) last++;
                double free = last + 1 < own.Count ? TimeOf(own[last + 1].Note.Tick) - 40 : double.MaxValue;
                Plan([.. own[i..(last + 1)].Select(entry => new Move(entry.Track, entry.Note.Data.Attr, TimeOf(entry.Note.Tick), TimeOf(entry.Note.Tick + entry.Note.Data.Dur)))], free);
                i = last;
            }
        }

        double TimeOf(int tick) => tick * msPerTick + ScoreSound.HeardAfterMs;
    }

    /// <summary>One note, or a piece of a slide, by the times at which it is heard.</summary>
    protected readonly record struct Move(int Track, int Attribute, double From, double To)
    {
        public bool IsFlick => Attribute >= 10;
        public bool IsShaken => Attribute == 9;
        public bool IsHeld => Attribute is 1 or 2 or 9 || To - From > 60;
        public int Key => KeyOfTrack[Track];
    }

    /// <param name="free">When the hand must be free again.</param>
    protected abstract void Plan(IReadOnlyList<Move> moves, double free);

    protected void At(double ms, Action action) => plan.Enqueue(action, ms);

    protected double Unsure(double ms) => ms + (unsure.NextDouble() * 2 - 1) * UnsureMs;

    /// <summary>Does all that is to be done by this time of the play.</summary>
    public void Do(double ms)
    {
        while (plan.TryPeek(out var action, out double at) && at <= ms)
        {
            plan.Dequeue();
            action();
        }
    }
}

/// <summary>Plays only with keys, rolled from one to the next in slides.</summary>
sealed class KeyHands(MasterScore chart) : ChartHands(chart)
{
    static readonly Key[] lanes = [Key.S, Key.D, Key.F, Key.J, Key.K, Key.L], flicks = [Key.W, Key.E, Key.R, Key.U, Key.I, Key.O];

    protected override void Plan(IReadOnlyList<Move> moves, double free)
    {
        foreach (var (i, move) in moves.Index())
        {
            var key = (move.IsFlick ? flicks : lanes)[move.Key];
            double from = Unsure(move.From), to = i < moves.Count - 1 ? Unsure(move.To + 30) : move.IsHeld && move.To - move.From > 60 ? Unsure(move.To) : from + TapMs;
            At(from, () => Keys.Press(key));
            At(Math.Min(to, free), () => Keys.Release(key));
        }
    }
}

/// <summary>Plays on the glass, with one finger a side.</summary>
sealed class FingerHands(MasterScore chart) : ChartHands(chart)
{
    const double SwipeMs = 60, ShakeMs = 50;
    const float Swipe = 110, Shake = 25;

    readonly int?[] fingers = new int?[2];

    protected override void Plan(IReadOnlyList<Move> moves, double free)
    {
        int side = moves[0].Key < 3 ? 0 : 1;
        double from = Unsure(moves[0].From), to = moves[^1].IsHeld && moves[^1].To - moves[^1].From > 60 ? Unsure(moves[^1].To) : from + TapMs;
        if (moves[0].IsFlick)
        {
            var way = (moves[0].Attribute switch { 10 or 20 or 60 => -Vector2.UnitX, 30 => Vector2.UnitY, _ => Vector2.UnitX }) * Swipe;
            var middle = PlaceOf(moves[0].Track);
            from -= SwipeMs / 2;
            At(from, () => fingers[side] = Touches.Press(middle - way / 2));
            for (int i = 1; i <= 6; i++)
            {
                float part = i / 6f - 0.5f;
                At(from + SwipeMs * i / 6, () => Touches.Move(fingers[side]!.Value, middle + way * part));
            }
            to = from + SwipeMs * 1.5;
        }
        else
        {
            At(from, () => fingers[side] = Touches.Press(PlaceOf(moves[0].Track)));
            foreach (var move in moves.Skip(1))
            {
                double at = Unsure(move.From);
                At(at, () => Touches.Move(fingers[side]!.Value, PlaceOf(move.Track)));
                if (move == moves[^1]) to = Math.Max(to, at + TapMs);
            }
            if (moves[0].IsShaken)
                for (int i = 1; from + i * ShakeMs < to; i++)
                {
                    var place = PlaceOf(moves[0].Track) + new Vector2(i % 2 == 0 ? Shake : -Shake, 0);
                    At(from + i * ShakeMs, () => Touches.Move(fingers[side]!.Value, place));
                }
        }
        At(Math.Min(to, free), () => Touches.Release(fingers[side]!.Value));
    }

    static Vector2 PlaceOf(int track) => new(960 + PlayField.TouchX[track], 540 + PlayField.HitY);
}
