using Orrik.Host;

namespace Orrik.Foundation.Threading;

/// <summary>Runs queued tasks on a few background threads, in the order in which they were added.</summary>
public sealed class ThreadPool : Singleton<ThreadPool>
{
    const int MaxThreadCount = 2;

    /// <summary>Idle threads check this often whether the pool has been stopped.</summary>
    static readonly TimeSpan idleCheckInterval = TimeSpan.FromMilliseconds(200);

    readonly List<Thread> threads = [];
    readonly InterlockedQueue<ConcurrentTask> taskQueue = new();
    readonly SemaphoreSlim taskEvent = new(0);
    volatile bool reqExit;

    /// <summary>Starts the threads.</summary>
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

    /// <summary>
    /// Stops the threads after the tasks that they are running. Tasks that are still queued never run, but count as
    /// completed, so that <see cref="ConcurrentTask.Join"/> returns.
    /// </summary>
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

    /// <summary>A task for the pool.</summary>
    /// <param name="task">Runs on a thread of the pool. Its exceptions are logged.</param>
    /// <param name="onCompleted">Called on the same thread after the task, unless the task has thrown.</param>
    public sealed class ConcurrentTask(Action task, Action? onCompleted = null)
    {
        volatile bool completed;

        /// <summary>Whether the task has run, has failed or was discarded.</summary>
        public bool Completed
        {
            get => completed;
            internal set => completed = value;
        }

        /// <summary>Blocks the calling thread until the task is completed.</summary>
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
