namespace Velmora.Data.Charts;

// Checks whether a player can play a chart from start to end, with one finger on each side of the screen.
partial class VLPatternValidator
{
    /// <summary>
    /// Track whose events start the music and set the tempo and the lanes. The tracks before it contain notes.
    /// </summary>
    const int MusicTrack = 16;

    /// <summary>
    /// Attributes of the notes that turn one side from forward to backward or the other way round.
    /// </summary>
    const int LeftSwing = 20;
    const int RightSwing = 40;

    /// <summary>
    /// Attributes of flicks to the left and to the right. A pair of them, one on each side, moves both sides into or
    /// out of the center.
    /// </summary>
    const int CenterFlickLeft = 60;
    const int CenterFlickRight = 70;

    /// <summary>
    /// Time in seconds after a swing in which its side has no notes, so that players can see the new lanes.
    /// </summary>
    const double SwingSeconds = 0.35;

    readonly List<Event> tempos =
    [
        .. score
            .Tracks.Values.SelectMany(static track => track.Events)
            .Where(static chartEvent => chartEvent.Type == EventType.Tempo)
            .OrderBy(static chartEvent => chartEvent.Tick),
    ];

    /// <summary>
    /// The set of lanes that a side shows, which depends on how it is turned. Charts count the lanes of both sides: 2
    /// when forward, 6 when backward, and 4 in the center. The forward set has further tracks for slides.
    /// </summary>
    enum LaneSet
    {
        Forward,
        Backward,
        Center,
    }

    /// <summary>State of the left or the right side of the screen while the chart is checked.</summary>
    /// <param name="forwardTrack">First of the three tracks that this side shows when it is turned forward.</param>
    /// <param name="backwardTrack">First of the three tracks that this side shows when it is turned backward.</param>
    /// <param name="centerTrack">First of the two tracks that this side shows in the center.</param>
    sealed class Side(string name, int forwardTrack, int backwardTrack, int centerTrack, int swingAttribute)
    {
        public string Name => name;

        /// <summary>Attribute of the notes that swing this side.</summary>
        public int SwingAttribute => swingAttribute;
        public LaneSet LaneSet { get; set; }

        /// <summary>Time in seconds from which a player can hit notes of this side again after a swing.</summary>
        public double ReadyAt { get; set; }

        /// <summary>Tick at which the finger that holds a note becomes free.</summary>
        public int HeldUntil { get; set; }

        /// <summary>Track of the latest note, or -1 before the first one.</summary>
        public int LastTrack { get; set; } = -1;

        /// <summary>
        /// Returns the set of lanes that a track belongs to, or null if it belongs to the other side.
        /// </summary>
        public LaneSet? FindLaneSet(int track)
        {
            if (track >= forwardTrack && track < forwardTrack + 3)
                return LaneSet.Forward;
            if (track >= backwardTrack && track < backwardTrack + 3)
                return LaneSet.Backward;
            if (track >= centerTrack && track < centerTrack + 2)
                return LaneSet.Center;
            return null;
        }
    }

    /// <summary>
    /// Checks that the chart starts with a tempo, the music and its lanes, and ends no sooner than one measure after
    /// its last sound.
    /// </summary>
    public void CheckBeginningAndEnd()
    {
        var start = score.Tracks.TryGetValue(MusicTrack, out var track)
            ? track.Events.Where(static chartEvent => chartEvent.Tick == 0).ToList()
            : [];
        if (!start.Exists(static chartEvent => chartEvent.Type == EventType.Tempo))
            onFailAction("The chart has no tempo at its start.");
        if (
            !start.Exists(static chartEvent =>
                chartEvent is { Type: EventType.Note, Data: { Ins: 1, Attr: 2 or 4 or 6 } }
            )
        )
            onFailAction("The chart does not start the music with 2, 4 or 6 lanes.");
        if (!score.Instruments.TryGetValue(1, out var music) || music.Name == "")
            onFailAction("The chart has no music.");
        int lastSound = score
            .Tracks.Values.SelectMany(GetNotes)
            .Select(static note => note.Tick + note.Data.Dur)
            .DefaultIfEmpty()
            .Max();
        int end = lastSound + score.TicksPerMeasure;
        if (score.PlayTick < end || score.PlayTime < ToSeconds(end))
            onFailAction($"The chart ends before tick {end}, a measure after its last sound.");
    }

