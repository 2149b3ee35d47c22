namespace Orrik.Foundation;

/// <summary>
/// A linked list that keeps removed nodes and reuses them, so that continuous use doesn't allocate memory.
/// </summary>
public class CachedPool<T>
{
    public const int DEFAULT_CAPACITY = 16;

    /// <summary>The nodes of the list.</summary>
    readonly LinkedList<T> pool = [];

    /// <summary>Removed nodes, and new ones that were not used yet.</summary>
    readonly LinkedList<T> cache = [];

    readonly Func<CachedPool<T>, T> allocator;

    /// <param name="allocator">Creates the initial value of a new node.</param>
    public CachedPool(int capacity, Func<CachedPool<T>, T> allocator)
    {
        this.allocator = allocator;
        Reserve(capacity);
    }

    public int Count => pool.Count;

    /// <summary>Number of nodes that can be added without allocating memory.</summary>
    public int Capacity => cache.Count;

    public LinkedListNode<T>? First => pool.First;

    /// <summary>Creates free nodes in advance.</summary>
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

    /// <summary>
    /// Removes a node. Read its neighbors before the call, because the node then belongs to another list.
    /// </summary>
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
