using Velmora.Data.Charts;
using static Velmora.KDJudgementDebugData;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// The judges of notes that are held. Their steps of combo lie on ticks of the chart, so that neither a late start nor
/// a slow frame changes their number. The end is judged once more, and gives none.
/// </summary>
partial class VLScorePlayer
{
    float ticksPerComboStep;

    /// <summary>The window of a good hit in ticks: how early one may let go.</summary>
    uint GoodTicks => TimeSection.CalcTimeToTick(GetTimeWindow(ENUM_JUDGEMENT_GOOD));

    void Judge_Long(VLScoreEvent note)
    {
        uint track = note.TranslatedTrackIdx;
        if (note.State == eNoteState.Waiting)
            JudgeHit(note, input.GetPressMsTime(track), eNoteState.Held);
        else if (GetHitSource(note) != HitSource.Player || input.IsPressing(track))
            ContinueHold(note);
        else if (CurTick + GoodTicks > note.EndTick)
            EndHold(note);
        else
            Break(note);
    }

    /// <summary>A hold during which the finger must keep moving. It may leave in the last fifth.</summary>
    void Judge_Vibrato(VLScoreEvent note)
    {
        uint track = GetSubTouchIndexByTrackIndex(note.TranslatedTrackIdx);
        if (note.State == eNoteState.Waiting)
        {
            JudgeHit(note, inputSub.GetPressMsTime(track), eNoteState.Held);
            if (note.State == eNoteState.Broken)
                m_JudgeDebug.Add(eJudgementBreak.Vibrato_FirstBreak);
        }
        else if (GetHitSource(note) != HitSource.Player)
            ContinueHold(note);
        else if (!inputSub.IsPressing(track))
        {
            if (CurTick + 0.2f * note.Duration > note.EndTick)
                EndHold(note);
            else
                Break(note, eJudgementBreak.Vibrato_TouchOut);
        }
        else if (inputSub.GetLastMoveScalarByTrack(track) < CONST_TOUCH_MOVEMENTSCALAR_THRESHOULD)
            Break(note, eJudgementBreak.Vibrato_Scalar);
        else
            ContinueHold(note);
    }

    void ContinueHold(VLScoreEvent note)
    {
        if (CurTick > note.EndTick)
            EndHold(note);
        else if (CurTick > note.Tick)
            AddComboSteps(note, GetComboSteps(note, CurTick - note.Tick));
    }

    /// <summary>Who has come so far gets the whole note.</summary>
    void EndHold(VLScoreEvent note)
    {
        AddComboSteps(note, Math.Max(1, GetComboSteps(note, note.Duration)));
        PlayJudgement(note, note.FirstNote.Judgement, eNoteState.Ended, steps: 0);
    }

    int GetComboSteps(VLScoreEvent note, uint ticks) =>
        ScoreDefine.GetComboSteps((int)ticks, ticksPerComboStep, isSlideTail: note.PrevNote != null);

    void AddComboSteps(VLScoreEvent note, int dueSteps)
    {
        for (int step = note.ComboSteps; step < dueSteps; step++)
            PlayJudgement(note, note.FirstNote.Judgement, eNoteState.Held);
    }

    void Break(VLScoreEvent note, eJudgementBreak reason)
    {
        m_JudgeDebug.Add(reason);
        Break(note);
    }

    /// <summary>A shield turns it into a good end.</summary>
    void Break(VLScoreEvent note) => PlayJudgement(note, ENUM_JUDGEMENT_BREAK, eNoteState.Ended, steps: 0);
}
