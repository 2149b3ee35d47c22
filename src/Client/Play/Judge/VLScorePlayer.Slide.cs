using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>The judge of slides, whose pieces hand the finger on from lane to lane, and the notes that follow a swing.</summary>
partial class VLScorePlayer
{
    bool Judge_Slide(VLScoreEvent note)
    {
        var hand = HandOf(note);
        uint startTick = note.JudgementStartTick;
        if (startTick == 0 && (note.NoteType == eNoteType.LinkHead || m_IsAutoPlayMode || m_IsReplayMode))
            return JudgeStart(note, hand, input.GetPressMsTime(note.TranslatedTrackIdx), breakFinishes: false);

        var (judgement, steps, isFinished) = hand == Hand.Player ? JudgeInternal_SlideTail(note) : JudgeInternal_SlideTail_Auto(note);
        if (judgement == ENUM_JUDGEMENT_NONE) return false;
        if (note.TailFirstHit && judgement != ENUM_JUDGEMENT_BREAK)
        {
            note.TailFirstHit = false;
            steps = 1;
        }
        note.IsFirstLongJudgement = startTick == 0;
        return PlayJudgement(note, judgement, steps, note.JudgementStartTick, isFinished);
    }

    (int Judgement, uint Steps, bool IsFinished) JudgeInternal_SlideTail(VLScoreEvent note)
    {
        var goOn = (ENUM_JUDGEMENT_NONE, 0u, false);
        var broken = (ENUM_JUDGEMENT_BREAK, 0u, true);
        uint track = note.TranslatedTrackIdx, good = GoodTicks;
        bool isHeld = input.IsPressStart(track) || input.IsPressIn(track) || input.IsPressing(track), hasEnded = input.IsPressEnd(track);
        if (note.NextNote is { JudgementSelf: true }) (isHeld, hasEnded) = (false, !note.IsLastLongJudgement); // the next piece has the finger

        bool isInMiddle = CurTick >= note.Tick + 2 * good && CurTick <= note.EndTick - good;
        if (IsPreviousOpen(note))
        {
            if (isHeld || !isInMiddle && CurTick < note.EndTick + good) return goOn;
            note.JudgementStartTick = CurTick;
            return broken;
        }

        if (note.JudgementStartTick == 0) note.JudgementStartTick = CurTick;
        if (isInMiddle && !isHeld) return broken;
        if (CurTick < note.Tick - good || CurTick > note.EndTick + good) return goOn;
        uint steps = SlideSteps(note);
        if (!isHeld) return hasEnded && note.EndTick - good < CurTick ? EndPiece(note, steps) : goOn;
        if (input.GetTouchRegisterTick(track) < note.Tick - good) return broken; // it lay there before the slide came
        return note.EndTick < CurTick ? EndPiece(note, steps) : SlideOn(note, steps);
    }

    (int Judgement, uint Steps, bool IsFinished) JudgeInternal_SlideTail_Auto(VLScoreEvent note)
    {
        var goOn = (ENUM_JUDGEMENT_NONE, 0u, false);
        uint good = GoodTicks;
        if (note.NoteType == eNoteType.LinkTail && (note.PrevNote?.Judgement == ENUM_JUDGEMENT_NONE || note.FirstNote.JudgementStartTick == 0)) return goOn;
        if (CurTick < note.Tick - good || CurTick > note.EndTick + good) return goOn;
        if (note.JudgementStartTick == 0) note.JudgementStartTick = CurTick;
        uint steps = SlideSteps(note);
        return note.EndTick < CurTick ? EndPiece(note, steps) : SlideOn(note, steps);
    }

    static (int, uint, bool) SlideOn(VLScoreEvent note, uint steps)
    {
        note.IsHitStart = true;
        return (steps > 0 ? note.FirstNote.Judgement : ENUM_JUDGEMENT_NONE, steps, false);
    }

    static (int, uint, bool) EndPiece(VLScoreEvent note, uint steps)
    {
        note.IsLastLongJudgement = note.IsHitStart = note.IsHitEnd = true;
        return (note.FirstNote.Judgement, steps, true);
    }

    static bool IsPreviousOpen(VLScoreEvent note) => note is { NoteType: eNoteType.LinkTail, PrevNote: { } previous }
        && !(previous.IsLongNote ? previous.IsLastLongJudgement : previous.JudgementSelf);

    uint SlideSteps(VLScoreEvent note) =>
        CalculateLongCombo(note.Tick, CurTick - note.JudgementStartTick, note.JudgementStartTick, note.JudgementLastTick);

    /// <summary>Notes that lead into the centre follow their side when it has swung to its other lanes.</summary>
    void Change_ChangeNote2Side(VLScoreEvent note)
    {
        var (gear, forward, forwardTrack, backward, backwardTrack) = note.NoteDirection switch
        {
            eNoteDirection.RightSuper2 => (m_LeftGearState, eNoteSide.LeftForward, 1u, eNoteSide.LeftBackward, 7u),
            eNoteDirection.LeftSuper2 => (m_RightGearState, eNoteSide.RightForward, 4u, eNoteSide.RightBackward, 10u),
            _ => default,
        };
        if (gear == eNoteSide.None || gear == note.NoteSide || note.NoteSide != forward && note.NoteSide != backward) return;
        if (gear != forward && gear != backward) return;
        note.NoteSide = gear;
        note.ChangeTrack(gear == forward ? forwardTrack : backwardTrack);
    }
}
