using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Loads files into memory, from the file server or from this computer. There is only one attempt for each file.
/// </summary>
public sealed class WebDownloader
{
    /// <summary>URL to which the paths of remote files are appended.</summary>
    public string RemoteRootPath { get; set; } = "";

    /// <summary>The result of loading a file. The bytes are null if that has failed.</summary>
    public record LoadedFileEntry(string Path, string LocalPath, byte[]? Bytes);

    /// <summary>The result of a download.</summary>
    /// <param name="Request">The completed request, with the status and the headers of its response.</param>
    public sealed record LoadedWebFileEntry(string Path, byte[]? Bytes, HttpResponse Request)
        : LoadedFileEntry(Path, "", Bytes);

    /// <summary>Headers that prevent caches from answering with outdated files.</summary>
    internal static KeyValuePair<string, string>[] NoCacheHeader { get; } =
    [new("Cache-Control", "max-age=0, no-cache, no-store"), new("Pragma", "no-cache")];

    /// <summary>Downloads a file. If it is longer than the limit, the download fails.</summary>
    public IEnumerator<object?> DownloadFileToMemory(
        string remoteFilePath,
        Action<LoadedWebFileEntry> completionHandler,
        long maxBytes = 1 << 30
    )
    {
        string url = RemoteRootPath + string.Join('/', remoteFilePath.Split('/').Select(Uri.EscapeDataString));
        var response = new HttpRequest(url) { Headers = NoCacheHeader, MaxBytes = maxBytes }.SendWebRequest_Host();
        yield return response;
        if (response.IsExtError())
        {
            FA.LogEvent("Web", "Patch Download Error", $"{url} {response.GetExtErrorString()}", response.Status);
            PatchLogger.LogWarning($"{RemoteRootPath}{remoteFilePath} {response.GetExtErrorString()}");
        }
        completionHandler(new(remoteFilePath, response.IsExtError() ? null : response.Bytes, response));
    }

    /// <summary>Loads a local file. The path may also be a URI, such as that of a file in a pack.</summary>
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
