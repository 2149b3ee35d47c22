using Velmora.Data.Charts;
using static Velmora.KDJudgementDebugData;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// Judges held notes. Their combo steps are tied to ticks of the chart, so that neither a late start nor a slow frame
// changes their number. The end of a note is judged once more, but gives no combo step.
partial class VLScorePlayer
{
    float ticksPerComboStep;

    /// <summary>
    /// The time window of a "good" hit in ticks. The player may release a note this many ticks before its end.
    /// </summary>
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

    /// <summary>
    /// Judges a held note during which the finger must keep moving. The player may release it in its last fifth.
    /// </summary>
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

    /// <summary>Gives the combo steps that are due, and completes the note after its end.</summary>
    void ContinueHold(VLScoreEvent note)
    {
        if (CurTick > note.EndTick)
            EndHold(note);
        else if (CurTick > note.Tick)
            AddComboSteps(note, GetComboSteps(note, CurTick - note.Tick));
    }

    /// <summary>
    /// Completes a held note. It gives all its combo steps, even if the player released it slightly early.
    /// </summary>
    void EndHold(VLScoreEvent note)
    {
        AddComboSteps(note, Math.Max(1, GetComboSteps(note, note.Duration)));
        PlayJudgement(note, note.FirstNote.Judgement, eNoteState.Ended, steps: 0);
    }

    /// <summary>
    /// Returns how many combo steps a note gives in total when it has been held for a number of ticks.
    /// </summary>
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

    /// <summary>
    /// Breaks a held note. If a skill turns breaks into "good", the note ends with that judgement instead.
    /// </summary>
    void Break(VLScoreEvent note) => PlayJudgement(note, ENUM_JUDGEMENT_BREAK, eNoteState.Ended, steps: 0);
}
