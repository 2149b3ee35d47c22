using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Runs the routines of code that has no object of its own. One runner stands on an object that survives all scenes.
/// </summary>
public sealed class RoutineTaskManager : Component
{
    /// <summary>What a worker that is stepped by hand does at the moment.</summary>
    public enum STATE
    {
        Sleep,
        Wait,
        Run,
    }

    static RoutineTaskManager? runner;

    public static bool IsAvailable => Runner != null;

    static RoutineTaskManager? Runner => runner is { IsAlive: true } ? runner : null;

    /// <summary>Starts a routine; null, with the error in the log, when its first stretch fails.</summary>
    public static Routine? AddTask(IEnumerator<object?> routine)
    {
        try
        {
            return (Runner ?? throw new InvalidOperationException("No object runs the tasks yet.")).Run(routine);
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return null;
        }
    }

    public static void RemoveTask(Routine? task)
    {
        if (Runner != null)
            task?.Stop();
    }

    public static void ClearTasks() => Runner?.StopRoutines();

    /// <summary>Calls the action once the wait is over.</summary>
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
