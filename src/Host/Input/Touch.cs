using System.Numerics;

namespace Orrik.Host;

/// <summary>What a touch did in this frame.</summary>
public enum TouchPhase
{
    Began,
    Moved,
    Still,
    Ended,
    Cancelled,
}

/// <summary>
/// One finger, or the left mouse button, in this frame. Positions lie on the field: origin bottom left, y up.
/// </summary>
public sealed partial class Touch(int id)
{
    Vector2 nextPosition;
    double nextMovedAt;
    TouchPhase? endPhase;

    internal Touch(int id, Vector2 position, double? time)
        : this(id)
    {
        Position = Start = nextPosition = position;
        nextMovedAt = time ?? double.MaxValue;
    }

    public int Id => id;

    /// <summary>
    /// When the finger came to its place, on the line of <see cref="Clock.FrameStartTime"/>: a little before the frame that
    /// shows it.
    /// </summary>
    public double MovedAt { get; private set; }

    public Vector2 Position { get; private set; }
    public Vector2 Start { get; }
    public Vector2 Delta { get; private set; }
    public TouchPhase Phase { get; private set; }

    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Cancelled;

    /// <summary>What the source tells between two frames; the next one shows it.</summary>
    internal void MoveTo(Vector2 position, double? time)
    {
        if (endPhase == null && position != nextPosition)
            (nextPosition, nextMovedAt) = (position, time ?? double.MaxValue);
    }

    internal void End(TouchPhase phase) => endPhase ??= phase;

    /// <summary>It shows from this frame on. Who told no time came with the frame.</summary>
    internal void SetMovedAt() => MovedAt = Math.Min(nextMovedAt, Clock.FrameStartTime);

    internal void NextFrame()
    {
        Delta = nextPosition - Position;
        if (Delta != Vector2.Zero)
            SetMovedAt();
        Position = nextPosition;
        Phase = endPhase ?? (Delta == Vector2.Zero ? TouchPhase.Still : TouchPhase.Moved);
    }
}
