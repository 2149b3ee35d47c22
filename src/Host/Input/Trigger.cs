using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Reports touches of the widget on its object. If the object has no widget, it reports touches of all widgets below
/// it. Widgets without a trigger let touches through.
/// </summary>
public class Trigger : Component
{
    double ignoresClicksUntil;

    public HandlerList Pressed { get; } = new();
    public HandlerList Released { get; } = new();
    public HandlerList Clicked { get; } = new();

    /// <summary>Raised when the trigger has been held for <see cref="LongPressSeconds"/>. No click follows.</summary>
    public HandlerList LongPressed { get; } = new();

    /// <summary>
    /// Raised when a finger that pressed this trigger moves beyond the drag threshold, even if another trigger handles
    /// the drag.
    /// </summary>
    public HandlerList DragStarted { get; } = new();
    public HandlerList Dragged { get; } = new();
    public HandlerList DragEnded { get; } = new();

    /// <summary>Raised when a finger that holds the trigger leaves its widget.</summary>
    public HandlerList DraggedOut { get; } = new();
    public HandlerList Wheeled { get; } = new();

    public double LongPressSeconds { get; set; } = 0.5;

    /// <summary>How far outside the widget a touch still counts.</summary>
    public float TouchMargin { get; set; }

    /// <summary>
    /// How far a finger can move before a drag begins. Up to there, the release still counts as a click.
    /// </summary>
    public float DragThreshold { get; set; } = 16;

    /// <summary>
    /// Decides from the movement of the finger whether this trigger handles a drag. If this is null, it handles every
    /// drag if <see cref="Dragged"/> has handlers. Otherwise the next trigger above is asked, for example the list that
    /// contains a button.
    /// </summary>
    public Func<Vector2, bool>? AcceptsDrag { get; set; }

    /// <summary>
    /// The movement of the touch in this frame. Only set while the handlers of <see cref="Dragged"/> run.
    /// </summary>
    public Vector2 DragDelta { get; internal set; }

    /// <summary>The steps of the mouse wheel. Only set while the handlers of <see cref="Wheeled"/> run.</summary>
    public float WheelSteps { get; internal set; }

    /// <summary>Ignores clicks by touches that begin within this many seconds.</summary>
    public void IgnoreClicks(double seconds) => ignoresClicksUntil = Clock.FrameStartTime + seconds;

    /// <summary>
    /// Ends a period without clicks, started by <see cref="IgnoreClicks"/>, after this many seconds at the latest.
    /// </summary>
    public void AcceptClicksWithin(double seconds) =>
        ignoresClicksUntil = Math.Min(ignoresClicksUntil, Clock.FrameStartTime + seconds);

    /// <summary>Calls the click handlers, as a click of the player does.</summary>
    public void Click() => RunHandlers(Clicked);

    internal bool IgnoresClicksAt(double time) => time < ignoresClicksUntil;

    /// <summary>The time when the trigger last became active, by itself or together with an object above it.</summary>
    internal double EnabledAt { get; private set; }

    protected override void Enabled() => EnabledAt = Clock.FrameStartTime;

    protected override void Disabled() => Touches.Detach(this);

    /// <summary>Calls the handlers, unless the trigger was destroyed.</summary>
    internal void RunHandlers(HandlerList handlers)
    {
        if (IsAlive)
            handlers.Run(this);
    }

    /// <summary>
    /// Returns the nearest trigger, from this one upwards, that handles a drag in this direction. Returns null if there
    /// is none or if another touch already drags it.
    /// </summary>
    internal Trigger? FindDragTarget(Vector2 movement)
    {
        for (var trigger = this; trigger != null; trigger = trigger.ParentTrigger)
            if (trigger.IsOn && trigger.HandlesDrag(movement))
                return Touches.IsDragged(trigger) ? null : trigger;
        return null;
    }

    /// <summary>
    /// Returns the nearest trigger, from this one upwards, that has handlers for the mouse wheel, or null.
    /// </summary>
    internal Trigger? FindWheelTarget()
    {
        for (var trigger = this; trigger != null; trigger = trigger.ParentTrigger)
            if (trigger.IsOn && trigger.Wheeled.Count > 0)
                return trigger;
        return null;
    }

    bool HandlesDrag(Vector2 movement) => AcceptsDrag?.Invoke(movement) ?? Dragged.Count > 0;

    Trigger? ParentTrigger => Object.Parent?.FindInParents<Trigger>();
}
