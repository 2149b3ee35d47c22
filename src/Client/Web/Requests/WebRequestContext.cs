using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Commands that travel together, and who waits for their replies.</summary>
public sealed class WebRequestContext
{
    readonly List<JsonRequest> requests = [];
    readonly Dictionary<WebProtocol, ErrorCallback> errorCallbacks = [];

    IDisposable? hold;

    public bool IsEmpty => requests.Count == 0;

    /// <summary>A lone command travels without the brackets of a list, and so does its reply.</summary>
    public bool SinglePacket => requests.Count == 1;
    public bool SingleUnencrypted => SinglePacket && ProtocolTable.IsNotEncryptedProtocol(requests[0].Id);

    internal Action<string>? Reply { get; set; }

    /// <summary>Hears whether the player was told.</summary>
    internal Action<bool>? Failed { get; set; }

    /// <summary>The player can do nothing else meanwhile.</summary>
    internal bool Waits { get; set; }

    /// <summary>Nobody waits for it: when it fails, only the log tells.</summary>
    internal bool IsReport { get; set; }

    /// <summary>What was sent, to be sent again as it is.</summary>
    internal HttpRequest? Sent { get; set; }

    public void Add(JsonRequest request) => requests.Add(request);
    public void SetErrorCallback(WebProtocol command, ErrorCallback callback) => errorCallbacks.Add(command, callback);

    /// <summary>The first of its kind: its values and handlers count for all of them.</summary>
    public JsonRequest? FindReqDataForProtocol(WebProtocol command) => requests.Find(request => request.Id == command);

    public bool ProcessError(WebProtocol command, string code, string message) =>
        errorCallbacks.GetValueOrDefault(command)?.Invoke(command, code, message) ?? IsReport;

    public string MakeRequestString() => IsEmpty ? "" : Json.Write(SinglePacket ? requests[0] : requests);

    /// <summary>Locks the screen, if the player is to wait.</summary>
    internal void Hold()
    {
        if (Waits) hold ??= WebRequest2.Front.Wait();
    }

    internal void Release()
    {
        hold?.Dispose();
        hold = null;
    }

    /// <summary>Every secret that its commands carry, for the log to leave out.</summary>
    internal IEnumerable<string> Secrets => requests.SelectMany(static request => WebRequestSerializer.SecretsOf(request.OriginalRequest));
}
