using Velmora.Content.Songs;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>
/// Lays a chart on the tracks of the game: which one a key plays depends on the lines that its side shows.
/// </summary>
sealed class ChartBuilder
{
    const int MusicTrack = 16;
    const int StarTrack = 17;
    const int LessonTrack = 21;
    const int GuideTrack = 22;
    const int EffectTrack = 31;
    const int FirstMove = 101;
    const ushort Music = 1;

    // The first track of each set of lanes.
    const int Forward = 0;
    const int Backward = 6;
    const int Centre = 12;

    readonly MasterScore score = new();
    readonly double swing;
    readonly int[] sides; // the set that each side shows

    ChartBuilder(Chart chart, Score song)
    {
        swing = song.Swing;
        int set = chart.Lines switch
        {
            4 => Centre,
            6 => Backward,
            _ => Forward,
        };
        sides = [set, set];
    }

    public static MasterScore Build(Chart chart, Score song)
    {
        var builder = new ChartBuilder(chart, song);
        builder.Begin(chart, song);
        var (strokes, cues) = (
            chart.Strokes.ToLookup(static stroke => stroke.Step),
            chart.Cues.ToLookup(static cue => cue.Step)
        );
        foreach (
            int step in strokes
                .Select(static moment => moment.Key)
                .Union(cues.Select(static moment => moment.Key))
                .Order()
        )
        {
            foreach (var cue in cues[step])
                builder.Add(cue);
            builder.Add([.. strokes[step]]);
        }
        foreach (var track in builder.score.Tracks.Values)
            track.Sort();
        return builder.score;
    }

    void Begin(Chart chart, Score song)
    {
        int bars = (chart.Bars ?? song.Sections.Sum(static section => section.Bars)) + 1; // the last sound may ring on
        score.InitialTempo = (float)song.Tempo;
        score.PlayTick = (uint)(bars * Song.BarTicks);
        score.PlayTime = (float)(bars * Song.BarTicks * 60 / (Song.BeatTicks * song.Tempo));
        score.Instruments[Music] = new()
        {
            InsNo = Music,
            Streamed = true,
            Name = chart.Song + ".opus",
        };
        TrackOf(MusicTrack)
            .Events.Add(
                new()
                {
                    Type = EventType.Tempo,
                    Data = new() { Tempo = score.InitialTempo },
                }
            );
        AddNote(MusicTrack, 0, 0, chart.Lines, Music);
    }

    void Add(List<Stroke> moment)
    {
        foreach (var stroke in moment)
        {
            int step = stroke.Step;
            foreach (var (i, piece) in stroke.Pieces.Index())
            {
                AddNote(
                    LaneOf(piece.Key),
                    step,
                    piece.Steps,
                    stroke.Kind == StrokeKind.Slide ? Math.Min(i, 1) + 1 : AttributeOf(stroke)
                );
                step += piece.Steps;
            }
        }
        // Both sides may turn at once.
        var swings = moment
            .Where(static stroke => stroke.IsSwing)
            .Select(stroke => (Side: SideOf(stroke.Pieces[0].Key), Attribute: AttributeOf(stroke)))
            .ToList();
        foreach (var (side, attribute) in swings)
            sides[side] =
                attribute is 20 or 40 ? Backward - sides[side]
                : sides[side] == Centre ? Forward
                : Centre;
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
            AddNote(StarTrack + cue.Name[^1] - '1', cue.Step, 0, FirstMove + cue.Value - 1);
    }

    /// <summary>The gesture in tens, and the lane within its side.</summary>
    void AddGuide(int step, int key, int gesture)
    {
        int side = SideOf(key);
        int lane = sides[side] == Centre ? LaneOf(key) - Centre - 2 * side : key % 3;
        AddNote(GuideTrack + side, step, 0, gesture * 10 + lane);
    }

    static int SideOf(int key) => key / 3;

    /// <summary>Four lines have two for a hand: its outer keys share the outer one.</summary>
    int LaneOf(int key) =>
        sides[SideOf(key)] == Centre
            ? Centre
                + key switch
                {
                    < 2 => 0,
                    2 => 1,
                    3 => 2,
                    _ => 3,
                }
            : sides[SideOf(key)] + key;

    int AttributeOf(Stroke stroke)
    {
        bool isCentre = sides[SideOf(stroke.Pieces[0].Key)] == Centre;
        return stroke.Kind switch
        {
            StrokeKind.Vibrato => 9,
            StrokeKind.FlickLeft => 10,
            StrokeKind.FlickUp => 30,
            StrokeKind.FlickRight => 50,
            // Outwards a side swings, inwards both go to the centre, and from there outwards again.
            StrokeKind.SwingLeft => stroke.IsLeft && !isCentre ? 20 : 60,
            StrokeKind.SwingRight => stroke.IsLeft || isCentre ? 70 : 40,
            _ => 0,
        };
    }

    void AddNote(int track, int step, int steps, int attribute, ushort instrument = 0)
    {
        int from = TickOf(step);
        int to = TickOf(step + steps);
        TrackOf(track)
            .Events.Add(
                new()
                {
                    Tick = from,
                    Type = EventType.Note,
                    Data = new()
                    {
                        Ins = instrument,
                        Vel = ScoreDefine.VOLUME_DEF_NUM,
                        Pan = ScoreDefine.PAN_CENTER_NUM,
                        Attr = (byte)attribute,
                        Dur = steps == 0 ? (ushort)ScoreDefine.DUR_DEF_NUM : checked((ushort)(to - from)),
                    },
                }
            );
    }

    /// <summary>Notes lie where the song's swing puts its sixteenths.</summary>
    int TickOf(int step) => Arranger.Swung(step * Chart.StepTicks, swing);

    Track TrackOf(int index)
    {
        if (!score.Tracks.TryGetValue(index, out var track))
            score.Tracks[index] = track = new();
        return track;
    }
}
