using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// Judges the notes in each frame: selects the notes, compares them with the touches, and applies the judgements.
partial class VLScorePlayer
{
    readonly bool[] judgedTracks = new bool[ENUM_SCORE_PLAY_TRACKNUM];

    void UpdateJudgement()
    {
        Array.Clear(judgedTracks);
        int judged = 0;
        for (var node = playNotes.First; node != null && node.Value.Tick <= CurTick + ENUM_SCORE_PLAY_FAR_TICK; )
        {
            var note = node.Value;
            var next = node.Next;
            Change_ChangeNote2Side(note);
            if (judgedTracks[note.TrackIdx])
            {
                // In each frame, only one note per track is judged.
                if (judged >= PlayTrackCnt)
                    break;
            }
            else if (!note.IsInactive)
            {
                if (IsHiddenByLaneChange(note))
                    BreakSlide(note);
                else
                {
                    judged++;
                    Judge(note);
                    bool isMissed = note.JudgementSelf && note.SyncTime == NoSyncTime;
                    if (!isMissed) // A missed note leaves the press to the next one.
                    {
                        judgedTracks[note.TrackIdx] = true;
                        if (note.IsHitEnd && note.NoteType != eNoteType.Vibrato && CheckNoteSideGearStatus(note))
                            DisableSubTrack(note);
                    }
                }
                if (note.IsInactive && note.NoteType == eNoteType.Single)
                {
                    playNotes.Remove(node);
                    ViewNotes.Remove(note);
                }
            }
            node = next;
        }
        ReportFinalNote();
    }

    /// <summary>Notifies the rules once the final note is over, even if only because its slide broke earlier.</summary>
    void ReportFinalNote()
    {
        if (isFinalNoteReported || finalNote is not { IsInactive: true })
            return;
        isFinalNoteReported = true;
        program.OnFinalNoteJudged(m_BreakCount == 0);
    }

    /// <summary>Whether the gear currently shows the lanes of the note.</summary>
    public bool CheckNoteSideGearStatus(VLScoreEvent note) =>
        note.NoteSide == m_LeftGearState
        || note.NoteSide == m_RightGearState
        || note.NoteSide == m_CenterLeftGearState
        || note.NoteSide == m_CenterRightGearState;

    void Judge(VLScoreEvent note)
    {
        switch (note.NoteType)
        {
            case eNoteType.Single:
                Judge_Single(note);
                break;
            case eNoteType.SingleLong:
                Judge_Long(note);
                break;
            case eNoteType.LinkHead or eNoteType.LinkTail:
                Judge_Slide(note);
                break;
            case eNoteType.Vibrato:
                Judge_Vibrato(note);
                break;
        }
    }

    /// <summary>
    /// Whether the gear has changed its lanes at the tick of the note or later, so that the note could not be hit.
    /// </summary>
    bool IsHiddenByLaneChange(VLScoreEvent note)
    {
        uint changeTick = note.IsLeftSide
            ? m_Renderer.GetLeftGearLineChangeTick()
            : m_Renderer.GetRightGearLineChangeTick();
        return note.Tick <= changeTick;
    }

    /// <summary>Enables the measuring of flicks and vibratos where a lane has just been touched.</summary>
    void EnableSubTracks()
    {
        for (uint track = 0; track < ENUM_SCORE_PLAY_TRACKNUM; track++)
            if (input.IsPressIn(track))
                inputSub.EnableTrack(GetSubTouchIndexByTrackIndex(track), true);
    }

    /// <summary>
    /// Stops the measuring of flicks and vibratos after a note is over, so that its touch does not hit another note. If
    /// a touch has just begun, it may already be meant for the next note.
    /// </summary>
    void DisableSubTrack(VLScoreEvent note)
    {
        uint track = GetSubTouchIndexByTrackIndex(note.TranslatedTrackIdx);
        bool isHitTap = note.NoteType == eNoteType.Single && note.IsHitEnd;
        bool isForNextNote = inputSub.IsPressStart(track) && !isHitTap;
        if (!isForNextNote)
            inputSub.EnableTrack(track, false);
    }

    void Judge_Single(VLScoreEvent note)
    {
        uint track = note.TranslatedTrackIdx;
        long? hitMs = note.IsDirectionNote
            ? inputSub.GetFlickMsTime(GetSubTouchIndexByTrackIndex(track), note.NoteDirection)
            : input.GetPressMsTime(track);
        JudgeHit(note, hitMs, eNoteState.Ended);
    }

