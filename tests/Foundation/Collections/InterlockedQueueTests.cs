using Orrik.Foundation;
using ConcurrentTask = Orrik.Foundation.Threading.ThreadPool.ConcurrentTask;
using ThreadPool = Orrik.Foundation.Threading.ThreadPool;

namespace Velmora.Tests;

public class InterlockedQueueTests
{
    [Fact]
    public void ItemsOfEachThreadKeepTheirOrderAndNoneIsLost()
    {
        const int Items = 20_000;
        var queue = new InterlockedQueue<(int Thread, int Number)>();
        var writers = Enumerable
            .Range(0, 3)
            .Select(thread => new Thread(() =>
            {
                for (var i = 0; i < Items; i++)
                    queue.Enqueue((thread, i));
            }))
            .ToList();
        writers.ForEach(writer => writer.Start());

        var got = new List<(int Thread, int Number)>();
        while (writers.Exists(writer => writer.IsAlive))
        {
            queue.FlushToList(got);
            if (queue.TryDequeue(out var item))
                got.Add(item);
        }
        queue.FlushToList(got);

        Assert.True(queue.IsEmpty);
        foreach (var thread in got.GroupBy(item => item.Thread))
            Assert.Equal(Enumerable.Range(0, Items), thread.Select(item => item.Number));
        Assert.Equal(3 * Items, got.Count);
    }

    [Fact]
    public void PeekingLeavesTheItem()
    {
        var queue = new InterlockedQueue<string>(["a", "b"]);

        Assert.True(queue.TryPeek(out var first));
        Assert.Equal("a", first);
        Assert.Equal(["a", "b"], queue.FlushToList());
        Assert.False(queue.TryPeek(out _));
        Assert.Empty(queue.FlushToList());
    }

    [Fact]
    public void ThePoolRunsTwoTasksAtOnceAndOutlivesAFailure()
    {
        var pool = new ThreadPool();
        pool.Initialize();
        try
        {
            var meeting = new Barrier(2);
            var both = new[] { Meet(), Meet() };
            var failing = new ConcurrentTask(() => throw new InvalidOperationException());
            var last = Meet();
            foreach (var task in (ConcurrentTask[])[.. both, failing, last, Meet()])
                pool.AddTask(task);

            failing.Join();
            last.Join();

            Assert.Equal(2, meeting.CurrentPhaseNumber);

            ConcurrentTask Meet() => new(() => meeting.SignalAndWait(TimeSpan.FromSeconds(20)));
        }
        finally
        {
            pool.Cleanup();
        }
    }
}
