/*
 * Replays the notes of a chart tick by tick against a small state for each side: the lines it
 * shows, when it has finished turning and how long its finger is down. `CheckPlayable` lets
 * `CheckFinger` test all notes of a tick before swings and centre moves change that state for
 * later ticks. `CheckBeginningAndEnd` is independent of it and looks only at the start, the music
 * and the length. Both convert ticks with `SecondsOf`, and both report a problem and go on, so one
 * run can find several.
 */
namespace Velmora.Data.Charts;

/// <summary>Whether a chart can be played to its end: with one finger a side, on the lines that are shown.</summary>
partial class VLPatternValidator
{
    /// <summary>After a swing the touch areas of its side need so many seconds to follow.</summary>
    const double SwingSeconds = 0.35;

    /// <summary>
    /// Collected once, when the validator is created. The sort is stable, so of several changes at
    /// one tick the last in track order takes effect.
    /// </summary>
    readonly List<Event> tempos =
    [
        .. score
            .Tracks.Values.SelectMany(static track => track.Events)
            .Where(static thing => thing.Type == EventType.Tempo)
            .OrderBy(static thing => thing.Tick),
    ];

    /// <summary>
    /// The sides hold their lines separately, because a swing turns only one of them.
    /// </summary>
    enum Lines
    {
        Forward,
        Backward,
        Centre,
    }

    /// <summary>One side of the gear, on its way through the chart.</summary>
    sealed class Side(string name, int forward, int backward, int centre, int swing)
    {
        public string Name => name;

        /// <summary>The attribute of the note that swings it.</summary>
        public int Swing => swing;
        public Lines Lines { get; set; }

        /// <summary>
        /// The seconds from which it takes notes again, and the note that holds its finger until a tick.
        /// </summary>
        public double ReadyAt { get; set; }
        /// <summary>
        /// The first tick at which the finger is free again, so a note at exactly this tick is
        /// allowed.
        /// </summary>
        public int HeldUntil { get; set; }
        /// <summary>
        /// Track of the side's latest note, even of a short one. The initial -1 equals no track of
        /// a side.
        /// </summary>
        public int HeldLane { get; set; } = -1;

        /// <summary>
        /// Tells which lines a track belongs to, whether or not they are shown now. Null means that
        /// the track is not on this side.
        /// </summary>
        public Lines? LinesOf(int track) =>
            track >= forward && track < forward + 3 ? Lines.Forward
            : track >= backward && track < backward + 3 ? Lines.Backward
            : track >= centre && track < centre + 2 ? Lines.Centre
            : null;
    }

    /// <summary>
    /// The music and the first lines are known at the start, and the chart ends a measure after its last sound.
    /// </summary>
    public void CheckBeginningAndEnd()
    {
        var start = score.Tracks.TryGetValue(16, out var track)
            ? track.Events.Where(static thing => thing.Tick == 0).ToList()
            : [];
        if (!start.Exists(static thing => thing.Type == EventType.Tempo))
            onFailAction("The chart has no tempo at its start.");
        if (!start.Exists(static thing => thing is { Type: EventType.Note, Data: { Ins: 1, Attr: 2 or 4 or 6 } }))
            onFailAction("The chart does not start the music with 2, 4 or 6 lines.");
        if (!score.Instruments.TryGetValue(1, out var music) || music.Name == "")
            onFailAction("The chart has no music.");
        // Without notes the last sound counts as tick 0, so one measure is still required. A last
        // note at tick 960 with a duration of 48 and 192 ticks per measure gives 960 + 48 + 192 =
        // 1200.
        int end =
            score
                .Tracks.Values.SelectMany(Notes)
                .Select(static note => note.Tick + note.Data.Dur)
                .DefaultIfEmpty()
                .Max() + score.TicksPerMeasure;
        if (score.PlayTick < end || score.PlayTime < SecondsOf(end))
            onFailAction($"The chart ends before tick {end}, a measure after its last sound.");
    }

