namespace Orrik.Foundation;

/// <summary>
/// Reuses items, up to a fixed number. Items keep the state of their last use, so callers have to reset them.
/// </summary>
public sealed class FixedPool<T>
    where T : class
{
    /// <summary>The free items. The last one is used next.</summary>
    readonly T[] cache;

    /// <summary>The items in use, in the order in which they were taken.</summary>
    readonly T[] pool;

    readonly Func<FixedPool<T>, T>? allocator;

    public FixedPool(int capacity, int reserveCount, Func<FixedPool<T>, T>? allocator)
    {
        if (capacity < 1 || reserveCount < 0)
            throw new InvalidOperationException(
                "ERROR: new FixedPool create failed. invalid param. "
                    + $"capacity = {capacity}, reserveCount = {reserveCount}"
            );
        if (capacity < reserveCount)
            throw new InvalidOperationException(
                "ERROR: new FixedPool create failed. capacity < reserveCount. "
                    + $"capacity = {capacity}, reserveCount = {reserveCount}"
            );
        cache = new T[capacity];
        pool = new T[capacity];
        this.allocator = allocator;
        ReserveAdd(reserveCount);
    }

    public int Capacity => pool.Length;

    /// <summary>Number of items in use.</summary>
    public int Count { get; private set; }

    /// <summary>Number of items that were created and are not in use.</summary>
    public int FreeCount { get; private set; }

    /// <summary>Number of items that were created.</summary>
    public int AllocCount { get; private set; }

    public T this[int index] => pool.AsSpan(0, Count)[index];

    /// <summary>Creates more free items.</summary>
    public void ReserveAdd(int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        var sum = (long)AllocCount + count;
        if (sum > Capacity)
            throw new OverflowException(
                $"ERROR: FixedPool.ReserveAdd() failed. capacity = {Capacity}, alloc count = {AllocCount}, "
                    + $"add count = {count}, alloc count + add count = {sum}"
            );
        if (allocator == null)
            throw new InvalidOperationException("ERROR: FixedPool.ReserveAdd() failed. the allocator is null");
        for (var i = 0; i < count; i++)
            cache[FreeCount + i] = allocator(this);
        FreeCount += count;
        AllocCount += count;
    }

    /// <summary>Takes a free item, or creates one if there is none.</summary>
    public T Alloc()
    {
        if (Count == Capacity)
            throw new OverflowException($"ERROR: FixedPool.Add() failed. capacity = {Capacity}, count = {Count}");
        if (FreeCount == 0)
            ReserveAdd(1);
        FreeCount--;
        var item = cache[FreeCount];
        pool[Count] = item;
        Count++;
        return item;
    }

    /// <summary>Makes all items free.</summary>
    public void Clear()
    {
        pool.AsSpan(0, Count).CopyTo(cache.AsSpan(FreeCount));
        FreeCount += Count;
        Count = 0;
    }
}
