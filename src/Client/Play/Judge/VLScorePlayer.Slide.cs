using static Velmora.VLScoreEvent;

namespace Velmora;

// Judges slides, whose notes lead the finger from lane to lane, and moves notes that follow a change of lanes.
partial class VLScorePlayer
{
    void Judge_Slide(VLScoreEvent note)
    {
        if (note.PrevNote is { IsHitEnd: false })
            return; // The finger still belongs to the previous note.
        uint track = note.TranslatedTrackIdx;
        bool isPlayer = GetHitSource(note) == HitSource.Player;
        bool isWaiting = note.State == eNoteState.Waiting;
        if (isWaiting && note.PrevNote == null)
            JudgeHit(note, input.GetPressMsTime(track), eNoteState.Held);
        else if (isPlayer && !input.IsPressing(track))
            JudgeUntouchedLane(note);
        else if (isPlayer && isWaiting && input.GetTouchRegisterTick(track) + GoodTicks < note.Tick)
            Break(note); // The finger already lay on the lane before the slide reached it.
        else
        {
            note.State = eNoteState.Held;
            ContinueHold(note);
        }
    }

    /// <summary>
    /// Judges a slide note whose lane is not touched. The player may release it near its end. A finger that still has
    /// to reach the lane gets some time, which may last beyond the end of a short note.
    /// </summary>
    void JudgeUntouchedLane(VLScoreEvent note)
    {
        uint window = GoodTicks;
        bool isNearEnd = CurTick + window > note.EndTick;
        bool isTooLate = isNearEnd ? CurTick > note.EndTick + window : CurTick >= note.Tick + 2 * window;
        if (isNearEnd && note.State == eNoteState.Held)
            EndHold(note);
        else if (isTooLate)
            Break(note);
    }

    /// <summary>Moves a super flick that leads to the center lanes to the lanes that its side shows now.</summary>
    void Change_ChangeNote2Side(VLScoreEvent note)
    {
        const uint leftForwardTrack = 1;
        const uint rightForwardTrack = 4;
        const uint leftBackwardTrack = 7;
        const uint rightBackwardTrack = 10;

        switch (note.NoteDirection, note.NoteSide)
        {
            case (eNoteDirection.RightSuper2, eNoteSide.LeftBackward) when m_LeftGearState == eNoteSide.LeftForward:
                Move(note, eNoteSide.LeftForward, leftForwardTrack);
                break;
            case (eNoteDirection.RightSuper2, eNoteSide.LeftForward) when m_LeftGearState == eNoteSide.LeftBackward:
                Move(note, eNoteSide.LeftBackward, leftBackwardTrack);
                break;
            case (eNoteDirection.LeftSuper2, eNoteSide.RightBackward) when m_RightGearState == eNoteSide.RightForward:
                Move(note, eNoteSide.RightForward, rightForwardTrack);
                break;
            case (eNoteDirection.LeftSuper2, eNoteSide.RightForward) when m_RightGearState == eNoteSide.RightBackward:
                Move(note, eNoteSide.RightBackward, rightBackwardTrack);
                break;
        }

        static void Move(VLScoreEvent note, eNoteSide side, uint track)
        {
            note.NoteSide = side;
            note.ChangeTrack(track);
        }
    }
}
