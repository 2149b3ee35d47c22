using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Asks the server at login whether requests are to be encrypted. An unexpected reply or an error means no.
/// </summary>
public sealed class EncryptionTestWWWContext
{
    const string TestBody = "?";
    const string PositiveReply = "!";

    public bool UseEncryption { get; private set; }

    public IEnumerator<object?> SendWebRequestRoutine()
    {
        string url = ClientAuthInfo.Instance.URL;
        Debug.Log($"Web Send (url){WebLog.RemoveQuery(url)} (data){TestBody}");
        var reply = new HttpRequest(url, "POST")
        {
            Body = [(byte)TestBody[0]],
            Headers = [new("P-enable", "YES")],
        }.SendWebRequest_Host();
        yield return reply;
        if (reply.IsExtError())
        {
            Debug.LogWarning($"Web Err: {reply.GetExtErrorString()}");
            yield break;
        }
        UseEncryption =
            reply.Text == PositiveReply
            && reply.Headers.GetValueOrDefault("P-ENABLE") != "NO"
            && WebRequest2.webNetwork.Encryption != null;
        Debug.Log($"Web Recv: {reply.Text}");
    }
}
