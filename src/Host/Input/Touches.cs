using System.Numerics;

namespace Orrik.Host;

/// <summary>The touches of this frame, and their way to the widgets.</summary>
public static class Touches
{
    static readonly List<Touch> all = [];
    static readonly List<Touch> newTouches = [];
    static readonly List<(Vector2 Position, float Steps)> wheelTurns = [];
    static int lastId;

    public static IReadOnlyList<Touch> All => all;

    /// <summary>The one whose handler is running; null when code changes a value.</summary>
    public static Touch? Current { get; private set; }

    /// <summary>The two fingers that have been down longest, while there are two.</summary>
    public static (Touch, Touch)? FirstTwo =>
        all is [{ IsOver: false } first, { IsOver: false } second, ..] ? (first, second) : null;

    /// <summary>Where the last touch was.</summary>
    public static Vector2 LastPosition { get; private set; }

    /// <summary>Whether touches reach widgets. Switched off, pressed widgets get their release and no click.</summary>
    public static bool ReachWidgets { get; set; } = true;

    /// <summary>
    /// Comes before the touches of a frame are shown: fingers that code adds or moves here belong to this frame.
    /// </summary>
    public static event Action? Updating;

    /// <summary>Adds a finger from the window, a test or another source; answers its id.</summary>
    /// <param name="time">When it came down, if that is known: see <see cref="Touch.MovedAt"/>.</param>
    public static int Press(Vector2 position, double? time = null)
    {
        newTouches.Add(new(++lastId, position, time));
        return lastId;
    }

    public static void Move(int id, Vector2 position, double? time = null) => Find(id)?.MoveTo(position, time);

    public static void Release(int id) => Find(id)?.End(TouchPhase.Ended);

    /// <summary>Ends all without a click: the window lost them.</summary>
    public static void Cancel()
    {
        foreach (var touch in all)
            touch.End(TouchPhase.Cancelled);
        foreach (var touch in newTouches)
            touch.End(TouchPhase.Cancelled);
    }

    /// <summary>A turn of the wheel over a place: steps up are positive.</summary>
    public static void Wheel(Vector2 position, float steps) => wheelTurns.Add((position, steps));

    /// <summary>In this frame.</summary>
    internal static bool WheelTurned { get; private set; }

    /// <summary>The touch that clicked last.</summary>
    internal static Touch? LastClick { get; set; }

    internal static void Step()
    {
        if (Updating is { } updating)
            Log.TryRun(updating, "touches that code adds");
        all.RemoveAll(static touch => touch.IsOver);
        foreach (var touch in all)
            touch.NextFrame();
        foreach (var touch in newTouches)
            touch.SetMovedAt();
        all.AddRange(newTouches); // one that has ended already shows that in the next frame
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
        (Updating, LastClick) = (null, null);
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
