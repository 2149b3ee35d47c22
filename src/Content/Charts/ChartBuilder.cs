using Orrik.Foundation;
using Velmora.Content.Songs;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>
/// Converts a chart to the format that the game plays. The track of a note depends on its key and on the lanes that
/// its side shows at that time.
/// </summary>
sealed class ChartBuilder
{
    const int MusicTrack = 16;
    const int StarTrack = 17;
    const int LessonTrack = 21;
    const int GuideTrack = 22;
    const int EffectTrack = 31;

    /// <summary>Attribute of the first dance move; the others follow it.</summary>
    const int FirstMoveAttribute = 101;

    /// <summary>Number of the instrument that plays the song's audio file.</summary>
    const ushort MusicInstrument = 1;

    // The first track of each set of lanes: six tracks in total when forward or backward, and four in the center.
    const int Forward = 0;
    const int Backward = 6;
    const int Center = 12;

    readonly MasterScore score = new();
    readonly double swingPercent;

    /// <summary>The sets of lanes that the left and the right side show, each given by its first track.</summary>
    readonly int[] laneSets;

    ChartBuilder(Chart chart, Score song)
    {
        swingPercent = song.Swing;
        int set = chart.LaneCount switch
        {
            4 => Center,
            6 => Backward,
            _ => Forward,
        };
        laneSets = [set, set];
    }

    public static MasterScore Build(Chart chart, Score song)
    {
        var builder = new ChartBuilder(chart, song);
        builder.Begin(chart, song);
        var notes = chart.Notes.ToLookup(static note => note.Step);
        var cues = chart.Cues.ToLookup(static cue => cue.Step);
        var steps = notes.Select(static group => group.Key).Union(cues.Select(static group => group.Key)).Order();
        foreach (int step in steps)
        {
            foreach (var cue in cues[step])
                builder.Add(cue);
            builder.Add([.. notes[step]]);
            if (notes[step].Any(static note => note.IsSwing))
                builder.RepeatSwings(step, chart.Notes);
        }
        foreach (var track in builder.score.Tracks.Values)
            track.Sort();
        return builder.score;
    }

    void Begin(Chart chart, Score song)
    {
        // One more bar lets the last sound fade out.
        int bars = (chart.Bars ?? song.Sections.Sum(static section => section.Bars)) + 1;
        score.InitialTempo = (float)song.Tempo;
        score.PlayTick = (uint)(bars * Song.BarTicks);
        score.PlayTime = (float)(bars * Song.BarTicks * 60 / (Song.BeatTicks * song.Tempo));
        score.Instruments[MusicInstrument] = new()
        {
            InsNo = MusicInstrument,
            Streamed = true,
            Name = chart.Song + ".opus",
        };
        GetOrAddTrack(MusicTrack)
            .Events.Add(
                new()
                {
                    Type = EventType.Tempo,
                    Data = new() { Tempo = score.InitialTempo },
                }
            );
        // The game reads the number of lanes at the start from the attribute of the note that starts the music.
        AddNote(MusicTrack, step: 0, steps: 0, attribute: chart.LaneCount, MusicInstrument);
    }

    void Add(List<ChartNote> notes)
    {
        foreach (var note in notes)
        {
            int step = note.Step;
            foreach (var (index, segment) in note.Segments.Index())
            {
                // The first lane of a slide has the attribute 1, the others have 2.
                int attribute = note.Kind == ChartNoteKind.Slide ? Math.Min(index, 1) + 1 : GetAttribute(note);
                AddNote(GetTrackIndex(segment.Key), step, segment.Steps, attribute);
                step += segment.Steps;
            }
        }
        // If both sides swing at once, both attributes depend on the lanes before the swing, so change the lanes last.
        var swings = notes
            .Where(static note => note.IsSwing)
            .Select(note => (Side: GetSide(note.Segments[0].Key), Attribute: GetAttribute(note)))
            .ToList();
        foreach (var (side, attribute) in swings)
            laneSets[side] = GetSetAfterSwing(laneSets[side], attribute);
    }

    /// <summary>Returns the set of lanes that a side shows after a swing.</summary>
    static int GetSetAfterSwing(int set, int attribute)
    {
        if (attribute is 20 or 40)
            return set == Forward ? Backward : Forward;
        return set == Center ? Forward : Center;
    }

    /// <summary>
    /// Adds ways back to the current lanes until the next swing of the chart. Without them, players who have missed a
    /// swing would see no notes until the chart returns to the lanes that they still have.
    /// </summary>
    void RepeatSwings(int swingStep, IReadOnlyList<ChartNote> notes)
    {
        int end =
            notes.Where(note => note.IsSwing && note.Step > swingStep).Min(static note => (int?)note.Step)
            ?? notes.Max(static note => note.Step);
        // The first two come after a bar each, because a way back from the center can take two swings. Each one that is
        // missed costs HP, so leave more time before the others.
        int earliest = swingStep + Chart.BarSteps;
        for (int i = 0; earliest + Chart.BarSteps <= end; i++)
        {
            // The lanes need a moment to turn, so choose the eighth with the longest pause after it.
            var eighths = Enumerable.Range(0, 8).Select(index => earliest + index * Chart.BeatSteps / 2);
            int step = eighths.Where(eighth => eighth + Chart.BarSteps <= end).MaxBy(GetPause);
            AddWaysBack(step);
            earliest = step + (i == 0 ? 1 : 4) * Chart.BarSteps;
        }

        int GetPause(int step) => notes.Where(note => note.Step > step).Min(static note => note.Step) - step;
    }

