using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>Calls functions at fixed intervals of the wall clock; stands still while the program sleeps and during a play.</summary>
public sealed class TaskScheduler : PersistentComponent<TaskScheduler>
{
    readonly List<Task> tasks = [];
    int nextId = 1;
    int pauseStack;

    sealed class Task(int id, Action callback, TimeSpan interval)
    {
        public int Id => id;
        public Action Callback => callback;
        public TimeSpan Interval => interval;
        public DateTime Due = Clock.UtcNow + interval;
        public TimeSpan LeftWhenPaused;
        public bool Removed;
    }

    /// <summary>The first call comes one interval from now. Answers the number to remove it by.</summary>
    public int RegisterScheduledTask(Action callback, int intervalSeconds)
    {
        tasks.Add(new(nextId, callback, TimeSpan.FromSeconds(intervalSeconds)));
        return nextId++;
    }

    public void RemoveScheduledTask(int id)
    {
        int at = tasks.FindIndex(task => task.Id == id);
        if (at >= 0) tasks[at].Removed = true;
    }

    public void Clear()
    {
        foreach (var task in tasks) task.Removed = true;
    }

    public void Pause()
    {
        if (pauseStack == 0)
        {
            var now = Clock.UtcNow;
            foreach (var task in tasks) task.LeftWhenPaused = task.Due - now;
        }
        pauseStack++;
        Debug.Log($"TaskScheduler.Pause : {pauseStack}");
    }

    /// <summary>Every task keeps the time that it had left when the first pause began.</summary>
    public void Unpause()
    {
        pauseStack--;
        Debug.Log($"TaskScheduler.Unpause : {pauseStack}");
        if (pauseStack != 0) return;
        var now = Clock.UtcNow;
        foreach (var task in tasks) task.Due = now + task.LeftWhenPaused;
    }

    /// <summary>A start afresh: pauses that nobody will take back are forgotten.</summary>
    public void ResetPause() => pauseStack = 0;

    protected override void Frame()
    {
        if (pauseStack > 0 || tasks.Count == 0) return;
        var now = Clock.UtcNow;
        int count = tasks.Count; // tasks may register others meanwhile
        for (int i = 0; i < count; i++)
        {
            var task = tasks[i];
            if (task.Removed || now < task.Due) continue;
            task.Due += task.Interval; // not from now: late tasks catch up, one call a frame, and keep their phase
            Host.Log.Guard(task.Callback, "a scheduled task");
        }
        tasks.RemoveAll(static task => task.Removed);
    }
}
