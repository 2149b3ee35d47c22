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
    [
        .. Enumerable
            .Range(0, (int)WebProtocol.Max_Protocol)
            .Select(static id => ReplyHandler.Find(typeof(WebResponseProcessor), (WebProtocol)id)),
    ];

    /// <summary>The player whom replies change; set once her managers are wired.</summary>
    public static VL2UserManager? vl2um { get; set; }

    static VL2UserManager Player =>
        vl2um ?? throw new InvalidOperationException("A reply came before the player's data was there.");
    static IWebUI UI => WebRequest2.UI;

    /// <param name="replied">Gets the text when nothing was refused, or the sender has dealt with what was.</param>
    internal ReplyOutcome MainCallback(WebRequestContext batch, HttpResponse reply, Action<string>? replied)
    {
        var text = reply.Text;
        var enable = reply.Headers.GetValueOrDefault("P-ENABLE", "");
        bool isEncrypted = enable.Length > 0 && !enable.Equals("NO", StringComparison.OrdinalIgnoreCase);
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
            return text.TrimStart('[').StartsWith('<') ? ReplyOutcome.Unreachable : ReplyOutcome.Failed;
        }

        // Whoever else answers on the way has no say in how game and server speak.
        ProtocolTable.UseEncryption = isEncrypted;
        if (
            double.TryParse(
                reply.Headers.GetValueOrDefault("SERVER-TIME"),
                NumberStyles.Float,
                CultureInfo.InvariantCulture,
                out var seconds
            )
        )
            ServerTimeHelper.Instance?.SyncServerTime(seconds);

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
            // The player's data may be half changed: only a fresh start makes it whole.
            Debug.LogException(error);
            UI.ShowMessage("DISCONNECT_NETWORK", UI.Quit);
            if (outcome != ReplyOutcome.Succeeded)
                outcome = ReplyOutcome.SessionEnded;
        }
        return outcome;
    }

    /// <summary>It has failed when anything was refused that the sender hasn't dealt with himself.</summary>
    ReplyOutcome Apply(WebRequestContext batch, JsonResponse?[] responses)
    {
        var isComplete = true;
        var errors = new List<CommandError>();
        for (int i = 0; i < responses.Length; i++)
        {
            var response = responses[i];
            var command = (WebProtocol)(response?.Id ?? -1);
            if (response == null || ProtocolTable.GetMethod(command) == "")
                continue;
            if (response.Result is { } result)
                handlers[response.Id]
                    ?.Run(
                        this,
                        batch.FindReqDataForProtocol(
                            command,
                            responses.Take(i).Count(other => other?.Id == response.Id)
                        ),
                        result
                    );
            else if (response.Error is not { } error)
                isComplete = false;
            else if (!batch.ProcessError(command, error.Code, error.Message))
                errors.Add(new(command, error.Code, error.Message));
        }
        if (ProcessDefaultErrors(errors) >= ErrorSeverity.Restart)
            return ReplyOutcome.SessionEnded;
        return isComplete && errors.Count == 0 ? ReplyOutcome.Succeeded : ReplyOutcome.Failed;
    }
}

/// <summary>What a reply was worth.</summary>
enum ReplyOutcome
{
    Succeeded,
    Failed,

    /// <summary>A message says so whose button starts the game again, or ends it.</summary>
    SessionEnded,

    /// <summary>A web page: it comes from somebody on the way, so asking again may help.</summary>
    Unreachable,
}
