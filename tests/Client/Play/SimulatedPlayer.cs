using System.Numerics;
using Orrik.Host;
using Velmora.Data.Charts;
using static Velmora.VLScoreEvent;

namespace Velmora.Tests;

/// <summary>
/// Simulates a player who knows the chart and sees the lanes. Like a human, the player touches a little early or late.
/// </summary>
abstract class SimulatedPlayer
{
    /// <summary>Duration of a tap.</summary>
    protected const double TapMs = 60;

    /// <summary>Largest difference between a touch and the intended time.</summary>
    protected const double MaxDeviationMs = 25;

    /// <summary>How long before a note the player decides how to play it, depending on the visible lanes.</summary>
    const double LookAheadMs = 100;

    /// <summary>Shortest time between the release of a touch and the next note of the same hand.</summary>
    const double MinPauseMs = 40;

    readonly PriorityQueue<Action, double> schedule = new();
    readonly Random random = new(7);
    readonly VLScorePlayer scorePlayer;
    readonly double maxDeviationMs;

    protected SimulatedPlayer(VLScorePlayer scorePlayer, double maxDeviationMs)
    {
        this.scorePlayer = scorePlayer;
        this.maxDeviationMs = maxDeviationMs;
        var notesByHand = GetNotes(scorePlayer)
            .OrderBy(static note => note.Tick)
            .ToLookup(static note => note.IsLeftSide);
        foreach (var hand in notesByHand)
        {
            // The parts of a slide belong to the movement that starts with its first note.
            var notes = hand.Where(static note => note.NoteType != eNoteType.LinkTail).ToList();
            foreach (var (i, note) in notes.Index())
            {
                var moves = new List<Move>();
                for (var part = note; part != null; part = part.NextNote)
                    moves.Add(new(part, GetHeardTime(part.Tick), GetHeardTime(part.Tick + part.Duration)));
                var next = notes.Skip(i + 1).FirstOrDefault(next => next.NoteSide == note.NoteSide);
                double releaseMs = next == null ? double.MaxValue : GetHeardTime(next.Tick) - MinPauseMs;
                Schedule(
                    moves[0].StartMs - LookAheadMs,
                    () =>
                    {
                        if (scorePlayer.CheckNoteSideGearStatus(note))
                            ScheduleTouches(moves, releaseMs);
                    }
                );
            }
        }

        double GetHeardTime(uint tick) => scorePlayer.TimeSection.CalcTickToTime(tick) + ScoreSound.OutputLatencyMs;
    }

    public static IEnumerable<VLScoreEvent> GetNotes(VLScorePlayer scorePlayer) =>
        scorePlayer
            .Score.Events.OfType<VLScoreEvent>()
            .Where(static note => note is { Type: EventType.Note, TrackIdx: < VLDefine.ENUM_SCORE_PLAY_TRACKNUM });

    /// <summary>A note, or a part of a slide, with the times at which its start and its end are heard.</summary>
    protected readonly record struct Move(VLScoreEvent Note, double StartMs, double EndMs);

    /// <summary>Schedules the touches for a note or a whole slide.</summary>
    /// <param name="releaseMs">Time by which the hand has to be released for its next note.</param>
    protected abstract void ScheduleTouches(IReadOnlyList<Move> moves, double releaseMs);

    /// <summary>Schedules an action for a time of the play.</summary>
    protected void Schedule(double ms, Action action) => schedule.Enqueue(action, ms);

    /// <summary>Returns a time that is randomly a little earlier or later.</summary>
    protected double Deviate(double ms) => ms + (random.NextDouble() * 2 - 1) * maxDeviationMs;

    /// <summary>Converts a time of the play to the clock of the host.</summary>
    protected double ToClockTime(double ms) => Clock.FrameStartTime + (ms - scorePlayer.CurMsTime) / 1000;

    /// <summary>Returns the current position of the note's lane, relative to the center of the screen.</summary>
    protected Vector2 GetLanePosition(VLScoreEvent note)
    {
        var touchAreas = VLHostRenderer.GetInstance()!.m_TouchUnit.Tracks;
        var position = touchAreas[(int)note.TranslatedTrackIdx].Object.Position;
        return new(position.X, position.Y);
    }

    /// <summary>Runs all actions that are scheduled up to this time of the play.</summary>
    public void RunUntil(double ms)
    {
        while (schedule.TryPeek(out var action, out double actionMs) && actionMs <= ms)
        {
            schedule.Dequeue();
            action();
        }
    }
}

