namespace Orrik.Host;

/// <summary>Sends requests to http, https and file URLs.</summary>
public interface IHttpClient
{
    /// <summary>
    /// Starts a request and returns its response, which is completed later on the main thread, with a status or an
    /// error.
    /// </summary>
    HttpResponse Send(HttpRequest request);
}

/// <summary>An HTTP request. Nothing is added to it except the headers that HTTP requires.</summary>
public sealed record HttpRequest(string Url, string Method = "GET")
{
    public byte[]? Body { get; init; }
    public IEnumerable<KeyValuePair<string, string>> Headers { get; init; } = [];

    /// <summary>
    /// The time limit for the whole request. If it is null, the request only fails when the server stops sending.
    /// </summary>
    public TimeSpan? Timeout { get; init; }

    /// <summary>The maximum length of the response body. A longer one is an error.</summary>
    public long MaxBytes { get; init; } = 512 << 20;

    /// <summary>
    /// Decides whether to trust the certificate (in DER format) of the server. Replaces the validation by the system.
    /// </summary>
    public Func<byte[], bool>? CertificateValidator { get; init; }
}
