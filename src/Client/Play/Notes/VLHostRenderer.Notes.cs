using System.Numerics;
using Velmora.Data.Charts;
using static Velmora.VLScoreEvent;

namespace Velmora;

// Positions the visible notes in each frame.
partial class VLHostRenderer
{
    /// <summary>Number of ticks that are visible ahead at speed 1.</summary>
    const float VisibleTicks = 310;

    /// <summary>Number of ticks in which a note moves by the length of a lane at speed 1.</summary>
    const float TicksPerLane = 200;

    readonly VLNote3DShadow m_NoteCaliMarker = new();
    long m_SyncDataLast;
    long m_PrevSyncData;

    // The speed that the player has selected, and the factor of effects.
    float noteSpeed = 1;
    float rendererSpeed = 1;

    public float speedFactor => noteSpeed * rendererSpeed;

    public void SetNoteSpeed(float speed) => noteSpeed = speed;

    public float GetNoteSpeed() => noteSpeed;

    public void SetRendererSpeed(float speed) => rendererSpeed = speed;

    public float GetRendererSpeed() => rendererSpeed;

    public void StartNoteSpeedRamp(float targetSpeed) => noteSpeedRamp.StartRamp(targetSpeed);

    void RenderNote(VLScorePlayer scorePlayer)
    {
        float scale = noteScaleController.GetScale();
        double now = scorePlayer.CurPrecTick;
        double far = now + VisibleTicks / speedFactor;
        uint nextSwingTick = uint.MaxValue;
        foreach (var note in scorePlayer.ViewNotes)
        {
            if (far <= note.Tick)
                break;
            if (VLProgram.IsLineChange(note) && m_Gear.CheckTrack_AndGearStatus(note))
                nextSwingTick = Math.Min(nextSwingTick, note.Tick);
            if (note.Tick > nextSwingTick && VLPatternValidator.IsRepeatedSwing(note.RawEvent))
                continue; // The player can still hit the swing that it repeats.
            RenderScoreNote(note, (float)(note.Tick - now), (uint)now, scale);
        }
    }

    /// <param name="ahead">Number of ticks until the note has to be hit.</param>
    void RenderScoreNote(VLScoreEvent note, float ahead, uint curTick, float scale)
    {
        if (
            !m_Gear.CheckTrack_AndGearStatus(note)
            || m_Gear.GetCoordConverter_ByTrackIndex(note.TranslatedTrackIdx) is not { } lanes
        )
            return;
        bool isDue = note.Tick <= curTick && curTick <= note.EndTick;
        if (isDue && note.IsHitStart && !note.IsInactive)
        {
            note.LastDuration = note.Duration + Math.Min(0, ahead);
            if (note.IsLongNote)
                // Restart the effect in every frame, not only with each combo step.
                PlayHit(note, lanes);
        }

        int lane = GetTrackOffsetByIndex(note.TranslatedTrackIdx);
        float ratio = speedFactor * (ahead / TicksPerLane);
        lanes.OnSwitch();
        var position = lanes.Convert_TimeRatioToGear_Local(lane, ratio);
        note.debugTimeRatio = ratio;
        note.debugPosInLocal = position;
        note.debugPosInWorld_Center = lanes.Convert_TimeRatioToGear_World(0, ratio);

        bool isTwin = m_Gear.CheckTwinNote(note.TwinNote != null, note.TwinNoteAnother != null);
        var visibleNote = notePool.GetOneNoteFromPool(
            note.NoteType,
            note.GearSide,
            note.NoteDirection,
            isTwin,
            noteMaterialController.GetMaterialType(),
            scale,
            note.IsInactive
        );
        if (visibleNote == null)
            return;
        visibleNote.SetParent(lanes);
        visibleNote.DebugNoteEventTick = note.Tick;
        visibleNote.SetPosition(position);
        visibleNote.SetRotation(Vector3.UnitZ, lanes.m_NoteUpVec_Center);
        visibleNote.SetHeld(note is { IsInactive: false, FirstNote.IsHitStart: true });
        if (isTwin)
            LinkTwins(note, lanes, lane, ratio);

        float bodyLength = speedFactor * lanes.m_RatioTo3D * note.Duration / TicksPerLane;
        float remaining = speedFactor * lanes.m_RatioTo3D * note.LastDuration / TicksPerLane;
        if (note.NoteType is eNoteType.SingleLong or eNoteType.LinkHead or eNoteType.Vibrato)
            visibleNote.SetVerticalScale(note.IsLongNote, bodyLength, remaining, note.IsHitStart, note.IsHitEnd);
        else if (visibleNote is VLNote3DSlideTail tail)
        {
            uint previous = note.PrevNote?.TranslatedTrackIdx ?? note.TranslatedTrackIdx;
            tail.SetTailScale(
                lane,
                GetTrackOffsetByIndex(previous),
                trackOffset: (int)previous - (int)note.TranslatedTrackIdx,
                note.IsLongNote,
                isNextExist: note.NextNote != null,
                bodyLength,
                remaining,
                note.IsHitStart,
                note.IsHitEnd
            );
        }
    }

    /// <summary>
    /// Draws a line between a note and its twin until one of them is hit. Only the note with the lower track index does
    /// this, so that the line is drawn once.
    /// </summary>
    void LinkTwins(VLScoreEvent note, KDCoordConverter lanes, int lane, float ratio)
    {
        var twin = m_Gear.IsSplitGearState() ? note.TwinNoteAnother : note.TwinNote;
        if (
            note.NoteType == eNoteType.LinkTail
            || twin == null
            || twin.TrackIdx <= note.TrackIdx
            || note.JudgementSelf
            || twin.JudgementSelf
        )
            return;
        if (m_Gear.GetCoordConverter_ByTrackIndex(twin.TranslatedTrackIdx) is not { } twinLanes)
            return;
        var twinPosition = twinLanes.GetHitAnchor(GetTrackOffsetByIndex(twin.TranslatedTrackIdx)).WorldPosition;
        var position = lanes.Convert_TimeRatioToGear_World(lane, ratio);
        twinLinks.Add(position.X, twinPosition.X, position.Z);
    }

    /// <summary>
    /// Moves the calibration marker to show how early or late the last hit was. It moves about a third as far as a note
    /// would.
    /// </summary>
    void RenderShadow(VLScorePlayer scorePlayer)
    {
        if (m_SyncDataLast == m_PrevSyncData)
            return;
        m_PrevSyncData = m_SyncDataLast;
        uint markerTick = scorePlayer.Calc_TimeToTick(scorePlayer.CurMsTime - m_SyncDataLast);
        int ahead = (int)(markerTick - scorePlayer.CurTick);
        float ratio = speedFactor * (ahead / (float)VLScorePlayer.GetPlayNoteFarTick());
        const uint rightForwardTrack = 4;
        var lanes = m_Gear.GetCoordConverter_ByTrackIndex(rightForwardTrack)!;
        m_NoteCaliMarker.SetParent(lanes);
        m_NoteCaliMarker.SetPosition(lanes.Convert_TimeRatioToGear_Local(0, ratio));
        m_NoteCaliMarker.SetRotation(Vector3.UnitZ, lanes.m_NoteUpVec_Center);
    }

    public void SetupIngame(eInGameMode mode)
    {
        StageBackground.SetBG(mode);
        m_NoteCaliMarker.Object.Active = mode == eInGameMode.Calibration;
        if (mode == eInGameMode.Calibration)
            MoveCalliMarkerToHideSpace();
    }

    public void MoveCalliMarkerToHideSpace() => m_NoteCaliMarker.SetPosition(new(10000, 0, 0));
}
