namespace Orrik.Host;

/// <summary>Fetches and posts over http, https and file addresses.</summary>
public interface IHttpClient
{
    /// <summary>
    /// Starts the request. The reply always ends, on the main thread: with a status or with an error.
    /// </summary>
    HttpResponse Send(HttpRequest request);
}

/// <summary>One request: what is sent is exactly this.</summary>
public sealed record HttpRequest(string Url, string Method = "GET")
{
    public byte[]? Body { get; init; }
    public IEnumerable<KeyValuePair<string, string>> Headers { get; init; } = [];

    /// <summary>The longest the whole exchange may take; without one only silence ends it.</summary>
    public TimeSpan? Timeout { get; init; }

    /// <summary>A longer body is an error.</summary>
    public long MaxBytes { get; init; } = 512 << 20;

    /// <summary>Decides alone whether a server's certificate (DER) is trusted; without it the system does.</summary>
    public Func<byte[], bool>? CertificateValidator { get; init; }
}
