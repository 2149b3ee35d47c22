using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The one line to the game server: sends batches, and sends them again when the line breaks.</summary>
public sealed class VL2WebNetwork2
{
    readonly WebResponseProcessor resultReceiver = new();

    /// <summary>Sent, and without an end so far; also those whose player still has to press "again".</summary>
    readonly HashSet<WebRequestContext> open = [];

    /// <summary>Takes the commands until the next request.</summary>
    public WebRequestContext Pending { get; private set; } = new();

    /// <summary>Null without a key in the settings.</summary>
    public WebEncryption? Encryption => field ??= VL2Settings.WebKey is { } key ? new(key) : null;

    /// <summary>Whether the server is being asked right now.</summary>
    public bool IsActive => WebTaskManager.IsActive;

    static IFront Front => WebRequest2.Front;

    public bool Request(Action<string>? reply, Action<bool>? failed, bool waits)
    {
        if (Pending.IsEmpty) return false;
        var batch = Pending;
        Pending = new();
        (batch.Reply, batch.Failed, batch.Waits) = (reply, failed, waits);
        open.Add(batch);
        Send(batch);
        return true;
    }

    /// <summary>Asks anew when something else than the game server answered.</summary>
    internal void RetryRequest(WebRequestContext batch)
    {
        if (open.Contains(batch)) Send(batch);
    }

    /// <summary>The player can go on. False when the batch was dropped before.</summary>
    internal bool Finish(WebRequestContext batch)
    {
        batch.Release();
        return open.Remove(batch);
    }

    /// <summary>Whoever waited is gone, so nobody hears of what is still on its way.</summary>
    internal void Drop()
    {
        foreach (var batch in open) batch.Release();
        open.Clear();
        Pending = new();
    }

    void Send(WebRequestContext batch)
    {
        var json = batch.MakeRequestString();
        var cipher = ProtocolTable.UseEncryption && !batch.SingleUnencrypted ? Encryption : null;
        var body = cipher?.EncryptString(json) ?? json;
        WebLog.Write($"Web Send (url){WebLog.WithoutQuery(ClientAuthInfo.Instance.URL)} (data)", json, batch.Secrets);
        batch.Sent = new(ClientAuthInfo.Instance.URL, "POST") { Body = Encoding.ASCII.GetBytes(body), Headers = MakeHeader(cipher != null, body) };
        Post(batch);
    }

    static Dictionary<string, string> MakeHeader(bool dataIsEncrypted, string body)
    {
        var login = ClientAuthInfo.Instance;
        return new()
        {
            ["Content-Type"] = "application/json",
            ["Api-Token"] = login.ApiToken,
            ["Secret-Key"] = login.SecretKey,
            ["Secret-Ver"] = "1",
            ["P-enable"] = dataIsEncrypted ? "YES" : "NO",
            ["Fp"] = Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(login.SecretKey + body))),
            ["Nce"] = Convert.ToHexStringLower(MD5.HashData(RandomNumberGenerator.GetBytes(16))),
        };
    }

    void Post(WebRequestContext batch)
    {
        batch.Hold();
        WebTaskManager.StartTask(Exchange(batch));
    }

    IEnumerator<object?> Exchange(WebRequestContext batch)
    {
        var reply = batch.Sent!.SendWebRequest_Host();
        yield return reply;
        if (!open.Contains(batch)) yield break; // the game was restarted meanwhile
        if (WhyUseless(reply) is { } error) OnErrorCallback(batch, reply, error);
        else resultReceiver.MainCallback(batch, reply);
    }

    /// <summary>Nothing, a status that is none of the game's, or a page of somebody on the way.</summary>
    static string? WhyUseless(HttpReply reply)
    {
        if (reply.IsExtError()) return reply.GetExtErrorString();
        var isPlain = "NO".Equals(reply.Headers.GetValueOrDefault("P-ENABLE"), StringComparison.OrdinalIgnoreCase);
        return isPlain && reply.Bytes is not [(byte)'[' or (byte)'{', ..] ? "Invalid Data" : null;
    }

    /// <summary>The player sends the very same once more: the server knows it again, and does nothing twice.</summary>
    void OnErrorCallback(WebRequestContext batch, HttpReply reply, string error)
    {
        var address = WebLog.WithoutQuery(batch.Sent!.Url);
        Debug.LogWarning($"Web Err: {error}");
        FA.LogEvent("Web", reply.IsExtError() ? "API Error" : "API Data Error", $"{address} {error}", reply.Status);
        batch.Release();
        if (batch.IsReport)
        {
            if (Finish(batch)) batch.Failed?.Invoke(false);
            return;
        }

        void Again()
        {
            if (open.Contains(batch)) Post(batch);
        }

        if (StringAccessor.IsOpened) Front.ShowMessage("DISCONNECT_NETWORK", Again);
        else Front.ShowMessage("네트워크 오류", "네트워크에 연결할 수 없습니다.\\n인터넷 연결을 확인해 주세요.", "재시도", Again);
    }
}
