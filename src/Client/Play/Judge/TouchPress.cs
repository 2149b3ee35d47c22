namespace Velmora;

/// <summary>The states of a touch on a track. A touch can be in several states at the same time.</summary>
public enum TouchPressState
{
    None,

    /// <summary>The touch began in this frame.</summary>
    PressStart,

    /// <summary>The touch began in this frame, or moved onto the track.</summary>
    PressIn,

    /// <summary>The touch lies on the track.</summary>
    Pressing,

    /// <summary>The touch ended in this frame, or left the track.</summary>
    PressEnd,

    /// <summary>The movement of the touch since it began is measured, to recognize flicks.</summary>
    PressDirVec,

    /// <summary>The recent movement of the touch is measured, to judge vibratos.</summary>
    PressMoveScalar,
}

/// <summary>A touch on a track.</summary>
public struct TouchPress(
    int touchIdx,
    uint trackIdx,
    VLPoint startPos,
    VLPoint directionVec,
    uint startTick,
    long timeStampMs
)
{
    public int touchIdx = touchIdx;
    public uint trackIdx = trackIdx;
    public VLPoint startPos = startPos;

    /// <summary>Movement from <see cref="startPos"/> to the latest position.</summary>
    public VLPoint directionVec = directionVec;
    public uint startTick = startTick;

    /// <summary>
    /// Measures how much the touch has moved recently: grows with each movement and falls over time.
    /// </summary>
    public float movementScalar;
    public VLPoint prevPos = startPos;
    public long timeStampMs = timeStampMs;
}
