/*
 * Tests LoadQueue, which loads assets by name in the background and answers requests while the
 * game runs. The loader given to the queue blocks on a task for its name, so a test decides with
 * Finish when and how a load ends. WaitUntil steps the game host until the expected state is
 * reached. startedNames shows which loads have begun, and answers shows what the requesters were
 * told.
 */
using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class LoadQueueTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    /// <summary>
    /// The loader blocks its thread until the test calls Finish, so it must run on another thread
    /// than the test; hence the concurrent collections.
    /// </summary>
    readonly ConcurrentQueue<string> startedNames = [];
    readonly ConcurrentDictionary<string, TaskCompletionSource<string?>> loads = [];
    readonly List<string> answers = [];
    readonly LoadQueue<string> queue;

    public LoadQueueTests() =>
        queue = new(
            "TEST_LOAD_COUNT",
            name =>
            {
                // Noted before the wait, so a blocked load already counts as started.
                startedNames.Enqueue(name);
                // Loader and Finish both use GetOrAdd, so either may come first. GetResult
                // rethrows the original exception instead of wrapping it.
                return loads.GetOrAdd(name, static _ => new()).Task.GetAwaiter().GetResult();
            }
        );

    public void Dispose()
    {
        // The settings belong to a shared instance and would otherwise affect later tests.
        ServiceInfo.Instance.ABTestInfoDic.Clear();
        // Releases loader threads that still wait, before the host is disposed. TrySetResult
        // tolerates loads that have already ended.
        foreach (var load in loads.Values)
            load.TrySetResult(null);
        host.Dispose();
    }

    /// <summary>
    /// A failed load answers null, which is recorded as "a=".
    /// </summary>
    void Request(string name, bool isUrgent = false) =>
        queue.Request(name, answer => answers.Add($"{name}={answer}"), isUrgent);

    /// <summary>
    /// SetResult throws on a second call, so a name can be finished only once until loads is
    /// cleared.
    /// </summary>
    void Finish(string name, string? result = "there") => loads.GetOrAdd(name, static _ => new()).SetResult(result);

    /// <summary>
    /// The condition is evaluated once more after the loop, so it must not have side effects.
    /// </summary>
    void WaitUntil(Func<bool> condition)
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
    public void Only_a_limited_number_of_assets_loads_at_a_time_except_urgent_ones(string limit, int maxCount)
    {
        // The first row leaves the setting out and gets the same limit of 2 as the text that is no
        // number. Zero is raised to 1, since the queue would otherwise never load anything.
        if (limit != "")
            ServiceInfo.Instance.ABTestInfoDic["TEST_LOAD_COUNT"] = limit;
        foreach (string name in new[] { "a", "b", "c", "d", "e" })
            Request(name);
        WaitUntil(() => startedNames.Count == maxCount);
        Request("now", isUrgent: true);
        // With a limit of 2, the urgent request is the third load to start while "c", "d" and "e"
        // still wait.
        WaitUntil(() => startedNames.Count == maxCount + 1 && startedNames.Contains("now"));

        // The next batch starts only when the whole current one has ended.
        if (maxCount > 1)
        {
            Finish("b");
            WaitUntil(() => answers.Contains("b=there"));
            for (int i = 0; i < 20; i++)
                host.Step();
            Assert.Equal(maxCount + 1, startedNames.Count);
        }
        // "b" is left out if it was finished above, because finishing it twice would throw.
        foreach (string name in new[] { "a", "b", "c", "d", "e", "now" }.Except(maxCount > 1 ? ["b"] : []))
            Finish(name);
        WaitUntil(() => queue.IsIdle);
        Assert.Equal(6, answers.Count);
    }

    [Fact]
    public void Requests_for_the_same_asset_share_one_load_and_are_all_answered()
    {
        // This callback throws and records nothing; the requests after it must be answered all the
        // same.
        queue.Request("a", static _ => throw new InvalidOperationException("A screen fails."));
        Request("a");
        Request("b");
        Request("a", isUrgent: true);
        Finish("a");
        Finish("b");
        WaitUntil(() => answers.Count == 3 && queue.IsIdle);
        Assert.Equal(["a=there", "a=there"], answers.Where(answer => answer[0] == 'a'));
        Assert.Equal(2, startedNames.Count);
    }

    [Fact]
    public void Preloading_ends_when_every_asset_is_loaded_or_has_failed()
    {
        Request("a");
        Finish("a");
        WaitUntil(() => queue.IsIdle);
        // "a" is already loaded and "b" is listed twice, so only "b" and "c" are started, which
        // makes 3 loads with the first one.
        var preloading = queue.Preload(["a", "b", "c", "b"]);
        Finish("b");
        WaitUntil(() => queue.Loaded.ContainsKey("b"));
        Assert.False(preloading.IsDone);
        Finish("c", null);
        WaitUntil(() => preloading.IsDone);
        Assert.Equal(3, startedNames.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_failed_load_is_reported_and_retried_by_the_next_request(bool throws)
    {
        Request("a");
        if (throws)
            loads.GetOrAdd("a", static _ => new()).SetException(new IOException("The disk is gone."));
        else
            Finish("a", null);
        WaitUntil(() => answers.SequenceEqual(["a="]));
        // Drops the finished task. Otherwise the retry would get the old result, and Finish would
        // throw.
        loads.Clear();
        Request("a");
        Finish("a");
        WaitUntil(() => answers.SequenceEqual(["a=", "a=there"]));
        Assert.Equal("there", queue.Loaded["a"]);
    }
}
