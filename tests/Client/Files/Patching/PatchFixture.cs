using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Runs a game and the real file server on this computer, each with its own temporary folder.</summary>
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

    /// <summary>The paths of all files that the game has requested, as they are in the patch list.</summary>
    public ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>Called by the server before it sends a file. If it returns false, the request fails.</summary>
    public Func<string, Task<bool>> BeforeRequest { get; set; } = static _ => Task.FromResult(true);

    /// <summary>A folder that the game must not access.</summary>
    public string OutsideFolder => folder.File("outside");

    /// <summary>
    /// Starts the game. If it is already running, it is killed first, with everything that it is doing.
    /// </summary>
    public void StartGame()
    {
        host?.Dispose();
        host = GameHost.CreateForTests(static () => Template.Create<RoutineTaskManager>());
        Platform.Resources = new FolderResources(folder.File("program"), folder.File("player"));
        Platform.Http = new WebHttp();
        Platform.Device = new MemoryDevice();
        Directory.CreateDirectory(OutsideFolder);
    }

    /// <summary>Returns the full path of a file in the game's resource folder.</summary>
    public string GetLocalPath(string path) => PathHelper.GetLocalPathForRemoteFile(path, isTempFile: false);

    /// <summary>Returns the content of a file in the game's resource folder, or null if it does not exist.</summary>
    public string? ReadLocalText(string path) =>
        File.Exists(GetLocalPath(path)) ? File.ReadAllText(GetLocalPath(path)) : null;

    /// <summary>Returns the contents of several files, separated by "|". Missing files are replaced by "-".</summary>
    public string ReadLocalTexts(params string[] paths) =>
        string.Join('|', paths.Select(path => ReadLocalText(path) ?? "-"));

    public void WriteLocal(string path, string content) => Write(GetLocalPath(path), content);

    /// <summary>Writes a file that belongs to the game's installation.</summary>
    public void WriteBuiltIn(string path, string content) => Write(Path.Combine(ContentFolders.BuiltIn, path), content);

    /// <summary>
    /// Puts files on the server, together with a patch list of exactly these files. A "*" at the end of a path
    /// compresses the file.
    /// </summary>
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

    /// <summary>Returns the full path of a file on the server, and creates its folder.</summary>
    public string GetServerPath(string path)
    {
        var file = folder.File($"served/{ContentFolders.PatchName}/{path}");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }

    /// <summary>Runs frames of the game until a condition is met. The test fails after 30 seconds.</summary>
    public void RunUntil(Func<bool> condition)
    {
        var stopwatch = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(stopwatch.Elapsed.TotalSeconds < 30, "The condition was not met within 30 seconds.");
            host.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Runs a number of frames, with a pause after each of them for work in the background.</summary>
    public void RunFrames(int count)
    {
        for (int i = 0; i < count; i++)
        {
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
