using System.Runtime.InteropServices;
using Orrik.Foundation;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// Queries about the touches of a track.
partial class VLInputBase
{
    /// <summary>A touch that has lasted more than this number of ticks can't become a flick any more.</summary>
    const uint m_TickForBreakDirectionTouch = 40;

    public bool IsPressStart(uint track) => CheckBoundsSimple(track, TouchPressState.PressStart);

    public bool IsPressIn(uint track) => CheckBoundsSimple(track, TouchPressState.PressIn);

    public bool IsPressing(uint track) => CheckBoundsSimple(track, TouchPressState.Pressing);

    public bool IsPressEnd(uint track) => CheckBoundsSimple(track, TouchPressState.PressEnd);

    public bool IsPressEmpty(uint track) =>
        !IsPressStart(track) && !IsPressIn(track) && !IsPressing(track) && !IsPressEnd(track);

    public uint GetTouchRegisterTick(uint track) => track < tracks.Length ? tracks[track].TouchRegisterTick : NoTick;

    public long? GetPressMsTime(uint track) =>
        GetArray(track, TouchPressState.PressIn) is [.., var last] ? last.timeStampMs : null;

    public List<TouchPress>? GetArray(uint track, TouchPressState state)
    {
        if (track < tracks.Length)
            return state is > TouchPressState.None and <= TouchPressState.PressMoveScalar ? tracks[track][state] : null;
        Debug.LogError("Wrong track index\n");
        return null;
    }

    public bool IsEnabled(uint track) => track < tracks.Length && tracks[track].Enabled;

    public void EnableTrack(uint track, bool on)
    {
        if (track >= tracks.Length)
            return;
        tracks[track].Enabled = on;
        if (on)
            return;
        RemoveAllTouchInTrack(track, TouchPressState.PressStart);
        RemoveAllTouchInTrack(track, TouchPressState.PressIn);
        RemoveVelocityByTrack(track);
        RemoveMoveScalarByTrack(track);
    }

    public bool CheckBoundsSimple(uint track, TouchPressState state) => GetArray(track, state) is { Count: > 0 };

    public bool CheckBounds(uint track, VLPoint pos, float radius, TouchPressState state)
    {
        foreach (ref var press in GetPresses(track, state))
            if ((press.startPos - pos).Length <= radius)
                return true;
        return false;
    }

    public int GetTouchKeyFirst(uint track, TouchPressState state) =>
        GetArray(track, state) is [var first, ..] ? first.touchIdx : -1;

    public int GetTouchKeyLast(uint track, TouchPressState state) =>
        GetArray(track, state) is [.., var last] ? last.touchIdx : -1;

    public bool IsExistTouchKey(uint track, int key, TouchPressState state)
    {
        foreach (ref var press in GetPresses(track, state))
            if (press.touchIdx == key)
                return true;
        return false;
    }

    public void RemoveAllTouchInTrack(uint track, TouchPressState state) => GetArray(track, state)?.Clear();

    public void SetVelocityByKey(uint track, int key, VLPoint pos, long timeStamp)
    {
        foreach (ref var press in GetPresses(track, TouchPressState.PressDirVec))
        {
            var movement = pos - press.startPos;
            if (press.touchIdx != key || press.directionVec == movement)
                continue;
            press.directionVec = movement;
            press.timeStampMs = timeStamp;
        }
    }

    public bool RemoveVelocityByTime(uint track, int key, uint tick)
    {
        var presses = GetPresses(track, TouchPressState.PressDirVec);
        for (int i = 0; i < presses.Length; i++)
        {
            if (presses[i].touchIdx != key || tick - presses[i].startTick <= m_TickForBreakDirectionTouch)
                continue;
            tracks[track][TouchPressState.PressDirVec].RemoveAt(i);
            return true;
        }
        return false;
    }

    public VLPoint GetLastVelocityByTrack(uint track) =>
        GetArray(track, TouchPressState.PressDirVec) is [.., var last] ? last.directionVec : VLPoint.Zero;

