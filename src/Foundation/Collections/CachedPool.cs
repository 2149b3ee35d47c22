namespace Orrik.Foundation;

/// <summary>
/// A linked list that keeps the nodes it no longer needs for later, so that steady use allocates nothing.
/// </summary>
public class CachedPool<T>
{
    public const int DEFAULT_CAPACITY = 16;

    readonly LinkedList<T> pool = []; // the live nodes
    readonly LinkedList<T> cache = []; // the free nodes
    readonly Func<CachedPool<T>, T> allocator;

    /// <param name="allocator">Gives the value with which a new node starts.</param>
    public CachedPool(int capacity, Func<CachedPool<T>, T> allocator)
    {
        this.allocator = allocator;
        Reserve(capacity);
    }

    public int Count => pool.Count;

    /// <summary>How many free nodes are at hand.</summary>
    public int Capacity => cache.Count;

    public LinkedListNode<T>? First => pool.First;

    public void Reserve(int count)
    {
        for (var i = 0; i < count; i++)
            cache.AddLast(allocator(this));
    }

    public LinkedListNode<T> AllocFirst()
    {
        var node = PopCache();
        pool.AddFirst(node);
        return node;
    }

    public LinkedListNode<T> AllocLast()
    {
        var node = PopCache();
        pool.AddLast(node);
        return node;
    }

    public LinkedListNode<T> AllocAfter(LinkedListNode<T> position)
    {
        ThrowIfNotInList(position);
        var node = PopCache();
        pool.AddAfter(position, node);
        return node;
    }

    public LinkedListNode<T> AllocBefore(LinkedListNode<T> position)
    {
        ThrowIfNotInList(position);
        var node = PopCache();
        pool.AddBefore(position, node);
        return node;
    }

    /// <summary>Frees the node. Read its successor before: afterwards it has another one.</summary>
    public void Remove(LinkedListNode<T> node)
    {
        pool.Remove(node);
        cache.AddLast(node);
    }

    public bool Remove(T value)
    {
        if (pool.Find(value) is not { } node)
            return false;
        Remove(node);
        return true;
    }

    public void Clear()
    {
        while (pool.First is { } node)
            Remove(node);
    }

    void ThrowIfNotInList(LinkedListNode<T> node)
    {
        if (node.List != pool)
            throw new InvalidOperationException("The node is not in the list.");
    }

    LinkedListNode<T> PopCache()
    {
        if (cache.Count == 0)
            Reserve(Math.Max(DEFAULT_CAPACITY, 2 * Count));
        var node = cache.Last!;
        cache.RemoveLast();
        return node;
    }
}
