using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Calls functions at fixed intervals, whatever the device's clock is set to; stands still while the program sleeps and
/// during a play.
/// </summary>
public sealed class TaskScheduler : PersistentComponent<TaskScheduler>
{
    /// <summary>A task that is later than this makes up for nothing more: the program was held for long.</summary>
    const double MaxDelaySeconds = 10;

    readonly List<Task> tasks = [];
    int nextId = 1;
    int pauseStack;

    sealed class Task(int id, Action callback, int interval)
    {
        public int Id => id;
        public Action Callback => callback;
        public int Interval => interval;
        public double DueTime = Clock.RealTime + interval;
        public double RemainingWhenPaused;
        public bool IsRemoved;
    }

    /// <summary>The first call comes one interval from now. Answers the number to remove it by.</summary>
    public int RegisterScheduledTask(Action callback, int intervalSeconds)
    {
        tasks.Add(new(nextId, callback, intervalSeconds));
        return nextId++;
    }

    public void RemoveScheduledTask(int id)
    {
        int index = tasks.FindIndex(task => task.Id == id);
        if (index >= 0)
            tasks[index].IsRemoved = true;
    }

    public void Clear()
    {
        foreach (var task in tasks)
            task.IsRemoved = true;
    }

    public void Pause()
    {
        if (pauseStack == 0)
        {
            foreach (var task in tasks)
                task.RemainingWhenPaused = task.DueTime - Clock.FrameStartTime;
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
            task.DueTime = Clock.FrameStartTime + task.RemainingWhenPaused;
    }

    /// <summary>A start afresh: pauses that nobody will take back are forgotten.</summary>
    public void ResetPause() => pauseStack = 0;

    protected override void Frame()
    {
        if (pauseStack > 0 || tasks.Count == 0)
            return;
        double now = Clock.FrameStartTime;
        int count = tasks.Count; // tasks may register others meanwhile
        for (int i = 0; i < count; i++)
        {
            var task = tasks[i];
            if (task.IsRemoved || now < task.DueTime)
                continue;
            // Not from now: late tasks catch up, one call a frame, and keep their phase.
            task.DueTime = (now - task.DueTime > MaxDelaySeconds ? now : task.DueTime) + task.Interval;
            Host.Log.TryRun(task.Callback, "a scheduled task");
        }
        tasks.RemoveAll(static task => task.IsRemoved);
    }
}
