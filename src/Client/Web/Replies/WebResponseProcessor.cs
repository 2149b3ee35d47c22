using System.Globalization;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Applies replies to the player's data. Each command has a handler: a private method with the name of the command. Its
/// parameters can be the record that was sent and the result as a record. The handler of a command whose result is only
/// read by the caller is empty.
/// </summary>
/// <example><code>void startTour(StartTourRequest request, StartTourResponse reply) { ... }</code></example>
public sealed partial class WebResponseProcessor
{
    readonly ReplyHandler?[] handlers =
    [
        .. Enumerable
            .Range(0, (int)WebProtocol.Max_Protocol)
            .Select(static id => ReplyHandler.Find(typeof(WebResponseProcessor), (WebProtocol)id)),
    ];

    /// <summary>The player's data, to which results are applied. Null until the game has created it.</summary>
    public static VL2UserManager? vl2um { get; set; }

    static VL2UserManager Player =>
        vl2um
        ?? throw new InvalidOperationException(
            "The reply can't be applied, because the player's data doesn't exist yet."
        );
    static IWebUI UI => WebRequest2.UI;

    /// <summary>Decrypts a reply and applies its results. Shows a message if a command has failed.</summary>
    /// <param name="replied">
    /// Called with the decrypted text if no command has failed, or if the caller has handled all errors.
    /// </param>
    internal ReplyOutcome MainCallback(WebRequestContext batch, HttpResponse reply, Action<string>? replied)
    {
        string text = reply.Text;
        bool isEncrypted = IsEncrypted(reply);
        JsonResponse?[] responses;
        try
        {
            if (isEncrypted && !batch.SingleUnencrypted && WebRequest2.webNetwork.Encryption is { } encryption)
                text = encryption.DecryptString(text);
            WebLog.Write("Web Recv: ", text, batch.Secrets);
            if (batch.SinglePacket)
                text = $"[{text}]";
            responses = ParsedReply.Read(text);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Debug.LogWarning($"JsonDeserializationException{error.Message}");
            // A single reply has been put in brackets above.
            bool isWebPage = text.TrimStart('[').StartsWith('<');
            return isWebPage ? ReplyOutcome.Unreachable : ReplyOutcome.Failed;
        }

        // Only a valid reply may change this setting: others may come from a proxy instead of the server.
        ProtocolTable.UseEncryption = isEncrypted;
        SyncServerTime(reply);

        var outcome = ReplyOutcome.Failed;
        try
        {
            outcome = Apply(batch, responses);
            RawUserDataManager.Instance.SaveToPrefs();
            if (outcome == ReplyOutcome.Succeeded)
                replied?.Invoke(text);
        }
        catch (Exception error)
        {
            // The reply may have been applied only in part, so the game must be restarted to load consistent data.
            Debug.LogException(error);
            UI.ShowMessage("DISCONNECT_NETWORK", UI.Quit);
            if (outcome != ReplyOutcome.Succeeded)
                outcome = ReplyOutcome.SessionEnded;
        }
        return outcome;
    }

    /// <summary>
    /// Passes the results to their handlers and shows the errors that the caller has not handled itself.
    /// </summary>
    ReplyOutcome Apply(WebRequestContext batch, JsonResponse?[] responses)
    {
        bool isComplete = true;
        var errors = new List<CommandError>();
        for (int i = 0; i < responses.Length; i++)
        {
            if (responses[i] is not { } response)
                continue;
            var command = (WebProtocol)response.Id;
            if (ProtocolTable.GetMethod(command) == "")
                continue;

            if (response.Result is { } result)
            {
                // A request can contain the same command several times. The replies are in the same order.
                int index = responses.Take(i).Count(other => other?.Id == response.Id);
                handlers[response.Id]?.Run(this, batch.FindReqDataForProtocol(command, index), result);
            }
            else if (response.Error is not { } error)
                isComplete = false;
            else if (!batch.ProcessError(command, error.Code, error.Message))
                errors.Add(new(command, error.Code, error.Message));
        }
        if (ProcessDefaultErrors(errors) >= ErrorSeverity.Restart)
            return ReplyOutcome.SessionEnded;
        return isComplete && errors.Count == 0 ? ReplyOutcome.Succeeded : ReplyOutcome.Failed;
    }

    static bool IsEncrypted(HttpResponse reply)
    {
        string header = reply.Headers.GetValueOrDefault("P-ENABLE", "");
        return header.Length > 0 && !header.Equals("NO", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Sets the clock of the server to the time of a reply, if it contains one.</summary>
    static void SyncServerTime(HttpResponse reply)
    {
        var header = reply.Headers.GetValueOrDefault("SERVER-TIME");
        if (double.TryParse(header, NumberStyles.Float, CultureInfo.InvariantCulture, out double seconds))
            ServerTimeHelper.Instance?.SyncServerTime(seconds);
    }
}

/// <summary>The outcome of a request.</summary>
enum ReplyOutcome
{
    /// <summary>All commands were successful, or the caller has handled their errors.</summary>
    Succeeded,

    /// <summary>A command has failed, or the reply is invalid.</summary>
    Failed,

    /// <summary>A message is open whose button restarts, updates or quits the game.</summary>
    SessionEnded,

    /// <summary>
    /// The server has not replied, or the reply is a web page, which probably comes from a proxy. Another attempt may
    /// succeed.
    /// </summary>
    Unreachable,
}
