using Orrik.Host;

namespace Orrik.Foundation.Threading;

/// <summary>A few threads of its own that run queued tasks in order.</summary>
public sealed class ThreadPool : Singleton<ThreadPool>
{
    const int MaxThreadCount = 2;
    static readonly TimeSpan idleCheckInterval = TimeSpan.FromMilliseconds(200);

    readonly List<Thread> threads = [];
    readonly InterlockedQueue<ConcurrentTask> taskQueue = new();
    readonly SemaphoreSlim taskEvent = new(0);
    volatile bool reqExit;

    public void Initialize()
    {
        reqExit = false;
        for (var i = 0; i < MaxThreadCount; i++)
        {
            var thread = new Thread(ProcessTasks) { Name = $"Pool thread {i}", IsBackground = true };
            threads.Add(thread);
            thread.Start();
        }
    }

    public void AddTask(ConcurrentTask task)
    {
        taskQueue.Enqueue(task);
        taskEvent.Release();
    }

    /// <summary>Waits for the tasks that run. Those still queued are dropped, and whoever joins them goes on.</summary>
    public void Cleanup()
    {
        reqExit = true;
        foreach (var thread in threads)
            thread.Join();
        threads.Clear();
        foreach (var task in taskQueue.FlushToList())
            task.Completed = true;
    }

    void ProcessTasks()
    {
        while (!reqExit)
            if (taskEvent.Wait(idleCheckInterval) && taskQueue.TryDequeue(out var task))
                task.Run();
    }

    public sealed class ConcurrentTask(Action task, Action? onCompleted = null)
    {
        volatile bool completed;

        /// <summary>The pool has finished with the task, whether it went well or not.</summary>
        public bool Completed
        {
            get => completed;
            internal set => completed = value;
        }

        public void Join()
        {
            while (!Completed)
                Thread.Sleep(10);
        }

        internal void Run()
        {
            Log.TryRun(
                () =>
                {
                    task();
                    onCompleted?.Invoke();
                },
                "a pool task"
            );
            Completed = true;
        }
    }
}
