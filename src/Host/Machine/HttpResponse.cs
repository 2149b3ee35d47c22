using System.Text;

namespace Orrik.Host;

/// <summary>
/// The response to an HTTP request, or the reason why there is none. A routine can yield it to wait for it.
/// </summary>
public sealed class HttpResponse : IPending
{
    static readonly Dictionary<string, string> emptyHeaders = new(StringComparer.OrdinalIgnoreCase);

    public bool IsDone { get; private set; }

    /// <summary>The HTTP status code, or 0 if the request failed. A file that was read gives 200.</summary>
    public int Status { get; private set; }

    /// <summary>Why no complete response was received. Null if there is one, whatever its status.</summary>
    public string? Error { get; private set; }

    /// <summary>The complete body. Empty after an error, never a part of it.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The headers of the response. Their names are not case-sensitive.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; private set; } = emptyHeaders;

    /// <summary>Cancels the request, which ends with an error immediately.</summary>
    public void Cancel()
    {
        if (IsDone)
            return;
        Fail("The request was canceled.");
        StopTransfer?.Invoke();
    }

    /// <summary>Stops the transfer. Called by <see cref="Cancel"/>.</summary>
    internal Action? StopTransfer { get; set; }

    /// <summary>
    /// Completes the request with a response. Must be called on the main thread. Does nothing if the request has
    /// already ended.
    /// </summary>
    public HttpResponse Complete(int status, byte[] body, IEnumerable<KeyValuePair<string, string>>? headers = null)
    {
        if (IsDone)
            return this;
        Status = status;
        Bytes = body;
        if (headers != null)
            Headers = new Dictionary<string, string>(headers, StringComparer.OrdinalIgnoreCase);
        IsDone = true;
        return this;
    }

    /// <summary>
    /// Completes the request with an error. Must be called on the main thread. Does nothing if the request has already
    /// ended.
    /// </summary>
    public HttpResponse Fail(string error)
    {
        if (IsDone)
            return this;
        Error = error;
        IsDone = true;
        return this;
    }
}
