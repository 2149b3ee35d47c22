using System.Globalization;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Applies replies to the player's data. Each command has a private handler of its own name,
/// which takes what it needs: the request record that was sent, and the result as the record that it names.
/// </summary>
/// <example><code>void startTour(StartTourRequest request, StartTourResponse reply) { ... }</code></example>
public sealed partial class WebResponseProcessor
{
    readonly ReplyHandler?[] handlers =
        [.. Enumerable.Range(0, (int)WebProtocol.Max_Protocol).Select(static id => ReplyHandler.Find(typeof(WebResponseProcessor), (WebProtocol)id))];

    /// <summary>The player whom replies change; set once her managers are wired.</summary>
    public static VL2UserManager? vl2um { get; set; }

    static VL2UserManager Player => vl2um ?? throw new InvalidOperationException("A reply came before the player's data was there.");
    static IFront Front => WebRequest2.Front;

    internal void MainCallback(WebRequestContext batch, HttpReply reply)
    {
        var network = WebRequest2.webNetwork;
        Synchronize(reply);
        var text = reply.Text;
        JsonResponse?[] responses;
        try
        {
            if (ProtocolTable.UseEncryption && !batch.SingleUnencrypted && network.Encryption is { } cipher) text = cipher.DecryptString(text);
            WebLog.Write("Web Recv: ", text, batch.Secrets);
            if (batch.SinglePacket) text = $"[{text}]";
            responses = ParsedReply.Read(text);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Unreadable(batch, text, error);
            return;
        }

        bool replied = false, told = false;
        try
        {
            var allWell = Apply(batch, responses, ref told);
            RawUserDataManager.Instance.SaveToPrefs();
            if (allWell)
            {
                replied = true;
                batch.Reply?.Invoke(text);
            }
        }
        catch (Exception error)
        {
            // The player's data may be half changed: only a fresh start makes it whole.
            Debug.LogException(error);
            Front.ShowMessage("DISCONNECT_NETWORK", Front.Quit);
            told = true;
        }
        End(batch, replied, told);
    }

    /// <summary>What each reply tells beside its body.</summary>
    static void Synchronize(HttpReply reply)
    {
        var enable = reply.Headers.GetValueOrDefault("P-ENABLE", "");
        ProtocolTable.UseEncryption = enable.Length > 0 && !enable.Equals("NO", StringComparison.OrdinalIgnoreCase);
        if (double.TryParse(reply.Headers.GetValueOrDefault("SERVER-TIME"), NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds))
            ServerTimeHelper.Instance?.SyncServerTime(seconds);
    }

    /// <summary>False when anything was refused that the sender hasn't dealt with himself.</summary>
    /// <param name="told">Set when the player sees a message.</param>
    bool Apply(WebRequestContext batch, JsonResponse?[] responses, ref bool told)
    {
        var allWell = true;
        foreach (var response in responses)
        {
            var command = (WebProtocol)(response?.Id ?? -1);
            if (response == null || ProtocolTable.GetMethod(command) == "") continue;
            if (response.Result is { } result) handlers[response.Id]?.Run(this, batch.FindReqDataForProtocol(command), result);
            else if (response.Error is not { } error) allWell = false;
            else if (!batch.ProcessError(command, error.Code, error.Message))
            {
                told |= ProcessDefaultError(command, error.Code, error.Message);
                allWell = false;
            }
        }
        return allWell;
    }

    /// <summary>A web page comes from somebody on the way, so asking again may help.</summary>
    static void Unreadable(WebRequestContext batch, string text, Exception error)
    {
        Debug.LogWarning($"JsonDeserializationException{error.Message}");
        if (batch.IsReport || !text.TrimStart('[').StartsWith('<'))
        {
            End(batch, replied: false, told: false);
            return;
        }
        batch.Release();
        Front.ShowMessage("DISCONNECT_NETWORK", () => WebRequest2.webNetwork.RetryRequest(batch));
    }

    static void End(WebRequestContext batch, bool replied, bool told)
    {
        if (WebRequest2.webNetwork.Finish(batch) && !replied) batch.Failed?.Invoke(told);
    }
}
