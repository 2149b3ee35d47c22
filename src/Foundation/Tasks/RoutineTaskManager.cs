using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Runs routines for code that has no component of its own. The game creates one instance at start-up. Any further
/// instances are ignored.
/// </summary>
public sealed class RoutineTaskManager : Component
{
    /// <summary>The state of a worker routine. Sleep means that none is running.</summary>
    public enum STATE
    {
        Sleep,
        Wait,
        Run,
    }

    static RoutineTaskManager? runner;

    public static bool IsAvailable => Runner != null;

    static RoutineTaskManager? Runner => runner is { IsAlive: true } ? runner : null;

    /// <summary>
    /// Starts a routine. If it throws before its first wait, or if nothing can run it yet, the error is logged and null
    /// is returned.
    /// </summary>
    public static Routine? AddTask(IEnumerator<object?> routine)
    {
        try
        {
            if (Runner == null)
                throw new InvalidOperationException("Routines can't run before the game has started.");
            return Runner.Run(routine);
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return null;
        }
    }

    /// <summary>Stops a routine. Does nothing for null.</summary>
    public static void RemoveTask(Routine? task)
    {
        if (Runner != null)
            task?.Stop();
    }

    /// <summary>Stops all routines.</summary>
    public static void ClearTasks() => Runner?.StopRoutines();

    /// <summary>Calls the action after the wait.</summary>
    /// <param name="wait">A wait instruction such as <see cref="Wait.Seconds"/>, or null for one frame.</param>
    public static void RunDeferred(object? wait, Action action) => AddTask(CreateDeferred(wait, action));

    internal static IEnumerator<object?> CreateDeferred(object? wait, Action action)
    {
        yield return wait;
        action();
    }

    protected override void Created() => runner = Runner ?? this;

    protected override void Destroyed()
    {
        if (runner == this)
            runner = null;
    }
}
