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
        if (note.State == eNoteState.Held && CurTick + window > note.EndTick)
            EndHold(note);
        else if (
            CurTick >= note.Tick + 2 * window && CurTick + window <= note.EndTick
            || CurTick > note.EndTick + window
        )
            Break(note);
    }

    /// <summary>Moves a super flick that leads to the center lanes to the lanes that its side shows now.</summary>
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
