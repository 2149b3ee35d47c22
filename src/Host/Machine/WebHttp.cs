using System.Collections.Concurrent;
using System.Net;

namespace Orrik.Host;

/// <summary>The real network. Exchanges run side by side in the background and end on the main thread.</summary>
public sealed class WebHttp : IHttp
{
    readonly HttpClient client = Client(null);
    readonly ConcurrentDictionary<Func<byte[], bool>, HttpClient> checkedClients = [];

    /// <summary>How long a server may say nothing at all.</summary>
    public TimeSpan Silence { get; init; } = TimeSpan.FromSeconds(30);

    public HttpReply Send(HttpRequest request)
    {
        var reply = new HttpReply();
        if (
            !Uri.TryCreate(request.Url, UriKind.Absolute, out var address)
            || address.Scheme is not ("http" or "https" or "file")
        )
            return reply.Fail($"'{WithoutQuery(request.Url)}' is no http, https or file address.");

        var stop = new CancellationTokenSource();
        reply.Cancelled = stop.Cancel;
        _ = Task.Run(() => Exchange(request, address, reply, stop));
        return reply;
    }

    async Task Exchange(HttpRequest request, Uri address, HttpReply reply, CancellationTokenSource stop)
    {
        var limit = new ExchangeLimit(stop, Silence, request.Timeout);
        try
        {
            var (status, body, headers) = address.IsFile
                ? await Read(request, limit)
                : await Fetch(request, address, limit);
            MainThread.Post(() => reply.Answer(status, body, headers));
        }
        catch (Exception error)
        {
            var text =
                error is OperationCanceledException
                    ? "The server did not answer in time."
                    : error.GetBaseException().Message;
            MainThread.Post(() => reply.Fail(text));
        }
        limit.End();
    }

    async Task<(int, byte[], Dictionary<string, string>)> Fetch(HttpRequest request, Uri address, ExchangeLimit limit)
    {
        using var message = Message(request, address);
        var sender = request.TrustsCertificate is { } check ? checkedClients.GetOrAdd(check, Client) : client;
        limit.Heard();
        using var response = await sender.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit.Token);

        var headers = response
            .Headers.NonValidated.Concat(response.Content.Headers.NonValidated)
            .ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase);
        await using var body = await response.Content.ReadAsStreamAsync(limit.Token);
        return ((int)response.StatusCode, await ReadAll(body, request.MaxBytes, limit), headers);
    }

    static async Task<(int, byte[], Dictionary<string, string>)> Read(HttpRequest request, ExchangeLimit limit)
    {
        // Callers put "file://" before a plain path, in which these two are ordinary letters.
        var path = new Uri(request.Url.Replace("#", "%23").Replace("?", "%3F")).LocalPath;
        await using var file = File.OpenRead(path);
        return (200, await ReadAll(file, request.MaxBytes, limit), []);
    }

    static async Task<byte[]> ReadAll(Stream source, long most, ExchangeLimit limit)
    {
        var whole = new MemoryStream();
        var part = new byte[64 << 10];
        while (true)
        {
            limit.Heard();
            var count = await source.ReadAsync(part, limit.Token);
            if (count == 0)
                return whole.ToArray();
            if (whole.Length + count > most)
                throw new InvalidDataException($"The reply is longer than {most} bytes.");
            whole.Write(part, 0, count);
        }
    }

    static HttpRequestMessage Message(HttpRequest request, Uri address)
    {
        var message = new HttpRequestMessage(new(request.Method), address);
        if (request.Body != null)
            message.Content = new ByteArrayContent(request.Body);
        foreach (var (name, value) in request.Headers)
        {
            // Values are sent as they are, so a line break would begin a header of its own.
            if (value.AsSpan().ContainsAny('\r', '\n', '\0') || !Add(message, name, value))
                throw new ArgumentException($"The header '{name}' can't be sent.");
        }
        return message;
    }

    // What describes a body stands with the body, if need be an empty one.
    static bool Add(HttpRequestMessage message, string name, string value) =>
        message.Headers.TryAddWithoutValidation(name, value)
        || (message.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);

    // A connection belongs to the check that let it in, so every check has connections of its own.
    static HttpClient Client(Func<byte[], bool>? trusts)
    {
        var handler = new SocketsHttpHandler
        {
            ConnectTimeout = TimeSpan.FromSeconds(10),
            UseCookies = false,
            Proxy = new OutsideProxy(),
        };
        if (trusts != null)
            handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) =>
                certificate != null && trusts(certificate.GetRawCertData());
        return new(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    static string WithoutQuery(string address) => address.Split('?')[0];

    /// <summary>The system's proxy, but never on the way to this machine's own servers.</summary>
    sealed class OutsideProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }

    /// <summary>Ends an exchange after a silence, or when its whole time is up.</summary>
    sealed class ExchangeLimit(CancellationTokenSource stop, TimeSpan silence, TimeSpan? whole)
    {
        readonly long started = Environment.TickCount64;

        public CancellationToken Token => stop.Token;

        /// <summary>Something came: the silence starts anew.</summary>
        public void Heard()
        {
            var left = whole - TimeSpan.FromMilliseconds(Environment.TickCount64 - started);
            stop.CancelAfter(left < silence ? TimeSpan.FromTicks(Math.Max(0, left.Value.Ticks)) : silence);
        }

        public void End() => stop.CancelAfter(Timeout.Infinite);
    }
}