    /// <summary>
    /// Follows both sides through the chart: each note must lie on lines that are shown, and leave a finger for it.
    /// </summary>
    public void CheckPlayable()
    {
        // Left owns tracks 0-2, 6-8 and 12-13, right owns 3-5, 9-11 and 14-15. This covers 0 to 15
        // without overlap, so a track that is not on the left can be treated as right.
        Side left = new("left", 0, 6, 12, swing: 20);
        Side right = new("right", 3, 9, 14, swing: 40);
        // A missing track 16, or one without a note at tick 0, counts as 2 lines, and so forward.
        int lines =
            score
                .Tracks.GetValueOrDefault(16)
                ?.Events.Find(static thing => thing is { Type: EventType.Note, Tick: 0 })
                ?.Data.Attr
            ?? 2;
        left.Lines = right.Lines = lines switch
        {
            4 => Lines.Centre,
            6 => Lines.Backward,
            _ => Lines.Forward,
        };

        var moments = score
            .Tracks.Where(static entry => entry.Key < 16)
            .SelectMany(static entry => Notes(entry.Value).Select(note => (Track: entry.Key, Note: note)))
            .GroupBy(static entry => entry.Note.Tick)
            .OrderBy(static moment => moment.Key);
        foreach (var moment in moments)
        {
            var notes = moment.ToList();
            // A note that turns a side still lies on the old lines, so this pass must finish
            // before any side turns.
            foreach (var (track, note) in notes)
                CheckFinger(left.LinesOf(track) != null ? left : right, track, note);
            if (notes.Count > 1 && left.Lines != right.Lines)
                Fail("Two at once on different lines", notes[0].Track, notes[0].Note);
            foreach (var (track, note) in notes)
                Swing(track, note);
            // Runs once per tick, because a centre move needs the flicks of both sides together. A
            // second call for the other flick would meet sides that have already moved, and fail.
            if (notes.Find(static entry => entry.Note.Data.Attr is 60 or 70) is { Note: not null } first)
                ChangeCentre(first.Track, first.Note, notes);
        }

        void Swing(int track, Event note)
        {
            if (note.Data.Attr is not (20 or 40))
                return;
            var side = note.Data.Attr == left.Swing ? left : right;
            // The attribute picks the side, and the track must belong to it: a 20 on track 3
            // fails, because that track is on the right.
            if (side.LinesOf(track) == null || side.Lines == Lines.Centre)
                Fail($"The {side.Name} side can't swing here", track, note);
            else
                Turn(side, side.Lines == Lines.Forward ? Lines.Backward : Lines.Forward, note);
        }

        void ChangeCentre(int track, Event note, List<(int Track, Event Note)> notes)
        {
            int leftFlick = AttributeOn(left, notes);
            int rightFlick = AttributeOn(right, notes);
            // Entering the centre needs 70 on the left and 60 on the right, leaving it the
            // reverse. A lone flick leaves 0 for the other side and matches neither case, and
            // neither does a side that is backward.
            var target = (left.Lines, right.Lines, leftFlick, rightFlick) switch
            {
                (Lines.Forward, Lines.Forward, 70, 60) => Lines.Centre,
                (Lines.Centre, Lines.Centre, 60, 70) => Lines.Forward,
                _ => (Lines?)null,
            };
            if (target is not { } next)
            {
                Fail("The sides can't move into or out of the centre here", track, note);
                return;
            }
            Turn(left, next, note);
            Turn(right, next, note);
        }

        // At a steady 120 beats per minute and 192 ticks per measure, 0.35 seconds are 33.6 ticks,
        // so the side takes notes again from the 34th tick after the turn.
        void Turn(Side side, Lines next, Event note) =>
            (side.Lines, side.ReadyAt) = (next, SecondsOf(note.Tick) + SwingSeconds);

        // Without a note on the side, `Find` returns a default tuple whose `Note` is null, which
        // gives 0.
        static int AttributeOn(Side side, List<(int Track, Event Note)> notes) =>
            notes.Find(entry => side.LinesOf(entry.Track) != null).Note?.Data.Attr ?? 0;
    }

    /// <summary>
    /// Updates the side even after a failure, so each note is measured against the one before it.
    /// </summary>
    void CheckFinger(Side side, int track, Event note)
    {
        if (note.Data.Attr is not (<= 2 or 9 or 10 or 20 or 30 or 40 or 50 or 60 or 70))
            Fail($"Nobody knows the attribute {note.Data.Attr}", track, note);
        if (side.LinesOf(track) != side.Lines)
            Fail($"The {side.Name} side does not show this lane", track, note);
        if (SecondsOf(note.Tick) < side.ReadyAt)
            Fail($"The {side.Name} side is still turning", track, note);

        bool isPiece = IsSlideTailNote(note);
        // Held notes block the finger for their duration, others for one tick. That single tick
        // still catches a second note of the same side at the same tick.
        bool isHeld = note.Data.Dur > ScoreDefine.DUR_DEF_NUM || isPiece || IsSlideHeadNote(note);
        // A slide piece has to start exactly when the previous note ends: after a head at tick 96
        // with a duration of 48, only 144 fits. Other notes may start then or later.
        if (isPiece ? note.Tick != side.HeldUntil : note.Tick < side.HeldUntil)
            Fail(isPiece ? "A slide has a gap" : $"The {side.Name} finger is still down", track, note);
        if (isPiece && track == side.HeldLane)
            Fail("A slide stays on its lane", track, note);
        (side.HeldUntil, side.HeldLane) = (note.Tick + (isHeld ? note.Data.Dur : 1), track);
    }

    double SecondsOf(int tick)
    {
        double seconds = 0;
        double tempo = score.InitialTempo;
        int last = 0;
        foreach (var change in tempos)
        {
            // A change at the requested tick itself has no effect on the time before it.
            if (change.Tick >= tick)
                break;
            seconds += Length(last, change.Tick);
            (last, tempo) = (change.Tick, change.Data.Tempo);
        }
        return seconds + Length(last, tick);

        // With 192 ticks per measure a beat has 192 / 4 = 48 ticks, so 96 ticks at tempo 120 last
        // 96 * 60 / (120 * 48) = 1 second. Reads `tempo` when called, so the loop must add a
        // stretch before it takes over the new tempo.
        double Length(int from, int to) =>
            (to - from) * 60 / (tempo * (score.TicksPerMeasure / ScoreDefine.BPM_DEF_NUM));
    }
}
