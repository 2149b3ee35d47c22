using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Calls functions at fixed intervals, independently of the device's date. The game pauses it while it is in the
/// background and while a song is played.
/// </summary>
public sealed class TaskScheduler : PersistentComponent<TaskScheduler>
{
    /// <summary>
    /// Largest delay, in seconds, after which missed calls are made up for. A longer one means that the program was
    /// suspended.
    /// </summary>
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

    /// <summary>
    /// Schedules a function, which is first called after one interval. Returns the ID for
    /// <see cref="RemoveScheduledTask"/>.
    /// </summary>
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

    /// <summary>Pauses all tasks until <see cref="Unpause"/> was called as often as this method.</summary>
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

    /// <summary>
    /// Ends one pause. After the last one, each task continues with the time that remained when the first pause began.
    /// </summary>
    public void Unpause()
    {
        pauseStack--;
        Debug.Log($"TaskScheduler.Unpause : {pauseStack}");
        if (pauseStack != 0)
            return;
        foreach (var task in tasks)
            task.DueTime = Clock.FrameStartTime + task.RemainingWhenPaused;
    }

    /// <summary>
    /// Ends all pauses. Unlike <see cref="Unpause"/>, it doesn't postpone the tasks by the length of the pause. Called
    /// when the game restarts, because the screens that would end the pauses are gone.
    /// </summary>
    public void ResetPause() => pauseStack = 0;

    protected override void Frame()
    {
        if (pauseStack > 0 || tasks.Count == 0)
            return;
        double now = Clock.FrameStartTime;
        int count = tasks.Count; // Tasks may add others, which have to wait for the next frame.
        for (int i = 0; i < count; i++)
        {
            var task = tasks[i];
            if (task.IsRemoved || now < task.DueTime)
                continue;
            // Continue from the due time instead of the current time, so that delayed tasks catch up with one call per
            // frame and keep their rhythm.
            bool wasSuspended = now - task.DueTime > MaxDelaySeconds;
            task.DueTime = (wasSuspended ? now : task.DueTime) + task.Interval;
            Host.Log.TryRun(task.Callback, "a scheduled task");
        }
        tasks.RemoveAll(static task => task.IsRemoved);
    }
}