    /// <summary>
    /// Adds swings on all lanes that the chart doesn't use at the moment. They lead to the lanes that it uses, or from
    /// the center to the lanes in between.
    /// </summary>
    void AddWaysBack(int step)
    {
        if (laneSets[0] == Center)
        {
            // The game moves them to the backward lanes if a side shows these.
            AddRepeatedSwing(Forward + 1, 70);
            AddRepeatedSwing(Forward + 4, 60);
            return;
        }
        AddRepeatedSwing(Center + 1, 60);
        AddRepeatedSwing(Center + 2, 70);
        AddRepeatedSwing((laneSets[0] == Forward ? Backward : Forward) + 1, 20);
        AddRepeatedSwing((laneSets[1] == Forward ? Backward : Forward) + 4, 40);

        void AddRepeatedSwing(int track, int attribute) =>
            AddNote(track, step, steps: 0, attribute, velocity: ScoreDefine.RepeatedSwingVelocity);
    }

    void Add(Cue cue)
    {
        if (cue.IsEffect)
            AddNote(EffectTrack, cue.Step, cue.Value, (int)Enum.Parse<EffectorType>(cue.Name));
        else if (cue.IsLesson)
            AddNote(LessonTrack, cue.Step, 0, cue.Value);
        else if (cue.IsGuide)
            AddGuide(cue.Step, Chart.Keys.IndexOf(cue.Name[^1]), cue.Value);
        else
            AddNote(StarTrack + cue.Name[^1] - '1', cue.Step, 0, FirstMoveAttribute + cue.Value - 1);
    }

    /// <summary>
    /// Adds a hand that demonstrates a key. The tens of the attribute are the gesture, its units are the lane within
    /// the side.
    /// </summary>
    void AddGuide(int step, int key, int gesture)
    {
        int side = GetSide(key);
        int lane = laneSets[side] == Center ? GetTrackIndex(key) - Center - 2 * side : key % 3;
        AddNote(GuideTrack + side, step, 0, gesture * 10 + lane);
    }

    static int GetSide(int key) => key / 3;

    /// <summary>
    /// Returns the track that a key plays at the moment. In the center, each side has only two lanes, so its two outer
    /// keys play the same one.
    /// </summary>
    int GetTrackIndex(int key)
    {
        int set = laneSets[GetSide(key)];
        if (set != Center)
            return set + key;
        int lane = key switch
        {
            < 2 => 0,
            2 => 1,
            3 => 2,
            _ => 3,
        };
        return Center + lane;
    }

    int GetAttribute(ChartNote note)
    {
        bool isCenter = laneSets[GetSide(note.Segments[0].Key)] == Center;
        return note.Kind switch
        {
            ChartNoteKind.Vibrato => 9,
            ChartNoteKind.FlickLeft => 10,
            ChartNoteKind.FlickUp => 30,
            ChartNoteKind.FlickRight => 50,
            // 20 and 40 swing the left or right side to its other lanes. 60 and 70 switch both sides into or out of
            // the center.
            ChartNoteKind.SwingLeft => note.IsLeft && !isCenter ? 20 : 60,
            ChartNoteKind.SwingRight => note.IsLeft || isCenter ? 70 : 40,
            _ => 0,
        };
    }

    void AddNote(
        int track,
        int step,
        int steps,
        int attribute,
        ushort instrument = 0,
        byte velocity = ScoreDefine.VOLUME_DEF_NUM
    )
    {
        int from = GetTick(step);
        int to = GetTick(step + steps);
        GetOrAddTrack(track)
            .Events.Add(
                new()
                {
                    Tick = from,
                    Type = EventType.Note,
                    Data = new()
                    {
                        Ins = instrument,
                        Vel = velocity,
                        Pan = ScoreDefine.PAN_CENTER_NUM,
                        Attr = (byte)attribute,
                        Dur = steps == 0 ? (ushort)ScoreDefine.DUR_DEF_NUM : checked((ushort)(to - from)),
                    },
                }
            );
    }

    /// <summary>Returns the tick of a step, shifted by the song's swing rhythm as its notes are.</summary>
    int GetTick(int step) => Arranger.GetSwungTick(step * Chart.StepTicks, swingPercent);

    Track GetOrAddTrack(int index) => score.Tracks.GetOrAdd(index, static _ => new());
}
