using System.Numerics;

namespace Orrik.Host;

public enum TouchPhase { Began, Moved, Still, Ended, Cancelled }

/// <summary>One finger, or the left mouse button, in this frame. Positions lie on the field: origin bottom left, y up.</summary>
public sealed class Touch(int id)
{
    public int Id => id;
    public Vector2 Position { get; internal set; }
    public Vector2 Start { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public TouchPhase Phase { get; internal set; }

    /// <summary>The trigger that it pressed, if any.</summary>
    public Trigger? Pressed { get; internal set; }

    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Cancelled;
}
