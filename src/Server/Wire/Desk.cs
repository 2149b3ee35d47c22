using System.Text.Json;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// Does what a request asks for, one request after another. All that its commands change is kept together or not at
/// all, except that a refused command undoes only itself.
/// </summary>
sealed class Desk(GameServer server, Store store, ILogger log)
{
    readonly Lock turn = new();

    /// <summary>A text that is no command is a <see cref="JsonException"/>.</summary>
    public string Answer(JsonElement commands, Signature signature)
    {
        bool isLone = commands.ValueKind == JsonValueKind.Object;
        var envelopes =
            isLone ? [Envelope.Of(commands)]
            : commands.ValueKind == JsonValueKind.Array ? commands.EnumerateArray().Select(Envelope.Of).ToArray()
            : throw new JsonException();

        lock (turn)
        {
            using var changes = store.Begin();
            var player = Sessions.Find(store, signature) is { } guid ? new Player(server, store, guid) : null;
            if (player != null && signature.Nonce != "" && Replies.Find(store, player.Guid, signature) is { } known)
                return known;

            var call = new Call(server, store, player);
            var answers = envelopes.Select(envelope => Answer(envelope, call)).ToArray();
            var answer = isLone ? answers[0] : $"[{string.Join(',', answers)}]";
            // What a login hands out is told once.
            if (
                player != null
                && signature.Nonce != ""
                && changes.Any
                && !envelopes.Any(static envelope => envelope.Command?.Open == true)
            )
                Replies.Keep(store, player.Guid, signature, answer);
            changes.Commit();
            player?.SpreadNews();
            return answer;
        }
    }

    /// <summary>Looks something up between two requests.</summary>
    public T Ask<T>(Func<Store, T> question)
    {
        lock (turn)
            return question(store);
    }

    /// <summary>
    /// Changes something between two requests. Another server with the same accounts waits meanwhile.
    /// </summary>
    public T Change<T>(Func<Store, T> change)
    {
        lock (turn)
        {
            using var step = store.Begin();
            var answer = change(store);
            step.Commit();
            return answer;
        }
    }

    string Answer(Envelope envelope, Call call)
    {
        using var step = store.Part();
        try
        {
            if (envelope.Command == null)
                throw Refusal.Impossible($"There is no command '{envelope.Method}'.");
            if (!envelope.Command.Open)
                _ = call.Player;
            var result = Json.Write(new { id = envelope.Id, result = envelope.Command.Run(call, envelope.Values) });
            call.Save();
            step.Commit();
            return result;
        }
        catch (Refusal refusal)
        {
            return Refuse(refusal.Code, refusal.Message);
        }
        catch (Exception error) when (call.Store.IsChanging) // or nothing of the request is left
        {
            log.LogError(error, "{Method} failed.", envelope.Method);
            return Refuse(Refusal.Failure, "The server failed.");
        }

        string Refuse(string code, string message)
        {
            call.Forget();
            return Json.Write(new { id = envelope.Id, error = new { code, message } });
        }
    }

    /// <summary>A command as it travels.</summary>
    sealed record Envelope(int Id, string Method, JsonElement[] Values)
    {
        public Command? Command { get; } = CommandTable.Find(Method);

        public static Envelope Of(JsonElement element)
        {
            if (
                element.ValueKind == JsonValueKind.Object
                && element.TryGetProperty("id", out var id)
                && id.ValueKind == JsonValueKind.Number
                && id.TryGetInt32(out int number)
                && element.TryGetProperty("method", out var method)
                && method.ValueKind == JsonValueKind.String
                && element.TryGetProperty("params", out var values)
                && values.ValueKind == JsonValueKind.Array
            )
                return new(number, Json.Read<string>(method)!, [.. values.EnumerateArray()]);
            throw new JsonException("That is no command.");
        }
    }
}
