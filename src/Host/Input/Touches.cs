using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// The touches and wheel movements of the current frame. Passes them on to the triggers of the widgets.
/// </summary>
public static class Touches
{
    static readonly List<Touch> all = [];
    static readonly List<Touch> newTouches = [];
    static readonly List<(Vector2 Position, float Steps)> wheelTurns = [];
    static int lastId;

    public static IReadOnlyList<Touch> All => all;

    /// <summary>
    /// The touch whose handlers are currently running. Null if code, and not a touch, causes a change.
    /// </summary>
    public static Touch? Current { get; private set; }

    /// <summary>The two fingers that have been on the screen longest, or null if there are fewer than two.</summary>
    public static (Touch, Touch)? FirstTwo =>
        all is [{ IsOver: false } first, { IsOver: false } second, ..] ? (first, second) : null;

    /// <summary>The last known position of the touch that was processed last.</summary>
    public static Vector2 LastPosition { get; private set; }

    /// <summary>
    /// Whether touches affect widgets. When this is switched off, pressed widgets are released without a click.
    /// </summary>
    public static bool ReachWidgets { get; set; } = true;

    /// <summary>
    /// Raised before the touches of a frame are updated. Touches that a handler adds or moves count for this frame.
    /// </summary>
    public static event Action? Updating;

    /// <summary>
    /// Reports a new touch and returns its ID. The next frame shows it. Called by the window and by other sources, such
    /// as tests.
    /// </summary>
    /// <param name="time">
    /// The time when the finger touched the screen, or null for the start of the frame that shows it.
    /// </param>
    public static int Press(Vector2 position, double? time = null)
    {
        newTouches.Add(new(++lastId, position, time));
        return lastId;
    }

    /// <summary>Reports a new position of a touch. The next frame shows it.</summary>
    public static void Move(int id, Vector2 position, double? time = null) => Find(id)?.MoveTo(position, time);

    /// <summary>Reports that a finger was lifted. The next frame shows it.</summary>
    public static void Release(int id) => Find(id)?.End(TouchPhase.Ended);

    /// <summary>Ends all touches without a click. Called when the window no longer receives their events.</summary>
    public static void Cancel()
    {
        foreach (var touch in all)
            touch.End(TouchPhase.Canceled);
        foreach (var touch in newTouches)
            touch.End(TouchPhase.Canceled);
    }

    /// <summary>Reports that the mouse wheel was turned.</summary>
    /// <param name="position">The position of the mouse on the virtual screen.</param>
    /// <param name="steps">The number of steps. Positive values mean upwards.</param>
    public static void Wheel(Vector2 position, float steps)
    {
        // Touchpads also report movements to the side, often between those of a vertical movement.
        if (steps != 0)
            wheelTurns.Add((position, steps));
    }

    /// <summary>Whether the mouse wheel was turned in this frame.</summary>
    internal static bool WheelTurned { get; private set; }

    /// <summary>The touch that clicked last.</summary>
    internal static Touch? LastClick { get; set; }

    internal static void Step()
    {
        if (Updating is { } updating)
            Log.TryRun(updating, "a handler that adds or moves touches");
        all.RemoveAll(static touch => touch.IsOver);
        foreach (var touch in all)
            touch.NextFrame();
        foreach (var touch in newTouches)
            touch.Begin();
        // A touch that has ended already still begins in this frame, and ends in the next one.
        all.AddRange(newTouches);
        newTouches.Clear();
        foreach (var touch in all)
            UpdateTriggers(touch);
        UpdateWheel();
    }

    internal static void Reset()
    {
        all.Clear();
        newTouches.Clear();
        wheelTurns.Clear();
        Updating = null;
        LastClick = null;
        LastPosition = default;
        ReachWidgets = true;
    }

    internal static void Detach(Trigger trigger)
    {
        foreach (var touch in all)
            touch.Detach(trigger);
    }

    internal static bool AnyBegan => all.Exists(static touch => touch.Phase == TouchPhase.Began);

    internal static bool IsHeld(Trigger trigger) => all.Exists(touch => touch.Holds(trigger));

    internal static bool IsDragged(Trigger trigger) => all.Exists(touch => touch.Drags(trigger));

    static Touch? Find(int id) => all.Find(touch => touch.Id == id) ?? newTouches.Find(touch => touch.Id == id);

    static void UpdateTriggers(Touch touch)
    {
        Current = touch;
        LastPosition = touch.Position;
        try
        {
            if (ReachWidgets)
                touch.UpdateTriggers();
            else
                touch.Finish();
        }
        catch (Exception error)
        {
            Log.Error(error, $"touch {touch.Id}");
        }
        finally
        {
            Current = null;
        }
    }

    static void UpdateWheel()
    {
        WheelTurned = wheelTurns.Count > 0;
        for (int i = 0; i < wheelTurns.Count && ReachWidgets; i++)
        {
            if (HitTest.At(wheelTurns[i].Position)?.FindWheelTarget() is not { } trigger)
                continue;
            trigger.WheelSteps = wheelTurns[i].Steps;
            trigger.RunHandlers(trigger.Wheeled);
            trigger.WheelSteps = 0;
        }
        wheelTurns.Clear();
    }
}