    /// <summary>Judges a tap, or the start of a held note.</summary>
    void JudgeHit(VLScoreEvent note, long? hitMs, eNoteState next) =>
        PlayJudgement(note, JudgeTime(note, hitMs, GetHitSource(note)), next);

    /// <summary>
    /// Returns the judgement for a press, compared with the moment at which the note is heard. Returns
    /// <see cref="VLDefine.ENUM_JUDGEMENT_NONE"/> if the press is too early or there is none.
    /// </summary>
    /// <param name="sync">By how many milliseconds the press was late.</param>
    int CalculateJudgement(long eventMs, long? pressMs, out long sync)
    {
        bool isPressTooLate = pressMs is { } time && IsTooLate(eventMs, time);
        // Look for a hit first. After a slow frame, it is only known when the time of the note is already over.
        if (pressMs != null && !isPressTooLate)
        {
            sync = GetDelay(eventMs, pressMs.Value);
            long distance = Math.Abs(sync);
            if (distance <= GetTimeWindow(ENUM_JUDGEMENT_AWESOMEPERFECT))
                return ENUM_JUDGEMENT_AWESOMEPERFECT;
            if (distance <= GetTimeWindow(ENUM_JUDGEMENT_AWESOME))
                return ENUM_JUDGEMENT_AWESOME;
            if (distance <= GetTimeWindow(ENUM_JUDGEMENT_GOOD))
                return ENUM_JUDGEMENT_GOOD;
        }
        sync = NoSyncTime;
        // A press since the previous frame may be a flick, which the next frame recognizes.
        if (!isPressTooLate && !IsMissed(eventMs, PreviousMsTime))
            return ENUM_JUDGEMENT_NONE;
        return program.CheckGoodShieldBreak() ? ENUM_JUDGEMENT_GOOD : ENUM_JUDGEMENT_BREAK;
    }

    /// <summary>Whether a press comes too late to hit a note. It is then meant for the next one.</summary>
    /// <param name="eventMs">Time of the note in milliseconds.</param>
    /// <param name="pressMs">Time of the press in milliseconds of the play.</param>
    public bool IsTooLate(long eventMs, long pressMs) =>
        IsMissed(eventMs, pressMs) || GetDelay(eventMs, pressMs) > GetTimeWindow(ENUM_JUDGEMENT_GOOD);

    /// <summary>Returns by how many milliseconds a press is later than the moment at which a note is heard.</summary>
    long GetDelay(long eventMs, long pressMs) => pressMs + Calibration - (eventMs + ScoreSound.OutputLatencyMs);

    /// <summary>Returns the maximum distance between a press and the note for a judgement, in milliseconds.</summary>
    int GetTimeWindow(int judgement) => m_JudgementList[judgement].MsTimeDelta;

    /// <summary>Whether a note that has not been hit counts as missed at a time of the play.</summary>
    bool IsMissed(long eventMs, long ms) => eventMs + GetTimeWindow(ENUM_JUDGEMENT_BREAK) < ms + Calibration;

    /// <summary>
    /// Applies a judgement to a note: sets its next state and counts the combo steps. A break ends the whole slide of
    /// the note.
    /// </summary>
    void PlayJudgement(VLScoreEvent note, int judgement, eNoteState next, int steps = 1)
    {
        if (judgement == ENUM_JUDGEMENT_NONE || note.IsInactive)
            return;
        if (judgement == ENUM_JUDGEMENT_BREAK && program.CheckGoodShieldBreak())
            judgement = ENUM_JUDGEMENT_GOOD;
        note.Judgement = m_NowJudgement = judgement;
        if (judgement == ENUM_JUDGEMENT_BREAK)
            BreakSlide(note);
        else
        {
            note.State = next;
            note.ComboSteps += steps;
        }

        bool isVisible = CheckNoteSideGearStatus(note);
        if (isVisible)
        {
            program.CheckJudgementBoost(note);
            if (program.CheckShieldBreak())
                m_Renderer.OnShieldBreak(true, note.NoteSide, note.TrackIdx);
            Count(note, (uint)steps);
            program.OnUpdateJudgment(this, note);
        }
        m_Renderer.OnUpdateJudgement(this, note);
    }

    /// <summary>Marks the note and its whole slide as broken, except for notes that were hit completely.</summary>
    static void BreakSlide(VLScoreEvent note)
    {
        for (var current = note.FirstNote; current != null; current = current.NextNote)
            if (!current.IsHitEnd)
                current.State = eNoteState.Broken;
    }
}
