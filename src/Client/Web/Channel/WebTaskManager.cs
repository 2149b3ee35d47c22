using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Runs the requests to the game server.</summary>
public static class WebTaskManager
{
    static readonly List<Routine> tasks = [];

    public static bool IsActive => tasks.Exists(static task => !task.Done);

    public static void StartTask(IEnumerator<object?> task)
    {
        tasks.RemoveAll(static task => task.Done);
        if (RoutineTaskManager.AddTask(task) is { } routine) tasks.Add(routine);
    }

    /// <summary>Ends all that are on their way; nobody hears of them any more.</summary>
    public static void ClearTasks()
    {
        foreach (var task in tasks) task.Stop();
        tasks.Clear();
        WebRequest2.webNetwork.Drop();
    }
}
