using System.Diagnostics.CodeAnalysis;

namespace Orrik.Foundation;

/// <summary>
/// A first-in, first-out queue that several threads can use at the same time. A lock protects every operation.
/// </summary>
public sealed class InterlockedQueue<T>
{
    readonly Lock queueLock = new();
    readonly Queue<T> queue;

    public InterlockedQueue() => queue = new();

    public InterlockedQueue(int capacity) => queue = new(capacity);

    public InterlockedQueue(IEnumerable<T> items) => queue = new(items);

    public int Count
    {
        get
        {
            lock (queueLock)
                return queue.Count;
        }
    }

    public bool IsEmpty => Count == 0;

    public void Enqueue(T item)
    {
        lock (queueLock)
            queue.Enqueue(item);
    }

    public bool TryDequeue([MaybeNullWhen(false)] out T item)
    {
        lock (queueLock)
            return queue.TryDequeue(out item);
    }

    public bool TryPeek([MaybeNullWhen(false)] out T item)
    {
        lock (queueLock)
            return queue.TryPeek(out item);
    }

    /// <summary>Removes all items and returns them.</summary>
    public List<T> FlushToList()
    {
        var list = new List<T>();
        FlushToList(list);
        return list;
    }

    /// <summary>Removes all items and appends them to a list, which the caller can reuse.</summary>
    public void FlushToList(List<T> list)
    {
        lock (queueLock)
        {
            list.AddRange(queue);
            queue.Clear();
        }
    }

    public void Clear()
    {
        lock (queueLock)
            queue.Clear();
    }
}
