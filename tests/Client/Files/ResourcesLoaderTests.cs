/*
 * Checks how ResourcesLoader finds templates by name and in which order it works through waiting
 * requests. The constructor registers two templates, Request queues a load whose callback records
 * the path, and host.Step advances the frames in which requests are processed. The loader is
 * static, so Dispose closes it to keep waiting requests out of the next test.
 */
using Orrik.Host;

namespace Velmora.Tests;

public sealed class ResourcesLoaderTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly List<string> processedPaths = [];

    public ResourcesLoaderTests()
    {
        Template.Register("Common/Shared", new(typeof(Label)));
        Template.Register("Own", new(typeof(Image)));
    }

    public void Dispose()
    {
        ResourcesLoader.Close();
        host.Dispose();
    }

    void Request(string name, bool foremost = false) =>
        ResourcesLoader.LoadAsync(name, foremost, result => processedPaths.Add(result.Path));

    [Fact]
    public void The_common_folder_is_searched_unless_the_path_is_explicit()
    {
        Assert.Equal(typeof(Label), ResourcesLoader.Load("Shared")?.Type);
        Assert.Null(ResourcesLoader.LoadExplicit("Shared"));
        // Both requests pass null as the callback, so their results are read from the returned
        // objects after some frames.
        var result = ResourcesLoader.LoadAsync("Shared", foremost: false, null);
        var explicitResult = ResourcesLoader.LoadExplicitAsync("Shared", foremost: false, null);
        for (int i = 0; i < 5; i++)
            host.Step();
        Assert.Equal((true, true), (result.IsDone, result.IsSucceed));
        // A failed search still finishes: IsDone is true and only IsSucceed tells that nothing was
        // found.
        Assert.Equal((true, false), (explicitResult.IsDone, explicitResult.IsSucceed));
    }

    [Fact]
    public void Prioritized_requests_are_processed_first_and_in_reverse_order()
    {
        // This request is queued before A, B and C and its callback throws. They must still be
        // processed, so one failing callback can't block the queue.
        ResourcesLoader.LoadAsync(
            "Own",
            foremost: false,
            static _ => throw new InvalidOperationException("A screen fails.")
        );
        foreach (string name in new[] { "A", "B", "C" })
            Request(name);
        // Each foremost request goes to the very front. D gives D, Own, A, B, C and then E gives
        // E, D, Own, A, B, C. Own records nothing, which leaves EDABC.
        foreach (string name in new[] { "D", "E" })
            Request(name, foremost: true);
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal("EDABC", string.Concat(processedPaths));
    }

    [Fact]
    public void Closing_discards_all_waiting_requests()
    {
        Request("old");
        ResourcesLoader.Close();
        // The loader must accept requests again after Close, without any call to reopen it.
        Request("new");
        for (int i = 0; i < 5; i++)
            host.Step();
        Assert.Equal(["new"], processedPaths);
    }
}
