using System.Net;
using System.Security.Cryptography;
using Velmora.Data;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class FileRoutesTests : IDisposable
{
    static readonly byte[] banner = [1, 2, 3];

    readonly TestFolder folder = new();
    readonly HttpClient client = new();
    readonly RunningFileServer server;

    public FileRoutesTests()
    {
        foreach (var name in (string[])[ContentFolders.PatchName, ContentFolders.ImagesName])
            Directory.CreateDirectory(folder.File(name));
        File.WriteAllText(folder.File("secret"), "x");
        File.WriteAllText(folder.File($"{ContentFolders.PatchName}/a b#星.opus"), "song");
        File.WriteAllBytes(folder.File($"{ContentFolders.ImagesName}/banner.png"), banner);

        server = new(folder.Path);
        client.BaseAddress = new(server.Url);
    }

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData("/VL2/Patch/a%20b%23%E6%98%9F.opus", HttpStatusCode.OK)]
    [InlineData("/VL2/Patch/none", HttpStatusCode.NotFound)]
    [InlineData("/VL2/Patch/..%2Fsecret", HttpStatusCode.NotFound)]
    [InlineData("/VL2/Patch/..%5Csecret", HttpStatusCode.NotFound)]
    [InlineData("/images/%2Fetc/hostname", HttpStatusCode.NotFound)]
    [InlineData("/once/none/song.orrik", HttpStatusCode.NotFound)]
    public async Task Only_files_in_the_served_folders_can_be_downloaded(string address, HttpStatusCode expected) =>
        Assert.Equal(expected, (await client.GetAsync(address)).StatusCode);

    [Fact]
    public async Task Image_headers_can_be_requested_without_the_image()
    {
        using var head = await client.SendAsync(new(HttpMethod.Head, "/images/banner.png"));
        Assert.Equal(HttpStatusCode.OK, head.StatusCode);
        Assert.Equal((long)banner.Length, head.Content.Headers.ContentLength);
        Assert.Equal($"\"{Convert.ToHexStringLower(MD5.HashData(banner))}\"", head.Headers.ETag!.Tag);
        Assert.Equal(banner, await client.GetByteArrayAsync("/images/banner.png"));
    }

    [Fact]
    public async Task One_time_files_can_be_downloaded_once_within_a_minute()
    {
        var clock = new ManualClock();
        OneTimeFiles.Clock = clock;
        string first = OneTimeFiles.Add([1], "one.orrik");
        string late = OneTimeFiles.Add([2], "two.orrik");
        Assert.Equal([1], await client.GetByteArrayAsync(first));
        Assert.Equal(HttpStatusCode.NotFound, (await client.GetAsync(first)).StatusCode);
        clock.Now += TimeSpan.FromSeconds(61);
        Assert.Equal(HttpStatusCode.NotFound, (await client.GetAsync(late)).StatusCode);
        OneTimeFiles.Clock = TimeProvider.System;
    }

    sealed class ManualClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UnixEpoch;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
