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
    internal bool IsReport { get; set; }

    /// <summary>Every secret that its commands carry, for the log to leave out.</summary>
    internal IEnumerable<string> Secrets =>
        requests.SelectMany(static request => WebRequestSerializer.SecretsOf(request.OriginalRequest));

    public void Add(JsonRequest request) => requests.Add(request);

    public void SetErrorCallback(WebProtocol command, ErrorCallback callback) => errorCallbacks.Add(command, callback);

    /// <summary>What was sent for the answer that is so many behind the first of its kind.</summary>
    public JsonRequest? FindReqDataForProtocol(WebProtocol command, int place = 0) =>
        requests.Where(request => request.Id == command).ElementAtOrDefault(place);

    public bool ProcessError(WebProtocol command, string code, string message) =>
        errorCallbacks.GetValueOrDefault(command)?.Invoke(command, code, message) ?? IsReport;

    public string MakeRequestString() => IsEmpty ? "" : Json.Write(SinglePacket ? requests[0] : requests);

    /// <summary>
    /// All that happens once it is sent. A lost connection is no end: the player sends the very same again, so that the
    /// server knows it and does nothing twice. After a restart of the game nobody hears of it any more.
    /// </summary>
    /// <param name="waits">The player can do nothing else while the server is asked.</param>
    internal IEnumerator<object?> Travel(
        VL2WebNetwork2 network,
        Action<string>? replied,
        Action<bool>? failed,
        bool waits
    )
    {
        var outcome = ReplyOutcome.Foreign;
        HttpRequest? post = null;
        while (true)
        {
            using (waits ? WebRequest2.Front.Wait() : null)
            {
                post ??= network.Write(this);
                var reply = network.Send(post);
                yield return reply;
                if (WhyUseless(reply) is { } error)
                    Report(post.Url, reply, error);
                else
                {
                    outcome = network.ResultReceiver.MainCallback(this, reply, replied);
                    post = null; // somebody else may have kept it from the server, which is asked anew
                }
            }
            if (outcome != ReplyOutcome.Foreign || IsReport)
                break;
            bool isPressed = false;
            ShowDisconnected(() => isPressed = true);
            yield return Wait.Until(() => isPressed);
        }
        if (outcome != ReplyOutcome.Replied)
            failed?.Invoke(outcome == ReplyOutcome.Over);
    }

    /// <summary>Nothing, a status that is none of the game's, or a page of somebody on the way.</summary>
    static string? WhyUseless(HttpReply reply)
    {
        if (reply.IsExtError())
            return reply.GetExtErrorString();
        var isPlain = "NO".Equals(reply.Headers.GetValueOrDefault("P-ENABLE"), StringComparison.OrdinalIgnoreCase);
        return isPlain && reply.Bytes is not [(byte)'[' or (byte)'{', ..] ? "Invalid Data" : null;
    }

    static void Report(string address, HttpReply reply, string error)
    {
        Debug.LogWarning($"Web Err: {error}");
        FA.LogEvent(
            "Web",
            reply.IsExtError() ? "API Error" : "API Data Error",
            $"{WebLog.WithoutQuery(address)} {error}",
            reply.Status
        );
    }

    static void ShowDisconnected(Action again)
    {
        if (StringAccessor.IsOpened)
            WebRequest2.Front.ShowMessage("DISCONNECT_NETWORK", again);
        else
            WebRequest2.Front.ShowMessage(
                "네트워크 오류",
                "네트워크에 연결할 수 없습니다.\\n인터넷 연결을 확인해 주세요.",
                "재시도",
                again
            );
    }
}
