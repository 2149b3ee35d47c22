using Orrik.Host;

namespace Velmora.Tests;

public sealed class ResourcesLoaderTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly List<string> served = [];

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

    void Ask(string name, bool foremost = false) =>
        ResourcesLoader.LoadAsync(name, foremost, result => served.Add(result.Path));

    [Fact]
    public void The_common_folder_stands_in_unless_the_path_is_meant_exactly()
    {
        Assert.Equal(typeof(Label), ResourcesLoader.Load("Shared")?.Type);
        Assert.Null(ResourcesLoader.LoadExplicit("Shared"));
        var (any, exact) = (
            ResourcesLoader.LoadAsync("Shared", false, null),
            ResourcesLoader.LoadExplicitAsync("Shared", false, null)
        );
        for (int i = 0; i < 5; i++)
            host.Step();
        Assert.Equal((true, true, true, false), (any.IsDone, any.IsSucceed, exact.IsDone, exact.IsSucceed));
    }

    [Fact]
    public void The_foremost_are_served_first_the_newest_of_them_before_all()
    {
        ResourcesLoader.LoadAsync("Own", false, static _ => throw new InvalidOperationException("A screen fails."));
        foreach (string name in new[] { "A", "B", "C" })
            Ask(name);
        foreach (string name in new[] { "D", "E" })
            Ask(name, foremost: true);
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal("EDABC", string.Concat(served));
    }

    [Fact]
    public void After_a_close_only_new_requests_are_served()
    {
        Ask("old");
        ResourcesLoader.Close();
        Ask("new");
        for (int i = 0; i < 5; i++)
            host.Step();
        Assert.Equal(["new"], served);
    }
}
