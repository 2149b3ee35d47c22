using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// Assigns the touches of each frame to tracks. One instance does this for the lanes, another one for the larger tracks
/// on which flicks and vibratos are measured.
/// </summary>
public interface IVLInputBase
{
    void Open(VLScorePlayer player);
    void Reset(VLScorePlayer player);
    void Close(VLScorePlayer player);

    /// <summary>Updates all tracks with the touches of this frame.</summary>
    void Run(VLScorePlayer player);
    void Pause(VLScorePlayer player);
    void Resume(VLScorePlayer player);
    void Stop(VLScorePlayer player);

    /// <summary>Whether a touch began on the track in this frame.</summary>
    bool IsPressStart(uint track);

    /// <summary>Whether a touch began on the track in this frame, or moved onto it.</summary>
    bool IsPressIn(uint track);

    /// <summary>Whether a touch lies on the track.</summary>
    bool IsPressing(uint track);

    /// <summary>Whether a touch ended on the track in this frame, or left it.</summary>
    bool IsPressEnd(uint track);

    /// <summary>Whether none of the four conditions above applies to the track.</summary>
    bool IsPressEmpty(uint track);

    /// <summary>
    /// Returns the tick at which the touch on the track began there or moved onto it, or <see cref="uint.MaxValue"/> if
    /// the track is not touched.
    /// </summary>
    uint GetTouchRegisterTick(uint track);

    /// <summary>
    /// Returns the time at which a touch began on the track in this frame or moved onto it, in milliseconds of the
    /// song. Returns null if there was none.
    /// </summary>
    long? GetPressMsTime(uint track);

    /// <summary>
    /// Returns the touches of a track that are in a state, or null if there is no such track or no such state.
    /// </summary>
    List<TouchPress>? GetArray(uint track, TouchPressState state);

    /// <summary>Enables or disables a track. A disabled track ignores touches.</summary>
    void EnableTrack(uint track, bool on);
    bool IsEnabled(uint track);

    /// <summary>Whether any touch of the track is in a state.</summary>
    bool CheckBoundsSimple(uint track, TouchPressState state);

    /// <summary>Whether a touch of the track is in a state and lies within a radius around a position.</summary>
    bool CheckBounds(uint track, VLPoint pos, float radius, TouchPressState state);

    /// <summary>Returns the ID of the first touch of the track that is in a state, or -1.</summary>
    int GetTouchKeyFirst(uint track, TouchPressState state);

    /// <summary>Returns the ID of the last touch of the track that is in a state, or -1.</summary>
    int GetTouchKeyLast(uint track, TouchPressState state);
    bool IsExistTouchKey(uint track, int key, TouchPressState state);
    void RemoveAllTouchInTrack(uint track, TouchPressState state);

    // Flicks. The "velocity" of a touch is its movement since it began, not its speed.
    void SetVelocityByKey(uint track, int key, VLPoint pos, long timeStamp);

    /// <summary>
    /// Stops measuring a touch that began too long ago to become a flick. Returns whether that was the case.
    /// </summary>
    bool RemoveVelocityByTime(uint track, int key, uint tick);
    VLPoint GetLastVelocityByTrack(uint track);
    void RemoveVelocityByTrack(uint track);
    eNoteDirection GetLastDirectionByTrack_LR(uint track, out float length);
    eNoteDirection GetLastDirectionByTrack_UD(uint track, out float length);
    eNoteDirection ConvertDirectionVecToEnum_LeftRight(VLPoint vec, float threshold);
    eNoteDirection ConvertDirectionVecToEnum_UpDown(VLPoint vec);

    /// <summary>Whether the latest touch of the track is a flick in the direction of a note.</summary>
    bool Check_DirectionNote(uint track, eNoteDirection direction);

    /// <summary>
    /// Returns the time of the latest movement of a flick in the direction of a note, in milliseconds of the song.
    /// Returns null if there is no such flick.
    /// </summary>
    long? GetFlickMsTime(uint track, eNoteDirection direction);

    /// <summary>Whether both center tracks are flicked outwards. Both flicks are used up.</summary>
    bool Check_DoubleFlick_Outside();

    /// <summary>Whether the left and the right track are flicked inwards. Both flicks are used up.</summary>
    bool Check_DoubleFlick_Inside();

    // Vibratos. The "move scalar" of a touch measures how much it has moved recently.
    void SetMoveScalarByKey(uint track, int key, VLPoint pos, long timeStamp);
    float GetLastMoveScalarByTrack(uint track);
    void RemoveMoveScalarByTrack(uint track);
}
