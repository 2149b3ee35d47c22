using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Runs the routines of requests to the game server, and stops them when the game restarts.</summary>
public static class WebTaskManager
{
    static readonly List<Routine> tasks = [];

    public static void StartTask(IEnumerator<object?> steps)
    {
        tasks.RemoveAll(static task => task.IsDone);
        if (RoutineTaskManager.AddTask(steps) is { } task)
            tasks.Add(task);
    }

    /// <summary>Stops all requests, including those that wait for the player to try again.</summary>
    public static void ClearTasks()
    {
        foreach (var task in tasks)
            task.Stop();
        tasks.Clear();
        WebRequest2.webNetwork.DiscardPendingReplies();
    }
}
