using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>The touches of a play, track by track.</summary>
public interface IVLInputBase
{
    void Open(VLScorePlayer player);
    void Reset(VLScorePlayer player);
    void Close(VLScorePlayer player);

    /// <summary>Reads the touches of this frame.</summary>
    void Run(VLScorePlayer player);
    void Pause(VLScorePlayer player);
    void Resume(VLScorePlayer player);
    void Stop(VLScorePlayer player);

    bool IsPressStart(uint track);
    bool IsPressIn(uint track);
    bool IsPressing(uint track);
    bool IsPressEnd(uint track);

    /// <summary>Whether no touch begins, stays or ends on the track.</summary>
    bool IsPressEmpty(uint track);

    /// <summary>The tick at which the touch that holds the track came; the largest number when there is none.</summary>
    uint GetTouchRegisterTick(uint track);

    /// <summary>
    /// When the touch of this frame came onto the track, in milliseconds of the play; null when none did.
    /// </summary>
    long? GetPressMsTime(uint track);
    List<TouchPress>? GetArray(uint track, TouchPressState state);

    /// <summary>A track that is switched off takes no touches.</summary>
    void EnableTrack(uint track, bool on);
    bool IsEnabled(uint track);

    bool CheckBoundsSimple(uint track, TouchPressState state);
    bool CheckBounds(uint track, VLPoint pos, float radius, TouchPressState state);

    /// <summary>-1 when there is none.</summary>
    int GetTouchKeyFirst(uint track, TouchPressState state);
    int GetTouchKeyLast(uint track, TouchPressState state);
    bool IsExistTouchKey(uint track, int key, TouchPressState state);
    void RemoveAllTouchInTrack(uint track, TouchPressState state);

    // Flicks.
    void SetVelocityByKey(uint track, int key, VLPoint pos, long timeStamp);
    bool RemoveVelocityByTime(uint track, int key, uint tick);
    VLPoint GetLastVelocityByTrack(uint track);
    void RemoveVelocityByTrack(uint track);
    eNoteDirection GetLastDirectionByTrack_LR(uint track, out float length);
    eNoteDirection GetLastDirectionByTrack_UD(uint track, out float length);
    eNoteDirection ConvertDirectionVecToEnum_LeftRight(VLPoint vec, float threshold);
    eNoteDirection ConvertDirectionVecToEnum_UpDown(VLPoint vec);
    bool Check_DirectionNote(uint track, eNoteDirection direction);

    /// <summary>
    /// When the finger moved that flicks as the note asks, in milliseconds of the play; null when none does.
    /// </summary>
    long? GetFlickMsTime(uint track, eNoteDirection direction);
    bool Check_DoubleFlick_Outside();
    bool Check_DoubleFlick_Inside();

    // Vibratos.
    void SetMoveScalarByKey(uint track, int key, VLPoint pos, long timeStamp);
    float GetLastMoveScalarByTrack(uint track);
    void RemoveMoveScalarByTrack(uint track);
}
