using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Loads one file into memory, from the file server or from this machine. Tries once and tells how it went.
/// </summary>
public sealed class WebDownloader
{
    /// <summary>What stands before the path of every remote file.</summary>
    public string RemoteRootPath { get; set; } = "";

    /// <summary>A file that was loaded; without bytes it could not be.</summary>
    public record LoadedFileEntry(string Path, string LocalPath, byte[]? Bytes);

    /// <summary>A file that came over the net, with the reply that brought it.</summary>
    public sealed record LoadedWebFileEntry(string Path, byte[]? Bytes, HttpResponse Request)
        : LoadedFileEntry(Path, "", Bytes);

    /// <summary>For what may have changed since the last time.</summary>
    internal static KeyValuePair<string, string>[] NoCacheHeader { get; } =
    [new("Cache-Control", "max-age=0, no-cache, no-store"), new("Pragma", "no-cache")];

    /// <summary>A file longer than the most bytes counts as not received.</summary>
    public IEnumerator<object?> DownloadFileToMemory(
        string remoteFilePath,
        Action<LoadedWebFileEntry> completionHandler,
        long maxBytes = 1 << 30
    )
    {
        var url = RemoteRootPath + string.Join('/', remoteFilePath.Split('/').Select(Uri.EscapeDataString));
        var response = new HttpRequest(url) { Headers = NoCacheHeader, MaxBytes = maxBytes }.SendWebRequest_Host();
        yield return response;
        if (response.IsExtError())
        {
            FA.LogEvent("Web", "Patch Download Error", $"{url} {response.GetExtErrorString()}", response.Status);
            PatchLogger.LogWarning($"{RemoteRootPath}{remoteFilePath} {response.GetExtErrorString()}");
        }
        completionHandler(new(remoteFilePath, response.IsExtError() ? null : response.Bytes, response));
    }

    /// <summary>The path may also be an address, such as that of a pack's entry.</summary>
    public IEnumerator<object?> LoadLocalFileToMemory(string path, Action<LoadedFileEntry> completionHandler)
    {
        var reading = Background.Run(() => Read(path));
        yield return reading;
        completionHandler(new(path, path, reading.Result));
    }

    static byte[]? Read(string path)
    {
        try
        {
            var bytes = VirtualFileSystem.LoadFileBytesFromUri(path);
            if (bytes == null)
                PatchLogger.LogWarning($"File doesn't exist: {path}");
            return bytes;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            PatchLogger.LogError(error);
            return null;
        }
    }
}
