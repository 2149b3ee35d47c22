using System.Collections.Concurrent;
using System.Net;

namespace Orrik.Host;

/// <summary>
/// Sends HTTP requests over the network and reads files. Requests run in parallel in the background and are completed
/// on the main thread.
/// </summary>
public sealed class WebHttp : IHttpClient
{
    readonly HttpClient defaultClient = CreateClient(null);
    readonly ConcurrentDictionary<Func<byte[], bool>, HttpClient> clientsByValidator = [];

    /// <summary>How long a server may send nothing before the request fails.</summary>
    public TimeSpan SilenceTimeout { get; init; } = TimeSpan.FromSeconds(30);

    public HttpResponse Send(HttpRequest request)
    {
        var response = new HttpResponse();
        if (
            !Uri.TryCreate(request.Url, UriKind.Absolute, out var uri)
            || uri.Scheme is not ("http" or "https" or "file")
        )
            return response.Fail($"'{WithoutQuery(request.Url)}' is not a valid http, https or file URL.");

        var cancellation = new CancellationTokenSource();
        response.StopTransfer = cancellation.Cancel;
        _ = Task.Run(() => Execute(request, uri, response, cancellation));
        return response;
    }

    async Task Execute(HttpRequest request, Uri uri, HttpResponse response, CancellationTokenSource cancellation)
    {
        var timeout = new RequestTimeout(cancellation, SilenceTimeout, request.Timeout);
        try
        {
            var (status, body, headers) = uri.IsFile
                ? await ReadFile(request, timeout)
                : await SendToServer(request, uri, timeout);
            MainThread.Post(() => response.Complete(status, body, headers));
        }
        catch (Exception error)
        {
            bool isTimeout = error is OperationCanceledException;
            var message = isTimeout ? "The server did not answer in time." : error.GetBaseException().Message;
            MainThread.Post(() => response.Fail(message));
        }
        timeout.End();
    }

    async Task<(int Status, byte[] Body, Dictionary<string, string> Headers)> SendToServer(
        HttpRequest request,
        Uri uri,
        RequestTimeout timeout
    )
    {
        using var message = CreateMessage(request, uri);
        var client = request.CertificateValidator is { } validator
            ? clientsByValidator.GetOrAdd(validator, CreateClient)
            : defaultClient;
        timeout.OnProgress();
        using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, timeout.Token);

        var headers = response
            .Headers.NonValidated.Concat(response.Content.Headers.NonValidated)
            .ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase);
        await using var body = await response.Content.ReadAsStreamAsync(timeout.Token);
        return ((int)response.StatusCode, await ReadAll(body, request.MaxBytes, timeout), headers);
    }

    static async Task<(int Status, byte[] Body, Dictionary<string, string> Headers)> ReadFile(
        HttpRequest request,
        RequestTimeout timeout
    )
    {
        // Callers prefix a plain path with "file://". In such a path, "#" and "?" are ordinary characters.
        var path = new Uri(request.Url.Replace("#", "%23").Replace("?", "%3F")).LocalPath;
        await using var file = File.OpenRead(path);
        return (200, await ReadAll(file, request.MaxBytes, timeout), []);
    }

    static async Task<byte[]> ReadAll(Stream source, long maxBytes, RequestTimeout timeout)
    {
        var content = new MemoryStream();
        var buffer = new byte[64 << 10];
        while (true)
        {
            timeout.OnProgress();
            var count = await source.ReadAsync(buffer, timeout.Token);
            if (count == 0)
                return content.ToArray();
            if (content.Length + count > maxBytes)
                throw new InvalidDataException($"The response is longer than the limit of {maxBytes} bytes.");
            content.Write(buffer, 0, count);
        }
    }

    static HttpRequestMessage CreateMessage(HttpRequest request, Uri uri)
    {
        var message = new HttpRequestMessage(new(request.Method), uri);
        if (request.Body != null)
            message.Content = new ByteArrayContent(request.Body);
        foreach (var (name, value) in request.Headers)
        {
            // Values are sent unchanged, so a line break would start another header.
            if (value.AsSpan().ContainsAny('\r', '\n', '\0') || !AddHeader(message, name, value))
                throw new ArgumentException(
                    $"The header '{name}' can't be sent: its name or value contains invalid characters."
                );
        }
        return message;
    }

    /// <summary>
    /// Adds a header to the message or, if it describes the content, to the content. Creates an empty content if there
    /// is none.
    /// </summary>
    static bool AddHeader(HttpRequestMessage message, string name, string value) =>
        message.Headers.TryAddWithoutValidation(name, value)
        || (message.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);

    // Connections are reused without validating the certificate again. Therefore each validator has its own client.
    static HttpClient CreateClient(Func<byte[], bool>? validator)
    {
        var handler = new SocketsHttpHandler
        {
            ConnectTimeout = TimeSpan.FromSeconds(10),
            UseCookies = false,
            Proxy = new ExternalProxy(),
        };
        if (validator != null)
            handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) =>
                certificate != null && validator(certificate.GetRawCertData());
        return new(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    static string WithoutQuery(string url) => url.Split('?')[0];

    /// <summary>The proxy of the system. Servers on this computer are accessed directly.</summary>
    sealed class ExternalProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }

    /// <summary>Cancels a request when the server has been silent for too long or the total time is over.</summary>
    sealed class RequestTimeout(CancellationTokenSource cancellation, TimeSpan silence, TimeSpan? total)
    {
        readonly long started = Environment.TickCount64;

        public CancellationToken Token => cancellation.Token;

        /// <summary>Restarts the time limit for silence, because the server has responded.</summary>
        public void OnProgress()
        {
            var remaining = total - TimeSpan.FromMilliseconds(Environment.TickCount64 - started);
            if (remaining < silence)
                cancellation.CancelAfter(TimeSpan.FromTicks(Math.Max(0, remaining.Value.Ticks)));
            else
                cancellation.CancelAfter(silence);
        }

        public void End() => cancellation.CancelAfter(Timeout.Infinite);
    }
}
