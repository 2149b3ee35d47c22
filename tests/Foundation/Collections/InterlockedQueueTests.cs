using Orrik.Foundation;

namespace Velmora.Tests;

public class InterlockedQueueTests
{
    [Fact]
    public void Items_of_each_thread_keep_their_order_and_none_is_lost()
    {
        const int Items = 20_000;
        var queue = new InterlockedQueue<(int Thread, int Index)>();
        var writers = Enumerable
            .Range(0, 3)
            .Select(thread => new Thread(() =>
            {
                for (var i = 0; i < Items; i++)
                    queue.Enqueue((thread, i));
            }))
            .ToList();
        writers.ForEach(writer => writer.Start());

        var received = new List<(int Thread, int Index)>();
        while (writers.Exists(writer => writer.IsAlive))
        {
            queue.FlushToList(received);
            if (queue.TryDequeue(out var item))
                received.Add(item);
        }
        queue.FlushToList(received);

        Assert.True(queue.IsEmpty);
        foreach (var thread in received.GroupBy(item => item.Thread))
            Assert.Equal(Enumerable.Range(0, Items), thread.Select(item => item.Index));
        Assert.Equal(3 * Items, received.Count);
    }

    [Fact]
    public void Peeking_does_not_remove_the_item()
    {
        var queue = new InterlockedQueue<string>(["a", "b"]);

        Assert.True(queue.TryPeek(out var first));
        Assert.Equal("a", first);
        Assert.Equal(["a", "b"], queue.FlushToList());
        Assert.False(queue.TryPeek(out _));
        Assert.Empty(queue.FlushToList());
    }
}