    public void RemoveVelocityByTrack(uint track) => RemoveAllTouchInTrack(track, TouchPressState.PressDirVec);

    public eNoteDirection GetLastDirectionByTrack_LR(uint track, out float length)
    {
        var movement = GetLastVelocityByTrack(track);
        length = movement.Length;
        return ConvertDirectionVecToEnum_LeftRight(movement, CONST_TOUCHCONTROL_DIRECTION_THRESHOULD);
    }

    public eNoteDirection GetLastDirectionByTrack_UD(uint track, out float length)
    {
        var movement = GetLastVelocityByTrack(track);
        length = movement.Length;
        return ConvertDirectionVecToEnum_UpDown(movement);
    }

    public eNoteDirection ConvertDirectionVecToEnum_LeftRight(VLPoint vec, float threshold)
    {
        if (vec.x > threshold)
            return eNoteDirection.Right;
        if (vec.x < -threshold)
            return eNoteDirection.Left;
        return eNoteDirection.Normal;
    }

    public eNoteDirection ConvertDirectionVecToEnum_UpDown(VLPoint vec) =>
        vec.y < -CONST_TOUCHCONTROL_DIRECTION_THRESHOULD ? eNoteDirection.Up : eNoteDirection.Normal;

    public bool Check_DirectionNote(uint track, eNoteDirection direction)
    {
        switch (direction)
        {
            case eNoteDirection.Left or eNoteDirection.LeftSuper1 or eNoteDirection.LeftSuper2:
                return GetLastDirectionByTrack_LR(track, out _) == eNoteDirection.Left;
            case eNoteDirection.Right or eNoteDirection.RightSuper1 or eNoteDirection.RightSuper2:
                return GetLastDirectionByTrack_LR(track, out _) == eNoteDirection.Right;
            case eNoteDirection.Up:
                return GetLastDirectionByTrack_UD(track, out _) == eNoteDirection.Up;
            default:
                return false;
        }
    }

    public long? GetFlickMsTime(uint track, eNoteDirection direction) =>
        IsPressing(track) && Check_DirectionNote(track, direction)
            ? GetArray(track, TouchPressState.PressDirVec)![^1].timeStampMs
            : null;

    public bool Check_DoubleFlick_Outside() => ConsumeDoubleFlick(2, eNoteDirection.Left, 3, eNoteDirection.Right);

    public bool Check_DoubleFlick_Inside() => ConsumeDoubleFlick(0, eNoteDirection.Right, 1, eNoteDirection.Left);

    public void SetMoveScalarByKey(uint track, int key, VLPoint pos, long timeStamp)
    {
        foreach (ref var press in GetPresses(track, TouchPressState.PressMoveScalar))
        {
            if (press.touchIdx != key)
                continue;
            float distance = (pos - press.prevPos).Length;
            float loss = CONST_TOUCH_MOVEMENTSCALAR_FACTOR * (timeStamp - press.timeStampMs);
            press.movementScalar = Math.Min(CONST_TOUCH_MOVEMENTSCALAR_MAX, press.movementScalar + distance - loss);
            press.prevPos = pos;
            press.timeStampMs = timeStamp;
        }
    }

    public float GetLastMoveScalarByTrack(uint track) =>
        GetArray(track, TouchPressState.PressMoveScalar) is [.., var last] ? last.movementScalar : 0;

    public void RemoveMoveScalarByTrack(uint track) => RemoveAllTouchInTrack(track, TouchPressState.PressMoveScalar);

    bool ConsumeDoubleFlick(uint track1, eNoteDirection direction1, uint track2, eNoteDirection direction2)
    {
        if (!Check_DirectionNote(track1, direction1) || !Check_DirectionNote(track2, direction2))
            return false;
        RemoveVelocityByTrack(track1);
        RemoveVelocityByTrack(track2);
        return true;
    }

    Span<TouchPress> GetPresses(uint track, TouchPressState state) => CollectionsMarshal.AsSpan(GetArray(track, state));
}