/// <summary>Plays with the keyboard. In slides, each key is held until the next one is pressed.</summary>
sealed class KeyboardPlayer(VLScorePlayer scorePlayer, double maxDeviationMs = SimulatedPlayer.MaxDeviationMs)
    : SimulatedPlayer(scorePlayer, maxDeviationMs)
{
    const double OverlapMs = 30;

    static readonly Key[] laneKeys = [Key.S, Key.D, Key.F, Key.J, Key.K, Key.L];
    static readonly Key[] flickKeys = [Key.W, Key.E, Key.R, Key.U, Key.I, Key.O];

    protected override void ScheduleTouches(IReadOnlyList<Move> moves, double releaseMs)
    {
        foreach (var (i, move) in moves.Index())
        {
            double startMs = Deviate(move.StartMs);
            double endMs = startMs + TapMs;
            if (i < moves.Count - 1)
                endMs = Deviate(move.EndMs + OverlapMs);
            else if (move.Note.IsLongNote)
                endMs = Deviate(move.EndMs);

            Key key = default;
            Schedule(
                startMs,
                () =>
                {
                    var keys = move.Note.IsDirectionNote ? flickKeys : laneKeys;
                    key = keys[FindNearestKey(GetLanePosition(move.Note).X)];
                    Keys.Press(key, ToClockTime(startMs));
                }
            );
            Schedule(Math.Min(endMs, releaseMs), () => Keys.Release(key));
        }
    }

    static int FindNearestKey(float x)
    {
        return Enumerable.Range(0, 6).MinBy(key => Math.Abs(x - GetKeyX(key)));

        static float GetKeyX(int key) => key < 3 ? PlayField.KeyX[key] : -PlayField.KeyX[5 - key];
    }
}

/// <summary>Plays on a touch screen, with one finger on each side.</summary>
sealed class TouchPlayer(VLScorePlayer scorePlayer) : SimulatedPlayer(scorePlayer, MaxDeviationMs)
{
    const double SwipeMs = 60;
    const float SwipeDistance = 110;
    const int SwipeSteps = 6;

    /// <summary>Time between two movements of the finger in a vibrato.</summary>
    const double ShakeMs = 50;
    const float ShakeDistance = 25;

    protected override void ScheduleTouches(IReadOnlyList<Move> moves, double releaseMs)
    {
        if (moves[0].Note.IsDirectionNote)
            ScheduleSwipe(moves, releaseMs);
        else
            ScheduleHold(moves, releaseMs);
    }

    void ScheduleSwipe(IReadOnlyList<Move> moves, double releaseMs)
    {
        var note = moves[0].Note;
        double startMs = Deviate(moves[0].StartMs) - SwipeMs / 2;
        var direction = note.NoteDirection switch
        {
            eNoteDirection.Up => Vector2.UnitY,
            eNoteDirection.Left or eNoteDirection.LeftSuper1 or eNoteDirection.LeftSuper2 => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        var swipe = SwipeDistance * direction;
        var startPosition = Vector2.Zero;
        int finger = 0;
        Schedule(
            startMs,
            () =>
            {
                startPosition = GetScreenPosition(note) - swipe / 2;
                finger = Touches.Press(startPosition, ToClockTime(startMs));
            }
        );
        for (int i = 1; i <= SwipeSteps; i++)
        {
            float progress = i / (float)SwipeSteps;
            double stepMs = startMs + SwipeMs * progress;
            Schedule(stepMs, () => Touches.Move(finger, startPosition + swipe * progress, ToClockTime(stepMs)));
        }
        Schedule(Math.Min(startMs + SwipeMs * 1.5, releaseMs), () => Touches.Release(finger));
    }

    void ScheduleHold(IReadOnlyList<Move> moves, double releaseMs)
    {
        var note = moves[0].Note;
        var last = moves[^1];
        double startMs = Deviate(moves[0].StartMs);
        int finger = 0;
        Schedule(startMs, () => finger = Touches.Press(GetScreenPosition(note), ToClockTime(startMs)));
        double arrivalMs = startMs;
        foreach (var move in moves.Skip(1))
        {
            arrivalMs = Deviate(move.StartMs);
            Schedule(arrivalMs, () => Touches.Move(finger, GetScreenPosition(move.Note)));
        }
        // If the last lane of a slide isn't held, the finger still stays there as long as for a tap.
        double endMs = last.Note.IsLongNote ? Deviate(last.EndMs) : Math.Max(arrivalMs, last.StartMs) + TapMs;
        if (note.NoteType == eNoteType.Vibrato)
        {
            float offset = ShakeDistance;
            for (double ms = startMs + ShakeMs; ms < endMs; ms += ShakeMs)
            {
                offset = -offset;
                var shake = new Vector2(offset, 0);
                Schedule(ms, () => Touches.Move(finger, GetScreenPosition(note) + shake));
            }
        }
        Schedule(Math.Min(endMs, releaseMs), () => Touches.Release(finger));
    }

    Vector2 GetScreenPosition(VLScoreEvent note) =>
        new Vector2(Screen.Width, Screen.Height) / 2 + GetLanePosition(note);
}
