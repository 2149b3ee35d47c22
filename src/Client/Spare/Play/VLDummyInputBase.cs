/*
 * Stands in for a real input where code needs an IVLInputBase but no one touches the screen. It
 * holds no state: commands are ignored, yes-or-no queries answer false, and a few queries return a
 * value that means "none". The remaining methods throw, so a caller has to check a query such as
 * IsPressing before it asks for details.
 */
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// An input without any touches. Methods that return details of a touch throw an exception, since there is none.
/// </summary>
public sealed class VLDummyInputBase : IVLInputBase
{
    public void Open(VLScorePlayer player) { }

    public void Reset(VLScorePlayer player) { }

    public void Close(VLScorePlayer player) { }

    public void Run(VLScorePlayer player) { }

    public void Pause(VLScorePlayer player) { }

    public void Resume(VLScorePlayer player) { }

    public void Stop(VLScorePlayer player) { }

    public void EnableTrack(uint track, bool on) { }

    public void SetVelocityByKey(uint track, int key, VLPoint pos, long timeStamp) { }

    public void SetMoveScalarByKey(uint track, int key, VLPoint pos, long timeStamp) { }

    public void RemoveAllTouchInTrack(uint track, TouchPressState state) { }

    public void RemoveVelocityByTrack(uint track) { }

    public void RemoveMoveScalarByTrack(uint track) { }

    public bool IsPressStart(uint track) => false;

    public bool IsPressIn(uint track) => false;

    public bool IsPressing(uint track) => false;

    public bool IsPressEnd(uint track) => false;

    public bool IsPressEmpty(uint track) => false;

    /// <summary>
    /// Stays false even after EnableTrack(track, true), because that call stores nothing.
    /// </summary>
    public bool IsEnabled(uint track) => false;

    public bool CheckBoundsSimple(uint track, TouchPressState state) => false;

    public bool CheckBounds(uint track, VLPoint pos, float radius, TouchPressState state) => false;

    public bool IsExistTouchKey(uint track, int key, TouchPressState state) => false;

    public bool RemoveVelocityByTime(uint track, int key, uint tick) => false;

    public bool Check_DirectionNote(uint track, eNoteDirection direction) => false;

    public bool Check_DoubleFlick_Outside() => false;

    public bool Check_DoubleFlick_Inside() => false;

    /// <summary>
    /// The largest uint stands for "no touch", so no tick is later than it. Do not add to it
    /// without a check: in unchecked arithmetic, adding 1 gives 0.
    /// </summary>
    public uint GetTouchRegisterTick(uint track) => uint.MaxValue;

    /// <summary>
    /// Null rather than 0, so that a missing press cannot be taken for one at time 0.
    /// </summary>
    public long? GetPressMsTime(uint track) => null;

    public long? GetFlickMsTime(uint track, eNoteDirection direction) => null;

    public float GetLastMoveScalarByTrack(uint track) => 0;

    /// <summary>
    /// Throws even though the return type allows null, so a null check by the caller does not help
    /// here.
    /// </summary>
    public List<TouchPress>? GetArray(uint track, TouchPressState state) => throw new NotImplementedException();

    public int GetTouchKeyFirst(uint track, TouchPressState state) => throw new NotImplementedException();

    public int GetTouchKeyLast(uint track, TouchPressState state) => throw new NotImplementedException();

    public VLPoint GetLastVelocityByTrack(uint track) => throw new NotImplementedException();

    public eNoteDirection GetLastDirectionByTrack_LR(uint track, out float length) =>
        throw new NotImplementedException();

    public eNoteDirection GetLastDirectionByTrack_UD(uint track, out float length) =>
        throw new NotImplementedException();

    /// <summary>
    /// Throws as well, although it takes a vector and no track, so this class cannot serve to
    /// convert directions.
    /// </summary>
    public eNoteDirection ConvertDirectionVecToEnum_LeftRight(VLPoint vec, float threshold) =>
        throw new NotImplementedException();

    public eNoteDirection ConvertDirectionVecToEnum_UpDown(VLPoint vec) => throw new NotImplementedException();
}
