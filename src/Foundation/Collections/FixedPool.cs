namespace Orrik.Foundation;

/// <summary>
/// Reuses up to a fixed number of items. They keep the state of their last use: whoever takes one resets it.
/// </summary>
public sealed class FixedPool<T>
    where T : class
{
    readonly T[] cache; // the free items, the next one at the top
    readonly T[] pool; // the live items, in the order in which they were taken
    readonly Func<FixedPool<T>, T>? allocator;

    public FixedPool(int capacity, int reserveCount, Func<FixedPool<T>, T>? allocator)
    {
        if (capacity < 1 || reserveCount < 0)
            throw new InvalidOperationException(
                $"ERROR: new FixedPool create failed. invalid param. capacity = {capacity}, reserveCount = {reserveCount}"
            );
        if (capacity < reserveCount)
            throw new InvalidOperationException(
                $"ERROR: new FixedPool create failed. capacity < reserveCount. capacity = {capacity}, reserveCount = {reserveCount}"
            );
        cache = new T[capacity];
        pool = new T[capacity];
        this.allocator = allocator;
        ReserveAdd(reserveCount);
    }

    public int Capacity => pool.Length;
    public int Count { get; private set; }
    public int FreeCount { get; private set; }
    public int AllocCount { get; private set; }

    public T this[int index] => pool.AsSpan(0, Count)[index];

    public void ReserveAdd(int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        var sum = (long)AllocCount + count;
        if (sum > Capacity)
            throw new OverflowException(
                $"ERROR: FixedPool.ReserveAdd() failed. capacity = {Capacity}, alloc count = {AllocCount}, add count = {count}, alloc count + add count = {sum}"
            );
        if (allocator == null)
            throw new InvalidOperationException("ERROR: FixedPool.ReserveAdd() failed. the allocator is null");
        for (var i = 0; i < count; i++)
            cache[FreeCount + i] = allocator(this);
        FreeCount += count;
        AllocCount += count;
    }

    public T Alloc()
    {
        if (Count == Capacity)
            throw new OverflowException($"ERROR: FixedPool.Add() failed. capacity = {Capacity}, count = {Count}");
        if (FreeCount == 0)
            ReserveAdd(1);
        return pool[Count++] = cache[--FreeCount];
    }

    public void Clear()
    {
        pool.AsSpan(0, Count).CopyTo(cache.AsSpan(FreeCount));
        FreeCount += Count;
        Count = 0;
    }
}
