using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Sends encrypted JSON requests to the game server. See <see cref="WebRequestContext.SendAndProcess"/> for the steps
/// of a request.
/// </summary>
public sealed class VL2WebNetwork2
{
    readonly List<HttpResponse> pendingReplies = [];

    /// <summary>Encrypts and decrypts texts. Null if the settings contain no key.</summary>
    public WebEncryption? Encryption => field ??= VL2Settings.WebKey is { } key ? new(key) : null;

    /// <summary>Whether a reply of the server is pending.</summary>
    public bool IsActive => pendingReplies.Exists(static reply => !reply.IsDone);

    /// <summary>Logs an error for each command that has no name on the server.</summary>
    public static void CheckMethodAndRecvCallback()
    {
        foreach (var command in Enum.GetValues<WebProtocol>())
        {
            if (command == WebProtocol.Max_Protocol)
                continue; // This is the number of commands, not a command.
            if (ProtocolTable.GetMethod(command).Length == 0)
                Debug.LogError($"not found method ({command})");
        }
    }

    internal WebResponseProcessor ResponseProcessor { get; } = new();

    /// <summary>Creates the HTTP request for a batch of commands. It can be sent repeatedly.</summary>
    internal HttpRequest CreateHttpRequest(WebRequestContext batch)
    {
        string json = batch.MakeRequestString();
        var encryption = ProtocolTable.UseEncryption && !batch.SingleUnencrypted ? Encryption : null;
        string body = encryption?.EncryptString(json) ?? json;
        WebLog.Write($"Web Send (url){WebLog.RemoveQuery(ClientAuthInfo.Instance.URL)} (data)", json, batch.Secrets);
        return new(ClientAuthInfo.Instance.URL, "POST")
        {
            Body = Encoding.ASCII.GetBytes(body),
            Headers = MakeHeader(encryption != null, body),
        };
    }

    internal HttpResponse Send(HttpRequest request)
    {
        pendingReplies.RemoveAll(static reply => reply.IsDone);
        var reply = request.SendWebRequest_Host();
        pendingReplies.Add(reply);
        return reply;
    }

    /// <summary>Discards pending replies whose callers no longer exist.</summary>
    internal void DiscardPendingReplies() => pendingReplies.Clear();

    static Dictionary<string, string> MakeHeader(bool dataIsEncrypted, string body)
    {
        var session = ClientAuthInfo.Instance;
        var signature = MD5.HashData(Encoding.ASCII.GetBytes(session.SecretKey + body));
        var nonce = MD5.HashData(RandomNumberGenerator.GetBytes(16));
        return new()
        {
            ["Content-Type"] = "application/json",
            ["Api-Token"] = session.ApiToken,
            ["Secret-Key"] = session.SecretKey,
            ["Secret-Ver"] = "1",
            ["P-enable"] = dataIsEncrypted ? "YES" : "NO",
            ["Fp"] = Convert.ToHexStringLower(signature),
            ["Nce"] = Convert.ToHexStringLower(nonce),
        };
    }
}
