using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Calls functions at fixed intervals, whatever the device's clock is set to; stands still while the program sleeps and
/// during a play.
/// </summary>
public sealed class TaskScheduler : PersistentComponent<TaskScheduler>
{
    /// <summary>A task that is later than this makes up for nothing more: the program was held for long.</summary>
    const double LongestLag = 10;

    readonly List<Task> tasks = [];
    int nextId = 1;
    int pauseStack;

    sealed class Task(int id, Action callback, int interval)
    {
        public int Id => id;
        public Action Callback => callback;
        public int Interval => interval;
        public double Due = Clock.RealTime + interval;
        public double LeftWhenPaused;
        public bool Removed;
    }

    /// <summary>The first call comes one interval from now. Answers the number to remove it by.</summary>
    public int RegisterScheduledTask(Action callback, int intervalSeconds)
    {
        tasks.Add(new(nextId, callback, intervalSeconds));
        return nextId++;
    }

    public void RemoveScheduledTask(int id)
    {
        int at = tasks.FindIndex(task => task.Id == id);
        if (at >= 0)
            tasks[at].Removed = true;
    }

    public void Clear()
    {
        foreach (var task in tasks)
            task.Removed = true;
    }

    public void Pause()
    {
        if (pauseStack == 0)
        {
            foreach (var task in tasks)
                task.LeftWhenPaused = task.Due - Clock.FrameStart;
        }
        pauseStack++;
        Debug.Log($"TaskScheduler.Pause : {pauseStack}");
    }

    /// <summary>Every task keeps the time that it had left when the first pause began.</summary>
    public void Unpause()
    {
        pauseStack--;
        Debug.Log($"TaskScheduler.Unpause : {pauseStack}");
        if (pauseStack != 0)
            return;
        foreach (var task in tasks)
            task.Due = Clock.FrameStart + task.LeftWhenPaused;
    }

    /// <summary>A start afresh: pauses that nobody will take back are forgotten.</summary>
    public void ResetPause() => pauseStack = 0;

    protected override void Frame()
    {
        if (pauseStack > 0 || tasks.Count == 0)
            return;
        double now = Clock.FrameStart;
        int count = tasks.Count; // tasks may register others meanwhile
        for (int i = 0; i < count; i++)
        {
            var task = tasks[i];
            if (task.Removed || now < task.Due)
                continue;
            // Not from now: late tasks catch up, one call a frame, and keep their phase.
            task.Due = (now - task.Due > LongestLag ? now : task.Due) + task.Interval;
            Host.Log.Guard(task.Callback, "a scheduled task");
        }
        tasks.RemoveAll(static task => task.Removed);
    }
}
