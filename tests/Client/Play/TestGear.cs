/*
 * Answers the player's questions about the field and records what the player reports. The states
 * of the four sides are shared by nearly all of the logic: Reset and ShowLines set them, super
 * flicks change them, and GetTrackIdx uses them to decide which areas react to touches.
 * PreRenderer copies them to the player, which has the old states until then.
 */
using Velmora.Data;
using static Velmora.VLScoreEvent;

namespace Velmora.Tests;

/// <summary>
/// A playing field without graphics. It has lanes at the usual positions, displays the requested number of lines, and
/// turns its sides at super flicks.
/// </summary>
sealed class TestGear : IVLRenderer
{
    (eNoteSide Left, eNoteSide Right, eNoteSide CenterLeft, eNoteSide CenterRight) states;
    /// <summary>
    /// Tick of the last note that turned this side, or 0 if it has not turned since the last reset.
    /// </summary>
    uint leftTick;
    uint rightTick;

    public List<(uint Tick, uint Track, int Judgement, uint Combo)> Judgements { get; } = [];
    public List<VLScoreEvent> Events { get; } = [];
    public int Frames { get; private set; }

    /// <summary>Returns the position on the screen at which the notes of a lane are hit.</summary>
    public static System.Numerics.Vector2 GetHitPosition(uint track) =>
        new(960 + PlayField.TouchX[(int)track], 540 + PlayField.HitY);

    /// <summary>
    /// Any number other than 2 and 4 gives the layout for 6 lines. The ticks of the last turns are
    /// kept; only Reset clears them.
    /// </summary>
    public void ShowLines(int lines) =>
        states = lines switch
        {
            2 => (eNoteSide.LeftForward, eNoteSide.RightForward, eNoteSide.Disable, eNoteSide.Disable),
            4 => (eNoteSide.Disable, eNoteSide.Disable, eNoteSide.CenterLeft, eNoteSide.CenterRight),
            _ => (eNoteSide.LeftBackward, eNoteSide.RightBackward, eNoteSide.Disable, eNoteSide.Disable),
        };

    public bool IsDisplayed(eNoteSide side) =>
        side == states.Left || side == states.Right || side == states.CenterLeft || side == states.CenterRight;

    public void Reset(VLScorePlayer player)
    {
        leftTick = 0;
        rightTick = 0;
        ShowLines(player.StartLineNum);
    }

    public void PreRenderer(VLScorePlayer player) =>
        (player.m_LeftGearState, player.m_RightGearState, player.m_CenterLeftGearState, player.m_CenterRightGearState) =
            states;

    /// <summary>
    /// Only the horizontal position counts. Areas are tried in ascending order and include their
    /// edges, so a point on a shared edge belongs to the lower one.
    /// </summary>
    public bool GetTrackIdx(int touchInputIndex, VLPoint point, out int trackIndex)
    {
        // The first input looks for one of the 16 lanes, the second one for one of the four areas that cover a whole side.
        bool isLaneInput = touchInputIndex == 0;
        int start = isLaneInput ? 0 : 16;
        int end = isLaneInput ? 16 : 20;
        // Undoes the 960 that GetHitPosition adds, as the lane centers are relative to the middle
        // of the screen.
        float x = point.x - 960;
        for (int area = start; area < end; area++)
        {
            // Numbers start at 0 for each input, so area 18 becomes index 2 for the second one.
            trackIndex = area - start;
            bool isCenterArea = area >= 18;
            // A lane reacts if its own side is displayed. Of the large areas, 18 and 19 react
            // while the center is displayed, and 16 and 17 otherwise.
            bool isLive = isLaneInput
                ? IsDisplayed(GetTrackSideByIndex((uint)area))
                : IsDisplayed(eNoteSide.CenterLeft) == isCenterArea;
            if (isLive && Math.Abs(x - PlayField.TouchX[area]) <= PlayField.TouchWidth[area] / 2)
                return true;
        }
        // The loop has left the last area it tried in trackIndex, so it must be overwritten.
        trackIndex = -1;
        return false;
    }

    public void OnUpdateJudgement(VLScorePlayer player, VLScoreEvent note)
    {
        // Misses are recorded too, and the combo is the player's value at the time of this call.
        Judgements.Add((player.CurTick, note.TrackIdx, note.Judgement, player.m_CurCombo));
        // A missed super flick, or one on a hidden side, does not turn anything.
        if (note.Judgement != VLDefine.ENUM_JUDGEMENT_BREAK && IsDisplayed(note.NoteSide))
            UpdateLineChange(note);
    }

    public void UpdateLineChange(VLScoreEvent note)
    {
        if (note.NoteDirection == eNoteDirection.LeftSuper1)
        {
            // Flips between the two states; any state other than LeftForward becomes LeftForward.
            // The tick stored is that of the note, not of the hit.
            states.Left = states.Left == eNoteSide.LeftForward ? eNoteSide.LeftBackward : eNoteSide.LeftForward;
            leftTick = note.Tick;
        }
        if (note.NoteDirection == eNoteDirection.RightSuper1)
        {
            states.Right = states.Right == eNoteSide.RightForward ? eNoteSide.RightBackward : eNoteSide.RightForward;
            rightTick = note.Tick;
        }
    }

    public uint GetLeftGearLineChangeTick() => leftTick;

    public uint GetRightGearLineChangeTick() => rightTick;

    public void PlayNotifyEvent(VLScoreEvent note) => Events.Add(note);

    public void Render(VLScorePlayer player)
    {
        Frames++;
        // The second input has four areas. The velocity of a touch is kept while it lasts and
        // dropped in the frame in which it ends.
        for (uint track = 0; track < 4; track++)
            if (player.m_InputSub.IsPressEnd(track))
                player.m_InputSub.RemoveVelocityByTrack(track);
    }

    public void Open(VLScorePlayer player) { }

    public void Close(VLScorePlayer player) { }

    public bool Waiting(VLScorePlayer player, ScorePlayerBase.WAIT_STATE waitState) => false;

    public void Pause(VLScorePlayer player) { }

    public void Resume(VLScorePlayer player) { }

    public void Stop(VLScorePlayer player) { }

    public void SetHitBombActive(uint trackIndex) { }

    public void SetEffectorSet(IReadOnlyList<EffectorSet>? effectorSetList) { }

    public void SetNoteSpeed(float speed) { }

    /// <summary>
    /// Stays 1 whatever SetNoteSpeed receives, so positions in tests do not depend on a speed
    /// setting.
    /// </summary>
    public float GetNoteSpeed() => 1;

    public void SetRendererSpeed(float speed) { }

    public float GetRendererSpeed() => 1;

    public void StartNoteSpeedRamp(float targetSpeed) { }

    public void SetGearLock(bool value) { }

    public void UpdateBooster(float chargeValue, float boostValue, float valueMax) { }

    public void EnableLeaderSkillGauge(bool isEnable) { }

    public void OnShieldBreak(bool enableShield, eNoteSide noteSide, uint trackIndex) { }

    public void SetupIngame(eInGameMode mode) { }

    public void OnStartSong() { }

    public void OnEndSong() { }

    public void OnSetTempo(VLScorePlayer player, float tempo) { }
}
