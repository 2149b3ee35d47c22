namespace Velmora;

/// <summary>What a touch does on a track. All but the first name one of its lists.</summary>
public enum TouchPressState
{
    None,

    /// <summary>It began this frame.</summary>
    PressStart,

    /// <summary>It began or slid onto the track this frame.</summary>
    PressIn,
    Pressing,

    /// <summary>It left the track or was lifted this frame.</summary>
    PressEnd,

    /// <summary>Its way since it began: a flick.</summary>
    PressDirVec,

    /// <summary>How much it moves: a vibrato.</summary>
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

    /// <summary>From the start to the latest position.</summary>
    public VLPoint directionVec = directionVec;
    public uint startTick = startTick;

    /// <summary>Grows with every unit moved, falls with every millisecond.</summary>
    public float movementScalar;
    public VLPoint prevPos = startPos;
    public long timeStampMs = timeStampMs;
}
