using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// The judge of slides, whose pieces hand the finger on from lane to lane, and the notes that follow a swing.
/// </summary>
partial class VLScorePlayer
{
    void Judge_Slide(VLScoreEvent note)
    {
        if (note.PrevNote is { IsHitEnd: false })
            return; // it still has the finger
        uint track = note.TranslatedTrackIdx;
        bool isPlayer = GetHitSource(note) == HitSource.Player;
        bool isWaiting = note.State == eNoteState.Waiting;
        if (isWaiting && note.PrevNote == null)
            JudgeHit(note, input.GetPressMsTime(track), eNoteState.Held);
        else if (isPlayer && !input.IsPressing(track))
            JudgeUntouchedLane(note);
        else if (isPlayer && isWaiting && input.GetTouchRegisterTick(track) + GoodTicks < note.Tick)
            Break(note); // the finger lay there before the slide came
        else
        {
            note.State = eNoteState.Held;
            ContinueHold(note);
        }
    }

    /// <summary>
    /// Near the end of a piece one may leave. A finger on its way to the lane gets some time, and all of a short piece.
    /// </summary>
    void JudgeUntouchedLane(VLScoreEvent note)
    {
        uint window = GoodTicks;
        if (note.State == eNoteState.Held && CurTick + window > note.EndTick)
            EndHold(note);
        else if (
            CurTick >= note.Tick + 2 * window && CurTick + window <= note.EndTick
            || CurTick > note.EndTick + window
        )
            Break(note);
    }

    /// <summary>Notes that lead into the centre follow their side when it has swung to its other lanes.</summary>
    void Change_ChangeNote2Side(VLScoreEvent note)
    {
        var (gear, leftBackwardTrack, forwardTrack, backward, rightBackwardTrack) = note.NoteDirection switch
        {
            eNoteDirection.RightSuper2 => (m_LeftGearState, eNoteSide.LeftForward, 1u, eNoteSide.LeftBackward, 7u),
            eNoteDirection.LeftSuper2 => (m_RightGearState, eNoteSide.RightForward, 4u, eNoteSide.RightBackward, 10u),
            _ => default,
        };
        if (
            gear == eNoteSide.None
            || gear == note.NoteSide
            || note.NoteSide != leftBackwardTrack && note.NoteSide != backward
        )
            return;
        if (gear != leftBackwardTrack && gear != backward)
            return;
        note.NoteSide = gear;
        note.ChangeTrack(gear == leftBackwardTrack ? forwardTrack : rightBackwardTrack);
    }
}
