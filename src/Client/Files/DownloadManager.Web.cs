using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Downloads files by their URL.
partial class DownloadManager
{
    const long MaxFileSize = 32 << 20; // In bytes.

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Called with the URL or the local path of a file, its content, and the time in seconds that loading took.
    /// </summary>
    public delegate void FileLoaded(string path, byte[] bytes, float seconds);

    /// <summary>Downloads a chart from its one-time URL.</summary>
    public void LoadPatternFile(string url, Action<string> error, FileLoaded success) =>
        Run(LoadURLWithTimeout(url, error, success));

    /// <summary>Downloads a file and caches it. The cached file is used until the server has a different one.</summary>
    public void LoadFileFromUrl(string url, Action<string>? error, FileLoaded? success) =>
        Run(DownloadFileFromURLWithTimeoutAndETag(url, error, success));

    /// <summary>
    /// Downloads an image and caches its file. Exactly one of the callbacks is called, once. The caller has to dispose
    /// of the texture.
    /// </summary>
    public void LoadTextureFromUrl(string url, Action<Texture> success, Action<string>? error = null) =>
        Run(LoadTexture(url, success, error));

    /// <summary>Downloads a file without caching it. Exactly one of the callbacks is called, once.</summary>
    public static IEnumerator<object?> LoadURLWithTimeout(string url, Action<string> error, FileLoaded success)
    {
        Debug.Log($"_LL_1_URL: {url}");
        double start = Clock.RealTime;
        var response = Send(new(url));
        yield return response;
        if (response.IsExtError())
        {
            Debug.LogError("_LL_ERR");
            error(response.GetExtErrorString());
        }
        else
        {
            success(url, response.Bytes, (float)(Clock.RealTime - start));
        }
    }

    /// <summary>
    /// Provides the cached file if the server still has the same one. Otherwise, downloads the file and caches it.
    /// Exactly one of the callbacks is called, once.
    /// </summary>
    public static IEnumerator<object?> DownloadFileFromURLWithTimeoutAndETag(
        string? url,
        Action<string>? error,
        FileLoaded? success
    )
    {
        if (string.IsNullOrEmpty(url))
        {
            error?.Invoke("url is null or empty!!");
            yield break;
        }
        double start = Clock.RealTime;
        string file = GetCachePath(url);
        var reading = Background.Run(() =>
            File.Exists(file) && FileSystemHelper.LoadLocalFile(file, out var cached)
                ? (cached, Hash: Hash.Compute(cached).ToString())
                : default
        );
        yield return reading;
        var (bytes, hash) = reading.Result;

        var head = Send(new(url, "HEAD") { Headers = WebDownloader.NoCacheHeader });
        yield return head;
        if (head.IsExtError())
        {
            error?.Invoke(head.GetExtErrorString());
            yield break;
        }

        if (bytes != null && IsUpToDate(head, bytes, hash))
        {
            Debug.LogFormat("{0} loaded from cached file [{1}]", url, file);
        }
        else
        {
            bytes = null;
            yield return LoadURLWithTimeout(url, text => error?.Invoke(text), (_, body, _) => bytes = body);
            if (bytes == null)
                yield break;
            var saving = Background.Run(() =>
            {
                FileSystemHelper.CreateDirectoryByFilePath(file);
                return FileSystemHelper.SaveLocalFile(file, bytes);
            });
            yield return saving;
            if (saving.Result)
                Debug.LogFormat("{0} saved to file [{1}]", url, file);
        }
        success?.Invoke(file, bytes, (float)(Clock.RealTime - start));
    }

    static IEnumerator<object?> LoadTexture(string url, Action<Texture> success, Action<string>? error)
    {
        byte[] file = [];
        string problem = "The file is not a valid image.";
        yield return DownloadFileFromURLWithTimeoutAndETag(url, text => problem = text, (_, bytes, _) => file = bytes);
        var decoding = Background.Run(() => file.Length > 0 ? Texture.FromBytes(file, url) : null);
        yield return decoding;
        if (decoding.Result is { } texture)
        {
            success(texture);
            yield break;
        }
        Debug.LogWarningFormat("LoadTextureFromUrl Error : {0}\n{1}", url, problem);
        error?.Invoke(problem);
    }

    /// <summary>
    /// Sends a request. URLs come from the server, so only web addresses are allowed: others could lead to local files.
    /// </summary>
    static HttpResponse Send(HttpRequest request)
    {
        bool isWebAddress =
            Uri.TryCreate(request.Url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";
        if (!isWebAddress)
            return new HttpResponse().Fail("The address is neither http nor https.");
        return (request with { Timeout = timeout, MaxBytes = MaxFileSize }).SendWebRequest_Host();
    }

    /// <summary>
    /// Whether a cached file is identical to the one on the server, whose ETag is the MD5 hash of its content.
    /// </summary>
    static bool IsUpToDate(HttpResponse head, byte[] bytes, string hash)
    {
        string serverHash = head.Headers.GetValueOrDefault("ETag", "").Replace("\"", "").ToLowerInvariant();
        bool hasLength = long.TryParse(
            head.Headers.GetValueOrDefault("Content-Length"),
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out long length
        );
        return serverHash == hash && hasLength && length == bytes.Length;
    }

    /// <summary>
    /// Returns the path of the cached file for a URL. URLs that end with the same file name share a cached file, which
    /// <see cref="IsUpToDate"/> then rejects if it belongs to another URL.
    /// </summary>
    static string GetCachePath(string url)
    {
        string name = url[(url.LastIndexOf('/') + 1)..];
        return PathHelper.GetLocalPathForRemoteFile(
            Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(name))),
            isTempFile: true
        );
    }
}
