using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>How often the notes of a chart are judged, by kind.</summary>
readonly record struct ChartCount(int Taps, int Flicks, int Longs, int Slides)
{
    const int TicksOfStep = ScoreDefine.TPB_DEF_NUM / 4;

    /// <summary>That of a play without a miss.</summary>
    public int Combo => Taps + Flicks + Longs + Slides;

    public static ChartCount Of(MasterScore chart)
    {
        var count = new ChartCount();
        foreach (
            var note in chart
                .Tracks.Where(static track => track.Key < 16)
                .SelectMany(static track => track.Value.Events)
        )
            count = count.With(note);
        return count;
    }

    ChartCount With(Event note)
    {
        bool isSlideTail = VLPatternValidator.IsSlideTailNote(note);
        int steps = Math.Max(1, ScoreDefine.StepsAfter(note.Data.Dur, TicksOfStep, isSlideTail));
        return note switch
        {
            _ when VLPatternValidator.IsFlickNote(note) => this with { Flicks = Flicks + steps },
            _ when isSlideTail || VLPatternValidator.IsSlideHeadNote(note) => this with { Slides = Slides + steps },
            { Data.Dur: > ScoreDefine.DUR_DEF_NUM } => this with { Longs = Longs + steps },
            _ => this with { Taps = Taps + steps },
        };
    }
}
