using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The commands of one request. Also sends them and processes the reply.</summary>
public sealed class WebRequestContext
{
    readonly List<JsonRequest> requests = [];
    readonly Dictionary<WebProtocol, ErrorCallback> errorCallbacks = [];

    public bool IsEmpty => requests.Count == 0;

    /// <summary>The first command. The others often only reload the data that it changes.</summary>
    public WebProtocol First => requests[0].Id;

    /// <summary>
    /// Whether there is only one command. It is sent as a single JSON object instead of an array, and so is its reply.
    /// </summary>
    public bool SinglePacket => requests.Count == 1;

    /// <summary>Whether neither the request nor the reply is encrypted, even if encryption is on.</summary>
    public bool SingleUnencrypted => SinglePacket && ProtocolTable.IsNotEncryptedProtocol(requests[0].Id);

    /// <summary>Whether failures are only logged and not shown to the player.</summary>
    internal bool IsBackground { get; set; }

    /// <summary>The values that must be masked when the request or its reply is logged.</summary>
    internal IEnumerable<string> Secrets =>
        requests.SelectMany(static request => WebRequestSerializer.GetSecrets(request.OriginalRequest));

    public void Add(JsonRequest request) => requests.Add(request);

    public void SetErrorCallback(WebProtocol command, ErrorCallback callback) => errorCallbacks.Add(command, callback);

    /// <summary>
    /// Returns one of the commands of a kind, counted from 0 in the order in which they were added, or null.
    /// </summary>
    public JsonRequest? FindReqDataForProtocol(WebProtocol command, int index = 0) =>
        requests.Where(request => request.Id == command).ElementAtOrDefault(index);

    /// <summary>
    /// Passes an error to the callback of its command. Returns whether the error needs no default message.
    /// </summary>
    public bool ProcessError(WebProtocol command, string code, string message) =>
        errorCallbacks.GetValueOrDefault(command)?.Invoke(command, code, message) ?? IsBackground;

    public string MakeRequestString() => IsEmpty ? "" : Json.Write(SinglePacket ? requests[0] : requests);

    /// <summary>
    /// Sends the commands and processes the reply. If the server can't be reached, the player can try again. The same
    /// request is then sent once more, so that the server recognizes it and doesn't execute the commands twice. If the
    /// game restarts in the meantime, neither callback is called.
    /// </summary>
    /// <param name="blocksInput">Whether to block input and show a busy indicator while waiting for the server.</param>
    internal IEnumerator<object?> SendAndProcess(
        VL2WebNetwork2 network,
        Action<string>? replied,
        Action<bool>? failed,
        bool blocksInput
    )
    {
        var outcome = ReplyOutcome.Unreachable;
        HttpRequest? httpRequest = null;
        while (true)
        {
            using (blocksInput ? WebRequest2.UI.BlockInput() : null)
            {
                httpRequest ??= network.CreateHttpRequest(this);
                var reply = network.Send(httpRequest);
                yield return reply;
                if (FindError(reply) is { } error)
                    ReportError(httpRequest.Url, reply, error);
                else
                {
                    outcome = network.ResponseProcessor.MainCallback(this, reply, replied);

                    // If the reply came from elsewhere, such as a proxy, the request may not have reached the server.
                    // So the next attempt creates a new request.
                    httpRequest = null;
                }
            }
            if (outcome != ReplyOutcome.Unreachable || IsBackground)
                break;
            bool isRetryPressed = false;
            ShowDisconnected(() => isRetryPressed = true);
            yield return Wait.Until(() => isRetryPressed);
        }
        if (outcome != ReplyOutcome.Succeeded)
            failed?.Invoke(outcome == ReplyOutcome.SessionEnded);
    }

    /// <summary>
    /// Returns why a reply can't be processed, or null if it can: there is none, its status is not 200, or it is marked
    /// as unencrypted but isn't JSON.
    /// </summary>
    static string? FindError(HttpResponse reply)
    {
        if (reply.IsExtError())
            return reply.GetExtErrorString();
        bool isUnencrypted = "NO".Equals(
            reply.Headers.GetValueOrDefault("P-ENABLE"),
            StringComparison.OrdinalIgnoreCase
        );
        bool isJson = reply.Bytes is [(byte)'[' or (byte)'{', ..];
        return isUnencrypted && !isJson ? "Invalid Data" : null;
    }

    static void ReportError(string url, HttpResponse reply, string error)
    {
        Debug.LogWarning($"Web Err: {error}");
        FA.LogEvent(
            "Web",
            reply.IsExtError() ? "API Error" : "API Data Error",
            $"{WebLog.RemoveQuery(url)} {error}",
            reply.Status
        );
    }

    /// <summary>
    /// Shows that the server can't be reached. The button tries again. Before the tables with the game's texts are
    /// loaded, the message is always Korean.
    /// </summary>
    static void ShowDisconnected(Action retry)
    {
        if (StringAccessor.IsOpened)
            WebRequest2.UI.ShowMessage("DISCONNECT_NETWORK", retry);
        else
            // "Network error", "Can't connect to the network. Please check your internet connection.", "Try again".
            WebRequest2.UI.ShowMessage(
                "네트워크 오류",
                "네트워크에 연결할 수 없습니다.\\n인터넷 연결을 확인해 주세요.",
                "재시도",
                retry
            );
    }
}
