using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The one line to the game server. What happens to a batch on it is told by <see cref="WebRequestContext.SendAndProcess"/>.
/// </summary>
public sealed class VL2WebNetwork2
{
    readonly List<HttpResponse> pendingReplies = [];

    /// <summary>Null without a key in the settings.</summary>
    public WebEncryption? Encryption => field ??= VL2Settings.WebKey is { } key ? new(key) : null;

    /// <summary>Whether the server is being asked right now.</summary>
    public bool IsActive => pendingReplies.Exists(static reply => !reply.IsDone);

    /// <summary>Writes an error for each command that has no name on the server.</summary>
    public static void CheckMethodAndRecvCallback()
    {
        foreach (var command in Enum.GetValues<WebProtocol>())
            if (command != WebProtocol.Max_Protocol && ProtocolTable.GetMethod(command) == "")
                Debug.LogError($"not found method ({command})");
    }

    internal WebResponseProcessor ResponseProcessor { get; } = new();

    /// <summary>The batch as it travels, to be sent as often as needed.</summary>
    internal HttpRequest CreateHttpRequest(WebRequestContext batch)
    {
        var json = batch.MakeRequestString();
        var encryption = ProtocolTable.UseEncryption && !batch.SingleUnencrypted ? Encryption : null;
        var body = encryption?.EncryptString(json) ?? json;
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

    /// <summary>Whoever waited is gone.</summary>
    internal void DiscardPendingReplies() => pendingReplies.Clear();

    static Dictionary<string, string> MakeHeader(bool dataIsEncrypted, string body)
    {
        var session = ClientAuthInfo.Instance;
        return new()
        {
            ["Content-Type"] = "application/json",
            ["Api-Token"] = session.ApiToken,
            ["Secret-Key"] = session.SecretKey,
            ["Secret-Ver"] = "1",
            ["P-enable"] = dataIsEncrypted ? "YES" : "NO",
            ["Fp"] = Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(session.SecretKey + body))),
            ["Nce"] = Convert.ToHexStringLower(MD5.HashData(RandomNumberGenerator.GetBytes(16))),
        };
    }
}
