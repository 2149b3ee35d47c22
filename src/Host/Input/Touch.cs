using System.Numerics;

namespace Orrik.Host;

/// <summary>The state of a touch in the current frame.</summary>
public enum TouchPhase
{
    Began,
    Moved,
    Still,
    Ended,
    Canceled,
}

/// <summary>
/// A finger on the screen, or the pressed left mouse button, in the current frame. Positions are points of the virtual
/// screen: the origin is at the bottom left, and y points up.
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
        MovedAt = time ?? double.MaxValue;
    }

    public int Id => id;

    /// <summary>
    /// The time when the finger reached its position, comparable to <see cref="Clock.FrameStartTime"/>. It lies shortly
    /// before the start of the frame that shows the position.
    /// </summary>
    public double MovedAt { get; private set; }

    public Vector2 Position { get; private set; }

    /// <summary>The position where the touch began.</summary>
    public Vector2 Start { get; }

    /// <summary>The movement since the last frame.</summary>
    public Vector2 Delta { get; private set; }
    public TouchPhase Phase { get; private set; }

    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;

    /// <summary>Stores a position that was reported between two frames. The next frame shows it.</summary>
    internal void MoveTo(Vector2 position, double? time)
    {
        if (endPhase != null || position == nextPosition)
            return;
        nextPosition = position;
        nextMovedAt = time ?? double.MaxValue;
    }

    internal void End(TouchPhase phase) => endPhase ??= phase;

    /// <summary>
    /// Shows the touch where it began. If it has moved since then, the next frame shows that. If the source reported no
    /// time, the start of the frame is used.
    /// </summary>
    internal void Begin() => MovedAt = Math.Min(MovedAt, Clock.FrameStartTime);

    internal void NextFrame()
    {
        Delta = nextPosition - Position;
        if (Delta != Vector2.Zero)
            MovedAt = Math.Min(nextMovedAt, Clock.FrameStartTime);
        Position = nextPosition;
        Phase = endPhase ?? (Delta == Vector2.Zero ? TouchPhase.Still : TouchPhase.Moved);
    }
}
