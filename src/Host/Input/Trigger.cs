using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Tells what touches do to the widget on its object; where that has none, to all widgets below it.
/// Widgets without a trigger let touches through.
/// </summary>
public class Trigger : Component
{
    double ignoresClicksUntil;

    public HandlerList Pressed { get; } = new();
    public HandlerList Released { get; } = new();
    public HandlerList Clicked { get; } = new();

    /// <summary>Held long enough; no click follows.</summary>
    public HandlerList LongPressed { get; } = new();

    /// <summary>A finger that pressed it strays, whoever takes the drag.</summary>
    public HandlerList DragStarted { get; } = new();
    public HandlerList Dragged { get; } = new();
    public HandlerList DragEnded { get; } = new();

    /// <summary>The touch left the widget while it was held.</summary>
    public HandlerList DraggedOut { get; } = new();
    public HandlerList Wheeled { get; } = new();

    public double LongPressSeconds { get; set; } = 0.5;

    /// <summary>How far beside its widget a finger may come down.</summary>
    public float TouchMargin { get; set; }

    /// <summary>A finger that strays no further still clicks.</summary>
    public float DragThreshold { get; set; } = 16;

    /// <summary>
    /// Whether it takes a drag that sets out this way; by default if somebody hears <see cref="Dragged"/>.
    /// What it doesn't take goes on to the next trigger above it: from a button to its list.
    /// </summary>
    public Func<Vector2, bool>? AcceptsDrag { get; set; }

    /// <summary>Way of the touch in this frame, and steps of the wheel, while their handlers run.</summary>
    public Vector2 DragDelta { get; internal set; }
    public float WheelSteps { get; internal set; }

    /// <summary>A finger that comes down on it within so many seconds doesn't click.</summary>
    public void IgnoreClicks(double seconds) => ignoresClicksUntil = Clock.FrameStartTime + seconds;

    /// <summary>If it rests, it wakes after so many seconds at the latest.</summary>
    public void AcceptClicksWithin(double seconds) =>
        ignoresClicksUntil = Math.Min(ignoresClicksUntil, Clock.FrameStartTime + seconds);

    /// <summary>The same as a click by hand.</summary>
    public void Click() => RunHandlers(Clicked);

    internal bool IgnoresClicksAt(double time) => time < ignoresClicksUntil;

    /// <summary>When it was last switched on, itself or with its page.</summary>
    internal double EnabledAt { get; private set; }

    protected override void Enabled() => EnabledAt = Clock.FrameStartTime;

    protected override void Disabled() => Touches.Detach(this);

    internal void RunHandlers(HandlerList handlers)
    {
        if (IsAlive)
            handlers.Run(this);
    }

    /// <summary>The nearest trigger from here upwards that takes such a drag and isn't dragged already.</summary>
    internal Trigger? FindDragTarget(Vector2 movement)
    {
        for (var trigger = this; trigger != null; trigger = trigger.ParentTrigger)
            if (trigger.IsOn && (trigger.AcceptsDrag?.Invoke(movement) ?? trigger.Dragged.Count > 0))
                return Touches.IsDragged(trigger) ? null : trigger;
        return null;
    }

    /// <summary>The nearest trigger from here upwards that hears the wheel.</summary>
    internal Trigger? FindWheelTarget()
    {
        for (var trigger = this; trigger != null; trigger = trigger.ParentTrigger)
            if (trigger.IsOn && trigger.Wheeled.Count > 0)
                return trigger;
        return null;
    }

    Trigger? ParentTrigger => Object.Parent?.FindInParents<Trigger>();
}
