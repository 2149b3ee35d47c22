/*
 * Tests the file library against a temporary folder and scripted HTTP responses. The constructor
 * puts the test doubles into the static Platform members, opens the library and creates its root
 * folders, and Dispose undoes this, because that state is shared with other tests. Local files
 * load within the call, whereas packs and downloads progress only when the host is stepped. A
 * download test therefore starts a request, completes an entry of the response list and steps the
 * host before it looks at the result.
 */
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
    readonly List<HttpResponse> responses = [];
    readonly GameHost host = GameHost.CreateForTests(() => Template.Create<RoutineTaskManager>());
    readonly string cache;
    readonly string builtIn;

    public FileLibraryTests()
    {
        Platform.Resources = new FolderResources(folder.File("100%20#"), folder.File("player_cn"));
        Platform.Http = http;
        // A new response is stored for each request, so responses[n] belongs to the request sent
        // at position n.
        http.Reply = _ =>
        {
            responses.Add(new());
            return responses[^1];
        };
        Open<QFLU>();
        // The root paths end with a separator, since the tests append file names to them directly.
        cache = GetRootPath(PATH_T.Cache);
        builtIn = GetRootPath(PATH_T.BuiltInAssets);
        Directory.CreateDirectory(cache);
        Directory.CreateDirectory(builtIn);
    }

    public void Dispose()
    {
        // The library is closed while the host and the folder still exist, and the folder goes
        // last.
        Close();
        host.Dispose();
        Platform.Http = new ScriptedHttp();
        Platform.Resources = new MemoryResources();
        folder.Dispose();
    }

    /// <summary>
    /// Passes the request straight to the open library, with each URL set as a custom one. Nothing
    /// arrives until a test completes the response and steps the host.
    /// </summary>
    static Result Download(Action<Result> callback, params string[] urls)
    {
        var result = new Result(callback);
        foreach (var url in urls)
        {
            result.Add(PATH_T.Custom, RES_T.Bytes, url);
            result[result.Count - 1].CustomUrl = url;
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
    public void Local_files_are_loaded_before_the_call_returns()
    {
        // The mark is written as three bytes in UTF-8, which Utf8WithoutBom drops.
        File.WriteAllText(cache + "a.csv", "\uFEFFin the cache");
        File.WriteAllText(builtIn + "b.csv", "built in");
        int calls = 0;

        // The first file is in the cache, the second is found only in the built-in assets, and the
        // third fails because the cache alone is searched.
        var result = LoadList(
            [
                new(PATH_T.CacheOrSA, RES_T.Bytes, "a.csv"),
                new(PATH_T.CacheOrSA, RES_T.Bytes, "b.csv"),
                new(PATH_T.Cache, RES_T.Bytes, "b.csv"),
            ],
            _ => calls++
        );

        Assert.True(result.IsDone);
        // The callback runs once for the whole list, even though one file failed.
        Assert.Equal(1, calls);
        Assert.Equal([true, true, false], result.Datas.Select(data => data.IsSucceed));
        // The second file has no byte order mark, so the first three letters are missing.
        Assert.Equal(["in the cache", "lt in"], result.Datas.Take(2).Select(data => data.Utf8WithoutBom ?? ""));
        Assert.Equal("built in"u8, VirtualFileSystem.LoadFileBytesFromUri(MakeUrl(PATH_T.BuiltInAssets, "b.csv"))!);
    }

    [Fact]
    public void Roots_of_full_paths_are_recognized()
    {
        Assert.Equal(PATH_T.Cache, FindRootPathType(cache + "a"));
        // A path outside the known roots counts as FPack.
        Assert.Equal(PATH_T.FPack, FindRootPathType("/elsewhere"));
        Assert.True(ExtractSubPathSafe(PATH_T.Cache, cache + "a/b", out var subPath));
        Assert.Equal("a/b", subPath);

        File.WriteAllText(cache + "a.bsv", "x");
        Result? loaded = null;
        // A full path below the root is accepted in place of a relative one.
        Assert.True(LoadYield(PATH_T.Cache, RES_T.Bytes, cache + "a.bsv", result => loaded = result)!.IsDone);
        Assert.Equal("x"u8, loaded![0].Bytes!);
    }

    [Fact]
    public void Damaged_or_missing_files_in_packs_are_loaded_as_null()
    {
        var writer = new PackWriter();
        writer.Add("broken.png", [1, 2, 3]);
        int id = VirtualFileSystem.MountFpkFromMemory(writer.ToArray());
        Result? loaded = null;

        var routine = LoadListYield(
            [
                new(PATH_T.FPack, RES_T.Texture, $"{id}:/broken.png"),
                new(PATH_T.FPack, RES_T.AssetBundle, $"{id}:/broken.png"),
                new(PATH_T.FPack, RES_T.Bytes, $"{id}:/none"),
            ],
            result => loaded = result
        );

        var stopwatch = Stopwatch.StartNew();
        // Loading needs several frames, and the time limit keeps a routine that never ends from
        // blocking the test run.
        while (!routine!.IsDone && stopwatch.Elapsed.TotalSeconds < 10)
            host.Step();
        Assert.Equal([null, null, null], loaded!.Datas.Select(data => data.Raw));
    }

    [Fact]
    public void Only_one_download_runs_at_a_time_and_failed_ones_are_retried_in_the_fallback_language()
    {
        int calls = 0;
        // Two URLs lead to three requests: a_cn.csv, its retry in the fallback language, and
        // b.csv. Each starts only after the one before has ended, so the second file is requested
        // after both attempts for the first got 404.
        var result = Download(_ => calls++, "http://host/a_cn.csv", "http://host/b.csv");

        Step(3);
        Assert.Single(http.Sent);
        responses[0].Complete(404, []);
        Step(3);
        responses[1].Complete(404, []);
        Step(3);
        responses[2].Complete(200, "b"u8.ToArray());
        Step(3);

        Assert.Equal((1, true, false, true), (calls, result.IsDone, result[0].IsSucceed, result[1].IsSucceed));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Callbacks_are_not_called_after_canceling_a_request_or_closing_the_library(bool cancel)
    {
        int calls = 0;
        var result = Download(_ => calls++, "http://host/a");
        if (cancel)
            result.Cancel();
        else
            Close();
        Step(2);
        // The request itself ends with an error in both cases; its result is not merely ignored.
        Assert.NotNull(responses[0].Error);

        // Closing removes the instance that Download uses, so the library must be opened again.
        if (!cancel)
            Open<QFLU>();
        var next = Download(_ => calls++, "http://host/b");
        responses[1].Complete(200, []);
        Step(2);
        // The one call comes from the second download. The abandoned result never becomes done,
        // while an empty body with status 200 completes normally.
        Assert.Equal((1, false, true), (calls, result.IsDone, next.IsDone));
    }
}
