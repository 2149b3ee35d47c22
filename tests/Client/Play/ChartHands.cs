using System.Numerics;
using Orrik.Host;
using Velmora.Data.Charts;
using static Velmora.VLScoreEvent;

namespace Velmora.Tests;

/// <summary>
/// A player who knows the chart, sees where its lanes are, and has a human's hands: each touch comes a little early or
/// late.
/// </summary>
abstract class ChartHands
{
    /// <summary>
    /// How long a tap is held, when a hand is lifted at the latest before its next note, and how far off it may be.
    /// </summary>
    protected const double TapMs = 60;
    protected const double UnsureMs = 25;
    const double LiftedMs = 40;

    readonly PriorityQueue<Action, double> plan = new();
    readonly Random random = new(7);
    readonly VLScorePlayer player;
    readonly double unsureMs;

    protected ChartHands(VLScorePlayer player, double unsureMs)
    {
        (this.player, this.unsureMs) = (player, unsureMs);
        foreach (var hand in NotesOf(player).OrderBy(static note => note.Tick).ToLookup(static note => note.IsLeftSide))
        {
            var notes = hand.Where(static note => note.NoteType != eNoteType.LinkTail).ToList(); // a slide is one movement
            foreach (var (i, note) in notes.Index())
            {
                var moves = new List<Move>();
                for (var piece = note; piece != null; piece = piece.NextNote)
                    moves.Add(new(piece, TimeOf(piece.Tick), TimeOf(piece.Tick + piece.Duration)));
                Plan(moves, i + 1 < notes.Count ? TimeOf(notes[i + 1].Tick) - LiftedMs : double.MaxValue);
            }
        }

        double TimeOf(uint tick) => player.TimeSection.CalcTickToTime(tick) + ScoreSound.HeardAfterMs;
    }

    public static IEnumerable<VLScoreEvent> NotesOf(VLScorePlayer player) =>
        player
            .Score.Events.OfType<VLScoreEvent>()
            .Where(static note => note is { Type: EventType.Note, TrackIdx: < VLDefine.ENUM_SCORE_PLAY_TRACKNUM });

    /// <summary>A note, or a piece of a slide, by the times at which it is heard.</summary>
    protected readonly record struct Move(VLScoreEvent Note, double From, double To);

    /// <param name="free">When the hand must be free again.</param>
    protected abstract void Plan(IReadOnlyList<Move> moves, double free);

    protected void At(double ms, Action action) => plan.Enqueue(action, ms);

    protected double Unsure(double ms) => ms + (random.NextDouble() * 2 - 1) * unsureMs;

    /// <summary>A time of the play on the line of the host's clock.</summary>
    protected double ClockAt(double ms) => Clock.FrameStart + (ms - player.CurMsTime) / 1000;

    /// <summary>Where the lane of the note lies now, from the middle of the screen.</summary>
    protected Vector2 PlaceOf(VLScoreEvent note)
    {
        var place = VLHostRenderer.GetInstance()!.m_TouchUnit.Tracks[(int)note.TranslatedTrackIdx].Object.Position;
        return new(place.X, place.Y);
    }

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
sealed class KeyHands(VLScorePlayer player, double unsureMs = ChartHands.UnsureMs) : ChartHands(player, unsureMs)
{
    const double OverlapMs = 30;

    static readonly Key[] lanes = [Key.S, Key.D, Key.F, Key.J, Key.K, Key.L];
    static readonly Key[] flicks = [Key.W, Key.E, Key.R, Key.U, Key.I, Key.O];

    protected override void Plan(IReadOnlyList<Move> moves, double free)
    {
        foreach (var (i, move) in moves.Index())
        {
            double from = Unsure(move.From);
            double to =
                i < moves.Count - 1 ? Unsure(move.To + OverlapMs)
                : move.Note.IsLongNote ? Unsure(move.To)
                : from + TapMs;
            Key key = default;
            At(
                from,
                () =>
                    Keys.Press(
                        key = (move.Note.IsDirectionNote ? flicks : lanes)[Nearest(PlaceOf(move.Note).X)],
                        ClockAt(from)
                    )
            );
            At(Math.Min(to, free), () => Keys.Release(key));
        }
    }

    static int Nearest(float x) =>
        Enumerable.Range(0, 6).MinBy(key => Math.Abs(x - (key < 3 ? PlayField.KeyX[key] : -PlayField.KeyX[5 - key])));
}

/// <summary>Plays on the glass, with one finger a side.</summary>
sealed class FingerHands(VLScorePlayer player) : ChartHands(player, UnsureMs)
{
    const double SwipeMs = 60;
    const double ShakeMs = 50;
    const float Swipe = 110;
    const float Shake = 25;

    protected override void Plan(IReadOnlyList<Move> moves, double free)
    {
        var (first, last) = (moves[0], moves[^1]);
        double from = Unsure(first.From);
        double to = last.Note.IsLongNote ? Unsure(last.To) : Math.Max(from, last.From) + TapMs;
        int finger = 0;
        if (first.Note.IsDirectionNote)
        {
            var way =
                Swipe
                * first.Note.NoteDirection switch
                {
                    eNoteDirection.Up => Vector2.UnitY,
                    eNoteDirection.Left or eNoteDirection.LeftSuper1 or eNoteDirection.LeftSuper2 => -Vector2.UnitX,
                    _ => Vector2.UnitX,
                };
            from -= SwipeMs / 2;
            to = from + SwipeMs * 1.5;
            var start = Vector2.Zero;
            At(from, () => finger = Touches.Press(start = OnScreen(first.Note) - way / 2, ClockAt(from)));
            for (int i = 1; i <= 6; i++)
            {
                float part = i / 6f;
                double then = from + SwipeMs * part;
                At(then, () => Touches.Move(finger, start + way * part, ClockAt(then)));
            }
        }
        else
        {
            At(from, () => finger = Touches.Press(OnScreen(first.Note), ClockAt(from)));
            foreach (var move in moves.Skip(1))
                At(Unsure(move.From), () => Touches.Move(finger, OnScreen(move.Note)));
            for (int i = 1; first.Note.NoteType == eNoteType.Vibrato && from + i * ShakeMs < to; i++)
            {
                var aside = new Vector2(i % 2 == 0 ? Shake : -Shake, 0);
                At(from + i * ShakeMs, () => Touches.Move(finger, OnScreen(first.Note) + aside));
            }
        }
        At(Math.Min(to, free), () => Touches.Release(finger));
    }

    Vector2 OnScreen(VLScoreEvent note) => new Vector2(Screen.Width, Screen.Height) / 2 + PlaceOf(note);
}
