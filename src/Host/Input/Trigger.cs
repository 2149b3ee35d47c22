using System.Numerics;

namespace Orrik.Host;

/// <summary>Tells what touches do to the widget on its object.</summary>
public partial class Trigger : Component
{
    public HandlerList Pressed { get; } = new();
    public HandlerList Released { get; } = new();
    public HandlerList Clicked { get; } = new();

    /// <summary>Held long enough; no click follows.</summary>
    public HandlerList LongPressed { get; } = new();
    public HandlerList DragStarted { get; } = new();
    public HandlerList Dragged { get; } = new();
    public HandlerList DragEnded { get; } = new();

    /// <summary>The touch left the widget while it was held.</summary>
    public HandlerList DraggedOut { get; } = new();
    public HandlerList Wheeled { get; } = new();

    public double LongPressSeconds { get; set; } = 0.5;

    /// <summary>Way of the touch in this frame, and steps of the wheel, while their handlers run.</summary>
    public Vector2 DragDelta { get; internal set; }
    public float WheelSteps { get; internal set; }

    /// <summary>The same as a click by hand.</summary>
    public void Click() => Clicked.Run(ToString());
}
