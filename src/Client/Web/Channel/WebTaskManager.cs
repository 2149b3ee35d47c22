using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Runs the requests to the game server.</summary>
public static class WebTaskManager
{
    static readonly List<Routine> tasks = [];

    public static void StartTask(IEnumerator<object?> task)
    {
        tasks.RemoveAll(static task => task.Done);
        if (RoutineTaskManager.AddTask(task) is { } routine)
            tasks.Add(routine);
    }

    /// <summary>Ends all of them, also those whose player still has to press "again".</summary>
    public static void ClearTasks()
    {
        foreach (var task in tasks)
            task.Stop();
        tasks.Clear();
        WebRequest2.webNetwork.Drop();
    }
}
