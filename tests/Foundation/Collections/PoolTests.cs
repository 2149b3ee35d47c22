using Orrik.Foundation;

namespace Velmora.Tests;

public class PoolTests
{
    [Fact]
    public void A_full_fixed_pool_throws()
    {
        var pool = CreatePool(20, 20);
        for (var i = 0; i < 20; i++)
            pool.Alloc();

        var error = Assert.Throws<OverflowException>(pool.Alloc);

        Assert.Equal("ERROR: FixedPool.Add() failed. capacity = 20, count = 20", error.Message);
    }

    [Fact]
    public void A_fixed_pool_creates_items_when_none_is_free()
    {
        var pool = CreatePool(4, 1);

        var taken = Enumerable.Range(0, 4).Select(_ => pool.Alloc()).ToArray();

        Assert.Equal((4, 0, 4), (pool.AllocCount, pool.FreeCount, pool.Count));
        Assert.Equal(taken, Enumerable.Range(0, 4).Select(i => pool[i]));
        Assert.Equal(4, taken.Distinct().Count());
    }

    [Fact]
    public void A_cleared_fixed_pool_reuses_the_last_item_first()
    {
        var pool = CreatePool(8, 8);
        pool.Alloc();
        var last = pool.Alloc();

        pool.Clear();

        Assert.Equal((0, 8), (pool.Count, pool.FreeCount));
        Assert.Throws<IndexOutOfRangeException>(() => pool[0]);
        Assert.Same(last, pool.Alloc());
    }

    [Theory]
    [InlineData(0, 0, "ERROR: new FixedPool create failed. invalid param. capacity = 0, reserveCount = 0")]
    [InlineData(4, -1, "ERROR: new FixedPool create failed. invalid param. capacity = 4, reserveCount = -1")]
    [InlineData(4, 5, "ERROR: new FixedPool create failed. capacity < reserveCount. capacity = 4, reserveCount = 5")]
    public void A_fixed_pool_rejects_invalid_sizes(int capacity, int reserveCount, string message) =>
        Assert.Equal(
            message,
            Assert.Throws<InvalidOperationException>(() => CreatePool(capacity, reserveCount)).Message
        );

    [Fact]
    public void Reserving_too_many_items_changes_nothing()
    {
        var pool = CreatePool(4, 3);

        var error = Assert.Throws<OverflowException>(() => pool.ReserveAdd(int.MaxValue));

        Assert.Equal(
            "ERROR: FixedPool.ReserveAdd() failed. capacity = 4, alloc count = 3, add count = 2147483647, alloc count + add count = 2147483650",
            error.Message
        );
        Assert.Equal((3, 3), (pool.AllocCount, pool.FreeCount));
    }

    [Fact]
    public void A_cached_list_reuses_its_nodes()
    {
        var list = new CachedList<string>(2);
        var b = list.AddLast("b");
        list.AddFirst("a");
        list.AddAfter(b, "d");
        list.AddBefore(b.Next!, "c");
        Assert.Equal("abcd", JoinValues(list));

        list.Remove(b);
        Assert.Same(b, list.AddLast("e"));
        Assert.True(list.Remove("c"));
        Assert.False(list.Remove("x"));
        Assert.Equal("ade", JoinValues(list));

        var nodes = list.Count + list.Capacity;
        list.Clear();
        Assert.Equal((0, nodes), (list.Count, list.Capacity));
    }

    [Fact]
    public void A_cached_list_without_free_nodes_creates_more()
    {
        var list = new CachedList<int>(20);
        for (var i = 0; i < 20; i++)
            list.AddLast(i);
        Assert.Equal(0, list.Capacity);

        list.AddLast(20);

        Assert.Equal(2 * 20 - 1, list.Capacity); // Twice the number of nodes in use, minus the new one.
    }

    [Fact]
    public void Pools_with_enough_items_allocate_no_memory()
    {
        var pool = CreatePool(100, 100);
        var list = new CachedList<object>(100);
        UsePools();

        var before = GC.GetAllocatedBytesForCurrentThread();
        UsePools();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void UsePools()
        {
            for (var i = 0; i < 100; i++)
                list.AddLast(pool.Alloc());
            for (var i = 0; i < 50; i++)
                list.Remove(list.First!);
            list.Clear();
            pool.Clear();
        }
    }

    static FixedPool<object> CreatePool(int capacity, int reserveCount) => new(capacity, reserveCount, _ => new());

    static string JoinValues(CachedList<string> list)
    {
        var text = "";
        for (var node = list.First; node != null; node = node.Next)
            text += node.Value;
        return text;
    }
}
