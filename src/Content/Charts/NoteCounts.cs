using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>
/// Number of judgements in a chart, by kind of note. Long notes and slides are judged again after each sixteenth for
/// which they are held.
/// </summary>
readonly record struct NoteCounts(int Taps, int Flicks, int LongNotes, int Slides)
{
    const int StepTicks = ScoreDefine.TPB_DEF_NUM / 4;

    /// <summary>The combo of a play without a miss.</summary>
    public int Combo => Taps + Flicks + LongNotes + Slides;

    public static NoteCounts FromChart(MasterScore chart)
    {
        var count = new NoteCounts();
        foreach (
            // The first 16 tracks are the lanes.
            var notes in chart
                .Tracks.Where(static track => track.Key < 16)
                .SelectMany(static track => track.Value.Events)
        )
            count = count.Add(notes);
        return count;
    }

    NoteCounts Add(Event note)
    {
        bool isSlideTail = VLPatternValidator.IsSlideTailNote(note);
        int steps = Math.Max(1, ScoreDefine.GetComboSteps(note.Data.Dur, StepTicks, isSlideTail));
        return note switch
        {
            _ when VLPatternValidator.IsFlickNote(note) => this with { Flicks = Flicks + steps },
            _ when isSlideTail || VLPatternValidator.IsSlideHeadNote(note) => this with { Slides = Slides + steps },
            { Data.Dur: > ScoreDefine.DUR_DEF_NUM } => this with { LongNotes = LongNotes + steps },
            _ => this with { Taps = Taps + steps },
        };
    }
}
