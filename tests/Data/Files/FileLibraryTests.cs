using System.Diagnostics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.QFL;
using static Velmora.Data.QFLU;

namespace Velmora.Tests;

public sealed class FileLibraryTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly ScriptedHttp http = new();
    readonly List<HttpReply> replies = [];
    readonly GameHost host = GameHost.ForTests(() => Template.Create<RoutineTaskManager>());
    readonly string cache;
    readonly string builtIn;

    public FileLibraryTests()
    {
        Machine.Resources = new FolderResources(folder.File("100%20#"), folder.File("player_cn"));
        Machine.Http = http;
        http.Reply = _ =>
        {
            replies.Add(new());
            return replies[^1];
        };
        Open<QFLU>();
        (cache, builtIn) = (GetRootPath(PATH_T.Cache), GetRootPath(PATH_T.BuiltInAssets));
        Directory.CreateDirectory(cache);
        Directory.CreateDirectory(builtIn);
    }

    public void Dispose()
    {
        Close();
        host.Dispose();
        Machine.Http = new ScriptedHttp();
        Machine.Resources = new MemoryResources();
        folder.Dispose();
    }

    static Result LoadFromNet(Action<Result> callback, params string[] addresses)
    {
        var result = new Result(callback);
        foreach (var address in addresses)
        {
            result.Add(PATH_T.Custom, RES_T.Bytes, address);
            result[result.Count - 1].CustomUrl = address;
        }
        Instance!.OnLoad(result);
        return result;
    }

    void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            host.Step();
    }

    [Fact]
    public void Local_files_are_there_when_the_call_returns()
    {
        File.WriteAllText(cache + "a.csv", "\uFEFFin the cache");
        File.WriteAllText(builtIn + "b.csv", "built in");
        int calls = 0;

        var result = LoadList(
            [
                new(PATH_T.CacheOrSA, RES_T.Bytes, "a.csv"),
                new(PATH_T.CacheOrSA, RES_T.Bytes, "b.csv"),
                new(PATH_T.Cache, RES_T.Bytes, "b.csv"),
            ],
            _ => calls++
        );

        Assert.True(result.IsDone);
        Assert.Equal(1, calls);
        Assert.Equal([true, true, false], result.Datas.Select(data => data.IsSucceed));
        Assert.Equal(["in the cache", "lt in"], result.Datas.Take(2).Select(data => data.Utf8WithoutBom ?? ""));
        Assert.Equal("built in"u8, VirtualFileSystem.LoadFileBytesFromUri(MakeUrl(PATH_T.BuiltInAssets, "b.csv"))!);
    }

    [Fact]
    public void Paths_find_their_root()
    {
        Assert.Equal(PATH_T.Cache, FindRootPathType(cache + "a"));
        Assert.Equal(PATH_T.FPack, FindRootPathType("/elsewhere"));
        Assert.True(ExtractSubPathSafe(PATH_T.Cache, cache + "a/b", out var rest));
        Assert.Equal("a/b", rest);

        File.WriteAllText(cache + "a.bsv", "x");
        Result? loaded = null;
        Assert.True(LoadYield(PATH_T.Cache, RES_T.Bytes, cache + "a.bsv", result => loaded = result)!.Done);
        Assert.Equal("x"u8, loaded![0].Bytes!);
    }

    [Fact]
    public void Pictures_out_of_a_pack_come_later_and_broken_ones_as_nothing()
    {
        var writer = new PackWriter();
        writer.Add("broken.png", [1, 2, 3]);
        int id = VirtualFileSystem.MountFpkFromMemory(writer.ToArray());
        Result? loaded = null;

        var waiting = LoadListYield(
            [
                new(PATH_T.FPack, RES_T.Texture, $"{id}:/broken.png"),
                new(PATH_T.FPack, RES_T.AssetBundle, $"{id}:/broken.png"),
                new(PATH_T.FPack, RES_T.Bytes, $"{id}:/none"),
            ],
            result => loaded = result
        );

        var clock = Stopwatch.StartNew();
        while (!waiting!.Done && clock.Elapsed.TotalSeconds < 10)
            host.Step();
        Assert.Equal([null, null, null], loaded!.Datas.Select(data => data.Raw));
    }

    [Fact]
    public void One_request_is_on_the_net_at_a_time_and_is_tried_twice()
    {
        int calls = 0;
        var result = LoadFromNet(_ => calls++, "http://host/a_cn.csv", "http://host/b.csv");

        Step(3);
        Assert.Single(http.Sent);
        replies[0].Answer(404, []);
        Step(3);
        replies[1].Answer(404, []);
        Step(3);
        replies[2].Answer(200, "b"u8.ToArray());
        Step(3);

        Assert.Equal((1, true, false, true), (calls, result.IsDone, result[0].IsSucceed, result[1].IsSucceed));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_is_called_after_a_cancel_or_the_end_of_the_library(bool cancel)
    {
        int calls = 0;
        var result = LoadFromNet(_ => calls++, "http://host/a");
        if (cancel)
            result.Cancel();
        else
            Close();
        Step(2);
        Assert.NotNull(replies[0].Error);

        if (!cancel)
            Open<QFLU>();
        var next = LoadFromNet(_ => calls++, "http://host/b");
        replies[1].Answer(200, []);
        Step(2);
        Assert.Equal((1, false, true), (calls, result.IsDone, next.IsDone));
    }
}
