using ConcurrentTask = Orrik.Foundation.Threading.ThreadPool.ConcurrentTask;
using ThreadPool = Orrik.Foundation.Threading.ThreadPool;

namespace Velmora.Tests;

public class ThreadPoolTests
{
    [Fact]
    public void The_pool_runs_two_tasks_at_once_and_continues_after_a_failure()
    {
        var pool = new ThreadPool();
        pool.Initialize();
        try
        {
            var barrier = new Barrier(2);
            var firstTasks = new[] { CreateMeetingTask(), CreateMeetingTask() };
            var failing = new ConcurrentTask(() => throw new InvalidOperationException());
            var last = CreateMeetingTask();
            foreach (var task in (ConcurrentTask[])[.. firstTasks, failing, last, CreateMeetingTask()])
                pool.AddTask(task);

            failing.Join();
            last.Join();

            Assert.Equal(2, barrier.CurrentPhaseNumber);

            // The task ends only when another one runs at the same time.
            ConcurrentTask CreateMeetingTask() => new(() => barrier.SignalAndWait(TimeSpan.FromSeconds(20)));
        }
        finally
        {
            pool.Cleanup();
        }
    }
}
