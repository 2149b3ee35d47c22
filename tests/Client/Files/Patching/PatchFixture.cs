using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>A player's machine and the real file server, each with a folder of its own.</summary>
sealed class PatchFixture : IDisposable
{
    readonly TestFolder folder = new();
    readonly RunningFileServer server;
    GameHost host = null!;

    public PatchFixture()
    {
        server = new(
            folder.File("served"),
            async path =>
            {
                var name = path[(path.IndexOf('/') + 1)..];
                Requests.Enqueue(name);
                return await BeforeRequest(name);
            }
        );
        Patcher.SetupDocumentPath();
        StartGame();
    }

    public string Url => server.Url;

    /// <summary>The files that were asked for, by their path in the list.</summary>
    public ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>Runs on the server before each file; false makes it fail.</summary>
    public Func<string, Task<bool>> BeforeRequest { get; set; } = static _ => Task.FromResult(true);

    public string OutsideFolder => folder.File("outside");

    /// <summary>Ends whatever runs, as if the program had been killed, and starts it again.</summary>
    public void StartGame()
    {
        host?.Dispose();
        host = GameHost.CreateForTests(static () => Template.Create<RoutineTaskManager>());
        Platform.Resources = new FolderResources(folder.File("program"), folder.File("player"));
        Platform.Http = new WebHttp();
        Platform.Device = new MemoryDevice();
        Directory.CreateDirectory(OutsideFolder);
    }

    public string GetLocalPath(string path) => PathHelper.GetLocalPathForRemoteFile(path, isTempFile: false);

    public string? ReadLocalText(string path) =>
        File.Exists(GetLocalPath(path)) ? File.ReadAllText(GetLocalPath(path)) : null;

    /// <summary>The texts between bars, with "-" for a file that isn't there.</summary>
    public string ReadLocalTexts(params string[] paths) =>
        string.Join('|', paths.Select(path => ReadLocalText(path) ?? "-"));

    public void WriteLocal(string path, string content) => Write(GetLocalPath(path), content);

    /// <summary>A file that came with the game.</summary>
    public void WriteBuiltIn(string path, string content) => Write(Path.Combine(ContentFolders.BuiltIn, path), content);

    /// <summary>Puts files on the server and lists them; a path that ends in "*" is kept compressed.</summary>
    public void Publish(params (string Path, string Content)[] files)
    {
        var entries = files.Select(file =>
            Publish(file.Path.TrimEnd('*'), Encoding.UTF8.GetBytes(file.Content), file.Path.EndsWith('*'))
        );
        PublishList(PatchList.Write(entries));
    }

    public void PublishList(byte[] text) =>
        File.WriteAllBytes(GetServerPath("patch_new_android.csv.lz4"), ChunkStream.Encode(text));

    public PatchFileEntry Publish(string path, byte[] content, bool compressed)
    {
        var entry = new PatchFileEntry(path, content.Length, Hash.Compute(content))
        {
            AcquireOnDemand = path.StartsWith("Music/"),
        };
        if (!compressed)
        {
            File.WriteAllBytes(GetServerPath(path), content);
            return entry;
        }
        var chunks = ChunkStream.Encode(content);
        File.WriteAllBytes(GetServerPath(path + ChunkStream.Extension), chunks);
        return entry with
        {
            Compressed = true,
            CompressedFileSize = chunks.Length,
            CompressedChecksum = Hash.Compute(chunks),
        };
    }

    /// <summary>The served file's place; its folder is made.</summary>
    public string GetServerPath(string path)
    {
        var file = folder.File($"served/{ContentFolders.PatchName}/{path}");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }

    public void RunUntil(Func<bool> condition)
    {
        var stopwatch = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(stopwatch.Elapsed.TotalSeconds < 30, "It takes too long.");
            host.Step();
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        host.Dispose();
        server.Dispose();
        Platform.Resources = new MemoryResources();
        Platform.Http = new ScriptedHttp();
        Platform.Device = new MemoryDevice();
        PathHelper.DocumentSubPath = "";
        folder.Dispose();
    }

    static void Write(string file, string content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, content);
    }
}
