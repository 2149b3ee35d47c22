using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Core.Features;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// The web API: a single route that executes a command or an array of commands. Requests can be encrypted, and are then
/// answered in the same way.
/// </summary>
sealed class RpcRoute(
    CommandDispatcher dispatcher,
    WebEncryption encryption,
    bool isEncryptionWanted,
    TimeProvider clock,
    ILogger log
)
{
    public const string Path = "/VL2/rpc";

    const int MaxBytes = 2 << 20;
    const int MaxCommands = 200; // The game sends up to 45, at the login.

    // A request with this text asks whether the server wants encrypted requests.
    const string Probe = "?";
    const string ProbeEncrypted = "!";
    const string ProbePlain = "-";

    const string Yes = "YES";
    const string No = "NO";

    static readonly TimeSpan bodyTimeout = TimeSpan.FromSeconds(20);

    /// <summary>
    /// Minimum speed, in bytes per second, at which a client has to read a reply. Otherwise a reply that nobody reads
    /// would stay in memory for hours.
    /// </summary>
    static readonly MinDataRate minDataRate = new(50_000, TimeSpan.FromSeconds(5));

    public async Task HandleRequest(HttpContext context)
    {
        var request = context.Request;
        var response = context.Response;
        string? body;
        try
        {
            body = await ReadBody(request);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            Fail(StatusCodes.Status408RequestTimeout, "broke off or stalled");
            return;
        }
        if (body == null)
        {
            Fail(StatusCodes.Status413PayloadTooLarge, "is too large");
            return;
        }
        if (body == Probe)
        {
            await Write(isEncryptionWanted ? ProbeEncrypted : ProbePlain, isEncryptionWanted);
            return;
        }
        if (!request.HasJsonContentType())
        {
            Fail(StatusCodes.Status415UnsupportedMediaType, "isn't JSON");
            return;
        }

        bool isEncrypted = request.Headers["P-enable"] == Yes;
        string reply;
        try
        {
            using var commands = JsonDocument.Parse(isEncrypted ? encryption.DecryptString(body) : body);
            if (commands.RootElement is { ValueKind: JsonValueKind.Array } list && list.GetArrayLength() > MaxCommands)
            {
                Fail(StatusCodes.Status413PayloadTooLarge, "has too many commands");
                return;
            }
            reply = dispatcher.Execute(commands.RootElement, new(request.Headers, body));
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Fail(StatusCodes.Status400BadRequest, "can't be read");
            return;
        }
        if (isEncrypted)
            reply = encryption.EncryptString(reply);
        await Write(reply, isEncrypted);

        void Fail(int status, string reason)
        {
            log.LogWarning("A request {Reason}.", reason);
            response.StatusCode = status;
        }

        Task Write(string text, bool isMarkedAsEncrypted)
        {
            response.Headers["P-ENABLE"] = isMarkedAsEncrypted ? Yes : No;
            response.Headers["SERVER-TIME"] = clock
                .GetUtcNow()
                .ToUnixTimeSeconds()
                .ToString(CultureInfo.InvariantCulture);
            response.ContentType = "application/json";
            context.Features.Get<IHttpMinResponseDataRateFeature>()?.MinDataRate = minDataRate;
            return response.WriteAsync(text);
        }
    }

    /// <summary>Returns the body of the request, or null if it is too long.</summary>
    async Task<string?> ReadBody(HttpRequest request)
    {
        if (request.ContentLength > MaxBytes)
            return null;
        using var timeout = clock.CreateTimer(
            _ => request.HttpContext.Abort(),
            null,
            bodyTimeout,
            Timeout.InfiniteTimeSpan
        );
        var body = new MemoryStream();
        var buffer = new byte[64 << 10];
        while (await request.Body.ReadAsync(buffer) is > 0 and var count)
        {
            if (body.Length + count > MaxBytes)
                return null;
            body.Write(buffer, 0, count);
        }
        return Encoding.UTF8.GetString(body.GetBuffer().AsSpan(..(int)body.Length));
    }
}
