using System.Text;

namespace Orrik.Host;

/// <summary>What came back for a request, or why nothing did. A routine can yield it.</summary>
public sealed class HttpResponse : IPending
{
    static readonly Dictionary<string, string> emptyHeaders = new(StringComparer.OrdinalIgnoreCase);

    public bool IsDone { get; private set; }

    /// <summary>The HTTP status, 0 when the exchange failed. A file that was read gives 200.</summary>
    public int Status { get; private set; }

    /// <summary>Why no whole reply came, null when one did, whatever its status.</summary>
    public string? Error { get; private set; }

    /// <summary>The whole body; empty after an error, never half of it.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The reply's headers; upper and lower case letters in names are the same.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; private set; } = emptyHeaders;

    /// <summary>Ends the exchange now, with an error.</summary>
    public void Cancel()
    {
        if (IsDone)
            return;
        Fail("The request was cancelled.");
        Cancelled?.Invoke();
    }

    internal Action? Cancelled { get; set; }

    /// <summary>Ends the exchange with a reply. Called on the main thread; only the first end counts.</summary>
    public HttpResponse Complete(int status, byte[] body, IEnumerable<KeyValuePair<string, string>>? headers = null)
    {
        if (IsDone)
            return this;
        (Status, Bytes) = (status, body);
        if (headers != null)
            Headers = new Dictionary<string, string>(headers, StringComparer.OrdinalIgnoreCase);
        IsDone = true;
        return this;
    }

    /// <summary>Ends the exchange without a reply. Called on the main thread; only the first end counts.</summary>
    public HttpResponse Fail(string error)
    {
        if (IsDone)
            return this;
        Error = error;
        IsDone = true;
        return this;
    }
}
