using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>The judge of slides, whose pieces hand the finger on from lane to lane, and the notes that follow a swing.</summary>
partial class VLScorePlayer
{
    void Judge_Slide(VLScoreEvent note)
    {
        uint track = note.TranslatedTrackIdx, good = GoodTicks;
        bool isFirst = note.PrevNote == null;
        if (isFirst && note.State == eNoteState.Waiting)
        {
            JudgeHit(note, input.GetPressMsTime(track), eNoteState.Held);
            return;
        }
        if (!isFirst && !note.PrevNote!.IsHitEnd) return; // the finger is still there

        bool isPlayer = HandOf(note) == Hand.Player;
        if (!isPlayer || input.IsPressing(track))
        {
            if (note.State == eNoteState.Waiting && isPlayer && input.GetTouchRegisterTick(track) + good < note.Tick) Break(note); // it lay there before the slide came
            else
            {
                note.State = eNoteState.Held;
                HoldOn(note);
            }
        }
        else if (note.State == eNoteState.Held && CurTick + good > note.EndTick) EndHold(note);
        // A finger on its way from lane to lane gets some time, and all of a short piece.
        else if (CurTick >= note.Tick + 2 * good && CurTick + good <= note.EndTick || CurTick > note.EndTick + good) Break(note);
    }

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
