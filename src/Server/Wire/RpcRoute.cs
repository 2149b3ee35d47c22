using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Core.Features;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// The web API: one address that takes commands in a list, or a lone one without it, enciphered or plain.
/// </summary>
sealed class RpcRoute(Desk desk, WebEncryption cipher, bool isEnciphering, TimeProvider clock, ILogger log)
{
    public const string Path = "/VL2/rpc";

    const int MostBytes = 2 << 20;
    const int MostCommands = 200; // a login has 45 of them
    const string Probe = "?";
    const string ProbeYes = "!";
    const string ProbeNo = "-";
    const string Yes = "YES";
    const string No = "NO";

    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    /// <summary>In bytes a second. An answer that nobody reads would stay in memory for hours.</summary>
    static readonly MinDataRate leastSpeed = new(50_000, TimeSpan.FromSeconds(5));

    public async Task Answer(HttpContext exchange)
    {
        var (request, response) = (exchange.Request, exchange.Response);
        string? body;
        try
        {
            body = await Read(request);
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
        bool isHidden = request.Headers["P-enable"] == Yes;
        if (body == Probe)
        {
            await Write(isEnciphering ? ProbeYes : ProbeNo, isEnciphering);
            return;
        }
        if (!request.HasJsonContentType())
        {
            Fail(StatusCodes.Status415UnsupportedMediaType, "isn't JSON");
            return;
        }

        string answer;
        try
        {
            using var commands = JsonDocument.Parse(isHidden ? cipher.DecryptString(body) : body);
            if (commands.RootElement is { ValueKind: JsonValueKind.Array } list && list.GetArrayLength() > MostCommands)
            {
                Fail(StatusCodes.Status413PayloadTooLarge, "has too many commands");
                return;
            }
            answer = desk.Answer(commands.RootElement, new(request.Headers, body));
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Fail(StatusCodes.Status400BadRequest, "can't be read");
            return;
        }
        await Write(isHidden ? cipher.EncryptString(answer) : answer, isHidden);

        void Fail(int status, string why)
        {
            log.LogWarning("A request {Why}.", why);
            response.StatusCode = status;
        }

        Task Write(string text, bool isHidden)
        {
            response.Headers["P-ENABLE"] = isHidden ? Yes : No;
            response.Headers["SERVER-TIME"] = clock
                .GetUtcNow()
                .ToUnixTimeSeconds()
                .ToString(CultureInfo.InvariantCulture);
            response.ContentType = "application/json";
            exchange.Features.Get<IHttpMinResponseDataRateFeature>()?.MinDataRate = leastSpeed;
            return response.WriteAsync(text);
        }
    }

    /// <summary>Null when it is too long.</summary>
    async Task<string?> Read(HttpRequest request)
    {
        if (request.ContentLength > MostBytes)
            return null;
        using var limit = clock.CreateTimer(_ => request.HttpContext.Abort(), null, patience, Timeout.InfiniteTimeSpan);
        var body = new MemoryStream();
        var part = new byte[64 << 10];
        while (await request.Body.ReadAsync(part) is > 0 and var count)
        {
            if (body.Length + count > MostBytes)
                return null;
            body.Write(part, 0, count);
        }
        return Encoding.UTF8.GetString(body.GetBuffer().AsSpan(..(int)body.Length));
    }
}
