using System.Numerics;

namespace Orrik.Host;

/// <summary>The touches of this frame, and their way to the widgets.</summary>
public static class Touches
{
    static readonly List<Touch> all = [];
    static readonly List<Touch> arriving = [];
    static readonly List<(Vector2 Position, float Steps)> turns = [];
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
    public static event Action? Gathering;

    /// <summary>Adds a finger from the window, a test or another source; answers its id.</summary>
    /// <param name="at">When it came down, if that is known: see <see cref="Touch.MovedAt"/>.</param>
    public static int Press(Vector2 position, double? at = null)
    {
        arriving.Add(new(++lastId, position, at));
        return lastId;
    }

    public static void Move(int id, Vector2 position, double? at = null) => Find(id)?.MoveTo(position, at);

    public static void Release(int id) => Find(id)?.End(TouchPhase.Ended);

    /// <summary>Ends all without a click: the window lost them.</summary>
    public static void Cancel()
    {
        foreach (var touch in all)
            touch.End(TouchPhase.Cancelled);
        foreach (var touch in arriving)
            touch.End(TouchPhase.Cancelled);
    }

    /// <summary>A turn of the wheel over a place: steps up are positive.</summary>
    public static void Wheel(Vector2 position, float steps) => turns.Add((position, steps));

    /// <summary>In this frame.</summary>
    internal static bool WheelTurned { get; private set; }

    /// <summary>The touch that clicked last.</summary>
    internal static Touch? LastClick { get; set; }

    internal static void Step()
    {
        if (Gathering is { } gathering)
            Log.Guard(gathering, "touches that code adds");
        all.RemoveAll(static touch => touch.IsOver);
        foreach (var touch in all)
            touch.NextFrame();
        foreach (var touch in arriving)
            touch.Arrive();
        all.AddRange(arriving); // one that has ended already shows that in the next frame
        arriving.Clear();
        foreach (var touch in all)
            Reach(touch);
        TurnWheel();
    }

    internal static void Reset()
    {
        all.Clear();
        arriving.Clear();
        turns.Clear();
        (Gathering, LastClick) = (null, null);
        LastPosition = default;
        ReachWidgets = true;
    }

    internal static void Lose(Trigger trigger)
    {
        foreach (var touch in all)
            touch.Lose(trigger);
    }

    internal static bool AnyBegan => all.Exists(static touch => touch.Phase == TouchPhase.Began);

    internal static bool AnyHolds(Trigger trigger) => all.Exists(touch => touch.Holds(trigger));

    internal static bool AnyDrags(Trigger trigger) => all.Exists(touch => touch.Drags(trigger));

    static Touch? Find(int id) => all.Find(touch => touch.Id == id) ?? arriving.Find(touch => touch.Id == id);

    static void Reach(Touch touch)
    {
        Current = touch;
        LastPosition = touch.Position;
        try
        {
            if (ReachWidgets)
                touch.Reach();
            else
                touch.LetGo();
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

    static void TurnWheel()
    {
        WheelTurned = turns.Count > 0;
        for (int i = 0; i < turns.Count && ReachWidgets; i++)
        {
            if (HitTest.At(turns[i].Position)?.WheelTaker() is not { } trigger)
                continue;
            trigger.WheelSteps = turns[i].Steps;
            trigger.Tell(trigger.Wheeled);
            trigger.WheelSteps = 0;
        }
        turns.Clear();
    }
}
