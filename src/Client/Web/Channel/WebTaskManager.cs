using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Runs the requests to the game server.</summary>
public static class WebTaskManager
{
    static readonly List<Routine> tasks = [];

    public static void StartTask(IEnumerator<object?> steps)
    {
        tasks.RemoveAll(static task => task.IsDone);
        if (RoutineTaskManager.AddTask(steps) is { } task)
            tasks.Add(task);
    }

    /// <summary>Ends all of them, also those whose player still has to press "again".</summary>
    public static void ClearTasks()
    {
        foreach (var task in tasks)
            task.Stop();
        tasks.Clear();
        WebRequest2.webNetwork.DiscardPendingReplies();
    }
}
