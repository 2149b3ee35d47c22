using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>The notes of a chart by kind, and the combo of a play without a miss.</summary>
readonly record struct ChartCount(int Taps, int Flicks, int Longs, int Slides, int Combo)
{
    const int StepTicks = ScoreDefine.TPB_DEF_NUM / 4; // a note that is held counts again so often

    public static ChartCount Of(MasterScore chart)
    {
        var count = new ChartCount();
        foreach (var note in chart.Tracks.Where(static track => track.Key < 16).SelectMany(static track => track.Value.Events)) count = count.With(note);
        return count;
    }

    ChartCount With(Event note)
    {
        int steps = note.Data.Dur > ScoreDefine.DUR_DEF_NUM ? note.Data.Dur / StepTicks : 0;
        int combo = Combo + (VLPatternValidator.IsSlideTailNote(note) ? Math.Max(1, steps) : 1 + steps); // a slide goes on counting
        return note switch
        {
            _ when VLPatternValidator.IsFlickNote(note) => this with { Flicks = Flicks + 1, Combo = combo },
            _ when VLPatternValidator.IsSlideHeadNote(note) || VLPatternValidator.IsSlideTailNote(note) => this with { Slides = Slides + 1, Combo = combo },
            { Data.Dur: > ScoreDefine.DUR_DEF_NUM } => this with { Longs = Longs + 1, Combo = combo },
            _ => this with { Taps = Taps + 1, Combo = combo },
        };
    }
}
