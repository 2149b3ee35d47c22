using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class LoadQueueTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly ConcurrentQueue<string> begun = [];
    readonly ConcurrentDictionary<string, TaskCompletionSource<string?>> loads = [];
    readonly List<string> answers = [];
    readonly LoadQueue<string> queue;

    public LoadQueueTests() =>
        queue = new(
            "TEST_LOAD_COUNT",
            name =>
            {
                begun.Enqueue(name);
                return loads.GetOrAdd(name, static _ => new()).Task.GetAwaiter().GetResult();
            }
        );

    public void Dispose()
    {
        ServiceInfo.Instance.ABTestInfoDic.Clear();
        foreach (var load in loads.Values)
            load.TrySetResult(null);
        host.Dispose();
    }

    void Ask(string name, bool hurry = false) => queue.Ask(name, answer => answers.Add($"{name}={answer}"), hurry);

    void Finish(string name, string? result = "there") => loads.GetOrAdd(name, static _ => new()).SetResult(result);

    void Expect(Func<bool> condition)
    {
        for (int i = 0; i < 10_000 && !condition(); i++)
        {
            host.Step();
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }

    [Theory]
    [InlineData("", 2)]
    [InlineData("3", 3)]
    [InlineData("0", 1)]
    [InlineData("many", 2)]
    public void Only_so_many_load_at_a_time_and_the_hurried_pass_them(string limit, int most)
    {
        if (limit != "")
            ServiceInfo.Instance.ABTestInfoDic["TEST_LOAD_COUNT"] = limit;
        foreach (string name in new[] { "a", "b", "c", "d", "e" })
            Ask(name);
        Expect(() => begun.Count == most);
        Ask("now", hurry: true);
        Expect(() => begun.Count == most + 1 && begun.Contains("now"));

        // The next ones wait for the whole batch.
        if (most > 1)
        {
            Finish("b");
            Expect(() => answers.Contains("b=there"));
            for (int i = 0; i < 20; i++)
                host.Step();
            Assert.Equal(most + 1, begun.Count);
        }
        foreach (string name in new[] { "a", "b", "c", "d", "e", "now" }.Except(most > 1 ? ["b"] : []))
            Finish(name);
        Expect(() => queue.IsIdle);
        Assert.Equal(6, answers.Count);
    }

    [Fact]
    public void All_who_ask_share_one_load_and_are_answered_in_order()
    {
        queue.Ask("a", static _ => throw new InvalidOperationException("A screen fails."));
        Ask("a");
        Ask("b");
        Ask("a", hurry: true);
        Finish("a");
        Finish("b");
        Expect(() => answers.Count == 3 && queue.IsIdle);
        Assert.Equal(["a=there", "a=there"], answers.Where(answer => answer[0] == 'a'));
        Assert.Equal(2, begun.Count);
    }

    [Fact]
    public void Who_loads_ahead_waits_for_all_even_for_those_that_never_come()
    {
        Ask("a");
        Finish("a");
        Expect(() => queue.IsIdle);
        var ahead = queue.LoadAhead(["a", "b", "c", "b"]);
        Finish("b");
        Expect(() => queue.Loaded.ContainsKey("b"));
        Assert.False(ahead.Done);
        Finish("c", null);
        Expect(() => ahead.Done);
        Assert.Equal(3, begun.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_cant_be_had_is_answered_and_tried_again(bool withAnError)
    {
        Ask("a");
        if (withAnError)
            loads.GetOrAdd("a", static _ => new()).SetException(new IOException("The disk is gone."));
        else
            Finish("a", null);
        Expect(() => answers.SequenceEqual(["a="]));
        loads.Clear();
        Ask("a");
        Finish("a");
        Expect(() => answers.SequenceEqual(["a=", "a=there"]));
        Assert.Equal("there", queue.Loaded["a"]);
    }
}
