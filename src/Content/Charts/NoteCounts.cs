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
        // The first 16 tracks are the lanes.
        var notes = chart
            .Tracks.Where(static track => track.Key < 16)
            .SelectMany(static track => track.Value.Events)
            .Where(static note => !VLPatternValidator.IsRepeatedSwing(note));
        foreach (var note in notes)
            count = count.Add(note);
        return count;
    }

    NoteCounts Add(Event note)
    {
        bool isSlideTail = VLPatternValidator.IsSlideTailNote(note);
        int steps = Math.Max(1, ScoreDefine.GetComboSteps(note.Data.Dur, StepTicks, isSlideTail));
        if (VLPatternValidator.IsFlickNote(note))
            return this with { Flicks = Flicks + steps };
        if (isSlideTail || VLPatternValidator.IsSlideHeadNote(note))
            return this with { Slides = Slides + steps };
        if (note.Data.Dur > ScoreDefine.DUR_DEF_NUM)
            return this with { LongNotes = LongNotes + steps };
        return this with { Taps = Taps + steps };
    }
}
