using Orrik.Foundation;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>The judging of a frame: which notes are asked, when a press counts, and what a judgement does.</summary>
partial class VLScorePlayer
{
    readonly bool[] judgedTracks = new bool[ENUM_SCORE_PLAY_TRACKNUM];

    void UpdateJudgement()
    {
        Array.Clear(judgedTracks);
        for (uint track = 0; track < ENUM_SCORE_PLAY_TRACKNUM; track++)
            if (input.IsPressIn(track)) inputSub.EnableTrack(GetSubTouchIndexByTrackIndex(track), true);

        int judged = 0;
        for (var node = playNotes.First; node != null && node.Value.Tick <= CurTick + ENUM_SCORE_PLAY_FAR_TICK;)
        {
            var (note, next) = (node.Value, node.Next);
            Change_ChangeNote2Side(note);
            if (judgedTracks[note.TrackIdx])
            {
                // One note a track and frame.
                if (judged >= PlayTrackCnt) break;
            }
            else if (IsCoveredByLineChange(note))
            {
                if (note.NoteType == eNoteType.Single) playNotes.Remove(node);
            }
            else if (!note.IsInactive)
            {
                judgedTracks[note.TrackIdx] = true;
                judged++;
                bool isFinal = note == FindFinalNote();
                if (Judge(note))
                {
                    if (note.NoteType != eNoteType.Vibrato && CheckNoteSideGearStatus(note)) ReleaseSubTouch(note);
                    if (isFinal) program.OnFinalNoteJudged(m_BreakCount == 0);
                    if (note.NoteType == eNoteType.Single)
                    {
                        playNotes.Remove(node);
                        ViewNotes.Remove(note);
                    }
                }
            }
            node = next;
        }
    }

    /// <summary>Whether the note lies on lanes that the gear shows.</summary>
    public bool CheckNoteSideGearStatus(VLScoreEvent note) =>
        note.NoteSide == m_LeftGearState || note.NoteSide == m_RightGearState || note.NoteSide == m_CenterLeftGearState || note.NoteSide == m_CenterRightGearState;

    /// <summary>Judges a note once; answers whether it is finished.</summary>
    bool Judge(VLScoreEvent note) => note.NoteType switch
    {
        eNoteType.Single => note.IsDirectionNote ? Judge_SingleDirection(note) : Judge_Single(note),
        eNoteType.SingleLong => Judge_Long(note),
        eNoteType.LinkHead or eNoteType.LinkTail => Judge_Slide(note),
        eNoteType.Vibrato => Judge_Vibrato(note),
        _ => false,
    };

    /// <summary>The gear changed its lines after the note: nobody could hit it.</summary>
    bool IsCoveredByLineChange(VLScoreEvent note) =>
        note.Tick <= (note.IsLeftSide ? m_Renderer.GetLeftGearLineChangeTick() : m_Renderer.GetRightGearLineChangeTick());

    /// <summary>A finished note has used up the flick.</summary>
    void ReleaseSubTouch(VLScoreEvent note)
    {
        uint track = GetSubTouchIndexByTrackIndex(note.TranslatedTrackIdx);
        if (inputSub.IsEnabled(track)) inputSub.EnableTrack(track, false);
    }

    bool Judge_Single(VLScoreEvent note) => JudgeTap(note, input.GetPressMsTime(note.TranslatedTrackIdx));

    bool Judge_SingleDirection(VLScoreEvent note)
    {
        uint track = GetSubTouchIndexByTrackIndex(note.TranslatedTrackIdx);
        return JudgeTap(note, inputSub.IsPressing(track) && inputSub.Check_DirectionNote(track, note.NoteDirection) ? CurMsTime : null);
    }

    bool JudgeTap(VLScoreEvent note, long? pressMs)
    {
        int judgement = JudgeTime(note, pressMs, HandOf(note));
        return PlayJudgement(note, judgement, judgement == ENUM_JUDGEMENT_BREAK ? 0u : 1u, CurTick, isFinished: true);
    }

    /// <summary>How exactly a press hits the moment at which the note is heard; none when it is too early, or there is no press.</summary>
    int CalculateJudgement(long eventMs, long? pressMs, out long sync)
    {
        sync = NoSyncTime;
        if (IsMissed(eventMs)) return program.CheckGoodShieldBreak() ? ENUM_JUDGEMENT_GOOD : ENUM_JUDGEMENT_BREAK;
        if (pressMs is not { } time) return ENUM_JUDGEMENT_NONE;
        sync = time + Calibration - (eventMs + ScoreSound.HeardAfterMs);
        long distance = Math.Abs(sync);
        return distance <= Window(ENUM_JUDGEMENT_AWESOMEPERFECT) ? ENUM_JUDGEMENT_AWESOMEPERFECT
            : distance <= Window(ENUM_JUDGEMENT_AWESOME) ? ENUM_JUDGEMENT_AWESOME
            : distance <= Window(ENUM_JUDGEMENT_GOOD) ? ENUM_JUDGEMENT_GOOD
            : ENUM_JUDGEMENT_NONE;
    }

    /// <summary>In milliseconds to each side.</summary>
    int Window(int judgement) => m_JudgementList[judgement].MsTimeDelta;

    bool IsMissed(long eventMs) => eventMs + Window(ENUM_JUDGEMENT_BREAK) < CurCalibrationMsTime;

    /// <summary>Gives the note its judgement, with so many steps of combo; answers whether that finished it.</summary>
    bool PlayJudgement(VLScoreEvent note, int judgement, uint steps, uint startTick, bool isFinished)
    {
        if (judgement == ENUM_JUDGEMENT_NONE || note.IsInactive) return false;
        if (judgement == ENUM_JUDGEMENT_BREAK && program.CheckGoodShieldBreak()) judgement = ENUM_JUDGEMENT_GOOD;
        bool isBreak = judgement == ENUM_JUDGEMENT_BREAK, isLive = CheckNoteSideGearStatus(note);

        note.JudgementSelf = true;
        if (!isBreak) note.IsJudgemented = true;
        note.JudgementStartTick = startTick;
        note.JudgementLastTick = CurTick;
        note.Judgement = m_NowJudgement = judgement;
        note.AddCombo = steps;
        note.IsJudgementEnd = isFinished;
        if (note.IsLinkedNote) EndPieces(note, isBreak, isFinished);

        if (isLive)
        {
            program.CheckJudgementBoost(note);
            if (program.CheckShieldBreak()) m_Renderer.OnShieldBreak(true, note.NoteSide, note.TrackIdx);
        }
        if (isFinished && note is { IsJudgemented: true, NextNote: { } next })
        {
            next.JudgementStartTick = startTick;
            next.JudgementLastTick = CurTick;
            next.TailFirstHit = true;
        }
        if (isLive)
        {
            CountCombo(note);
            CountKind(note);
            program.OnUpdateJudgment(this, note);
        }
        m_Renderer.OnUpdateJudgement(this, note);
        return isFinished;
    }

    /// <summary>A break ends the whole slide, a finished piece itself, and the last one all.</summary>
    void EndPieces(VLScoreEvent note, bool isBreak, bool isFinished)
    {
        if (isBreak) note.JudgementBreakTick = CurTick;
        if (!isBreak && !isFinished) return;
        if (!isBreak && note.NextNote != null) note.IsInactive = true;
        else
            for (var piece = note.FirstNote; piece != null; piece = piece.NextNote) piece.IsInactive = true;
    }
}
