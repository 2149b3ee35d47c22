using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Files by their address.
partial class DownloadManager
{
    const long MaxFileSize = 32 << 20;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(30);

    /// <summary>Called with the address or the file on this machine, the bytes, and the seconds that it took.</summary>
    public delegate void Downloaded(string path, byte[] bytes, float seconds);

    /// <summary>Fetches a chart from its one-time address.</summary>
    public void LoadPatternFile(string url, Action<string> error, Downloaded success) =>
        Run(LoadURLWithTimeout(url, error, success));

    /// <summary>Fetches a file that is kept until the server has another one.</summary>
    public void LoadFileFromUrl(string url, Action<string>? error, Downloaded? success) =>
        Run(DownloadFileFromURLWithTimeoutAndETag(url, error, success));

    /// <summary>The same for a picture. The caller owns it; one of the two is called, once.</summary>
    public void LoadTextureFromUrl(string url, Action<Texture> success, Action<string>? error = null) =>
        Run(LoadTexture(url, success, error));

    /// <summary>One of the two is called, once.</summary>
    public static IEnumerator<object?> LoadURLWithTimeout(string url, Action<string> error, Downloaded success)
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
    /// Asks the server whether the kept file is still the right one, and fetches it only if not. One of the two is
    /// called, once.
    /// </summary>
    public static IEnumerator<object?> DownloadFileFromURLWithTimeoutAndETag(
        string? url,
        Action<string>? error,
        Downloaded? success
    )
    {
        if (string.IsNullOrEmpty(url))
        {
            error?.Invoke("url is null or empty!!");
            yield break;
        }
        double start = Clock.RealTime;
        var file = GetCachePath(url);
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
        var (file, problem) = (Array.Empty<byte>(), "The file is no picture.");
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

    /// <summary>Addresses come from the server: they never lead to files of this machine.</summary>
    static HttpResponse Send(HttpRequest request) =>
        Uri.TryCreate(request.Url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? (request with { Timeout = timeout, MaxBytes = MaxFileSize }).SendWebRequest_Host()
            : new HttpResponse().Fail("The address is neither http nor https.");

    /// <summary>The server names a file by the MD5 of its bytes.</summary>
    static bool IsUpToDate(HttpResponse head, byte[] bytes, string hash) =>
        head.Headers.GetValueOrDefault("ETag", "").Replace("\"", "").ToLowerInvariant() == hash
        && long.TryParse(
            head.Headers.GetValueOrDefault("Content-Length"),
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out long length
        )
        && length == bytes.Length;

    static string GetCachePath(string url)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        return PathHelper.GetLocalPathForRemoteFile(
            Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(name))),
            isTempFile: true
        );
    }
}