    /// <summary>
    /// Checks all notes in the order of play: each must lie on a lane that is visible at that moment, and a finger must
    /// be free for it. Does not consider repeated swings, which players only see after a miss.
    /// </summary>
    public void CheckPlayable()
    {
        Side left = new("left", forwardTrack: 0, backwardTrack: 6, centerTrack: 12, swingAttribute: LeftSwing);
        Side right = new("right", forwardTrack: 3, backwardTrack: 9, centerTrack: 14, swingAttribute: RightSwing);
        int laneCount =
            score
                .Tracks.GetValueOrDefault(MusicTrack)
                ?.Events.Find(static chartEvent => chartEvent is { Type: EventType.Note, Tick: 0 })
                ?.Data.Attr
            ?? 2;
        left.LaneSet = right.LaneSet = laneCount switch
        {
            4 => LaneSet.Center,
            6 => LaneSet.Backward,
            _ => LaneSet.Forward,
        };

        var chords = score
            .Tracks.Where(static entry => entry.Key < MusicTrack)
            .SelectMany(static entry => GetNotes(entry.Value).Select(note => (Track: entry.Key, Note: note)))
            .Where(static entry => !IsRepeatedSwing(entry.Note))
            .GroupBy(static entry => entry.Note.Tick)
            .OrderBy(static chord => chord.Key);
        foreach (var chord in chords)
        {
            var notes = chord.ToList();
            foreach (var (track, note) in notes)
                CheckFinger(left.FindLaneSet(track) != null ? left : right, track, note);
            if (notes.Count > 1 && left.LaneSet != right.LaneSet)
                Fail("Two notes at once are on different sets of lanes", notes[0].Track, notes[0].Note);
            foreach (var (track, note) in notes)
                CheckSwing(track, note);
            int centerFlick = notes.FindIndex(static entry =>
                entry.Note.Data.Attr is CenterFlickLeft or CenterFlickRight
            );
            if (centerFlick >= 0)
                CheckCenterMove(notes[centerFlick].Track, notes[centerFlick].Note, notes);
        }

        void CheckSwing(int track, Event note)
        {
            if (note.Data.Attr is not (LeftSwing or RightSwing))
                return;
            var side = note.Data.Attr == left.SwingAttribute ? left : right;
            if (side.FindLaneSet(track) == null || side.LaneSet == LaneSet.Center)
                Fail($"The {side.Name} side can't swing here", track, note);
            else
                Turn(side, side.LaneSet == LaneSet.Forward ? LaneSet.Backward : LaneSet.Forward, note);
        }

        void CheckCenterMove(int track, Event note, List<(int Track, Event Note)> notes)
        {
            int leftFlick = GetAttribute(left, notes);
            int rightFlick = GetAttribute(right, notes);
            var target = (left.LaneSet, right.LaneSet, leftFlick, rightFlick) switch
            {
                (LaneSet.Forward, LaneSet.Forward, CenterFlickRight, CenterFlickLeft) => LaneSet.Center,
                (LaneSet.Center, LaneSet.Center, CenterFlickLeft, CenterFlickRight) => LaneSet.Forward,
                _ => (LaneSet?)null,
            };
            if (target is not { } next)
            {
                Fail("The sides can't move into or out of the center here", track, note);
                return;
            }
            Turn(left, next, note);
            Turn(right, next, note);
        }

        void Turn(Side side, LaneSet next, Event note)
        {
            side.LaneSet = next;
            side.ReadyAt = ToSeconds(note.Tick) + SwingSeconds;
        }

        static int GetAttribute(Side side, List<(int Track, Event Note)> notes) =>
            notes.Find(entry => side.FindLaneSet(entry.Track) != null).Note?.Data.Attr ?? 0;
    }

    void CheckFinger(Side side, int track, Event note)
    {
        // Taps and slides (up to 2), vibratos (9), and the directions of flicks.
        if (note.Data.Attr is not (<= 2 or 9 or 10 or 20 or 30 or 40 or 50 or 60 or 70))
            Fail($"The attribute {note.Data.Attr} is unknown", track, note);
        if (side.FindLaneSet(track) != side.LaneSet)
            Fail($"The {side.Name} side does not show this lane", track, note);
        if (ToSeconds(note.Tick) < side.ReadyAt)
            Fail($"The {side.Name} side is still turning", track, note);

        bool isSlideTail = IsSlideTailNote(note);
        bool isHeld = note.Data.Dur > ScoreDefine.DUR_DEF_NUM || isSlideTail || IsSlideHeadNote(note);
        if (isSlideTail && note.Tick != side.HeldUntil)
            Fail("A slide has a gap", track, note);
        if (!isSlideTail && note.Tick < side.HeldUntil)
            Fail($"The {side.Name} finger is still down", track, note);
        if (isSlideTail && track == side.LastTrack)
            Fail("A slide stays on its lane", track, note);
        side.HeldUntil = note.Tick + (isHeld ? note.Data.Dur : 1);
        side.LastTrack = track;
    }

    double ToSeconds(int tick)
    {
        double seconds = 0;
        double tempo = score.InitialTempo;
        int lastTick = 0;
        foreach (var change in tempos)
        {
            if (change.Tick >= tick)
                break;
            seconds += GetLength(lastTick, change.Tick);
            lastTick = change.Tick;
            tempo = change.Data.Tempo;
        }
        return seconds + GetLength(lastTick, tick);

        // The seconds between two ticks at the current tempo.
        double GetLength(int from, int to) =>
            (to - from) * 60 / (tempo * (score.TicksPerMeasure / ScoreDefine.BPM_DEF_NUM));
    }
}
