using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Commands that travel together, from the first that is added to the moment when their sender hears how it went.
/// </summary>
public sealed class WebRequestContext
{
    readonly List<JsonRequest> requests = [];
    readonly Dictionary<WebProtocol, ErrorCallback> errorCallbacks = [];

    public bool IsEmpty => requests.Count == 0;

    /// <summary>The one for whose sake the others may have come along.</summary>
    public WebProtocol First => requests[0].Id;

    /// <summary>A lone command travels without the brackets of a list, and so does its reply.</summary>
    public bool SinglePacket => requests.Count == 1;
    public bool SingleUnencrypted => SinglePacket && ProtocolTable.IsNotEncryptedProtocol(requests[0].Id);

    /// <summary>Nobody waits for it: when it fails, only the log tells.</summary>
    internal bool IsBackground { get; set; }

    /// <summary>Every secret that its commands carry, for the log to leave out.</summary>
    internal IEnumerable<string> Secrets =>
        requests.SelectMany(static request => WebRequestSerializer.GetSecrets(request.OriginalRequest));

    public void Add(JsonRequest request) => requests.Add(request);

    public void SetErrorCallback(WebProtocol command, ErrorCallback callback) => errorCallbacks.Add(command, callback);

    /// <summary>What was sent for the answer that is so many behind the first of its kind.</summary>
    public JsonRequest? FindReqDataForProtocol(WebProtocol command, int index = 0) =>
        requests.Where(request => request.Id == command).ElementAtOrDefault(index);

    public bool ProcessError(WebProtocol command, string code, string message) =>
        errorCallbacks.GetValueOrDefault(command)?.Invoke(command, code, message) ?? IsBackground;

    public string MakeRequestString() => IsEmpty ? "" : Json.Write(SinglePacket ? requests[0] : requests);

    /// <summary>
    /// All that happens once it is sent. A lost connection is no end: the player sends the very same again, so that the
    /// server knows it and does nothing twice. After a restart of the game nobody hears of it any more.
    /// </summary>
    /// <param name="blocksInput">The player can do nothing else while the server is asked.</param>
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
                    httpRequest = null; // somebody else may have kept it from the server, which is asked anew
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

    /// <summary>Nothing, a status that is none of the game's, or a page of somebody on the way.</summary>
    static string? FindError(HttpResponse reply)
    {
        if (reply.IsExtError())
            return reply.GetExtErrorString();
        var isUnencrypted = "NO".Equals(
            reply.Headers.GetValueOrDefault("P-ENABLE"),
            StringComparison.OrdinalIgnoreCase
        );
        return isUnencrypted && reply.Bytes is not [(byte)'[' or (byte)'{', ..] ? "Invalid Data" : null;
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

    static void ShowDisconnected(Action retry)
    {
        if (StringAccessor.IsOpened)
            WebRequest2.UI.ShowMessage("DISCONNECT_NETWORK", retry);
        else
            WebRequest2.UI.ShowMessage(
                "네트워크 오류",
                "네트워크에 연결할 수 없습니다.\\n인터넷 연결을 확인해 주세요.",
                "재시도",
                retry
            );
    }
}
