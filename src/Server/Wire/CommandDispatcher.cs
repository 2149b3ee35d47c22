using System.Text.Json;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// Does what a request asks for, one request after another. All that its commands change is kept together or not at
/// all, except that a refused command undoes only itself.
/// </summary>
sealed class CommandDispatcher(GameServer server, Store store, ILogger log)
{
    readonly Lock requestLock = new();

    /// <summary>A text that is no command is a <see cref="JsonException"/>.</summary>
    public string Execute(JsonElement commands, Signature signature)
    {
        bool isLone = commands.ValueKind == JsonValueKind.Object;
        var envelopes =
            isLone ? [Envelope.Parse(commands)]
            : commands.ValueKind == JsonValueKind.Array ? commands.EnumerateArray().Select(Envelope.Parse).ToArray()
            : throw new JsonException();

        lock (requestLock)
        {
            using var changes = store.BeginTransaction();
            var player = Sessions.Find(store, signature) is { } guid ? new Player(server, store, guid) : null;
            if (
                player != null
                && signature.Nonce != ""
                && Replies.Find(store, player.Guid, signature) is { } storedReply
            )
                return storedReply;

            var call = new Call(server, store, player);
            var answers = envelopes.Select(envelope => Answer(envelope, call)).ToArray();
            var reply = isLone ? answers[0] : $"[{string.Join(',', answers)}]";
            // What a login hands out is told once.
            if (
                player != null
                && signature.Nonce != ""
                && changes.HasChanges
                && !envelopes.Any(static envelope => envelope.Command?.Open == true)
            )
                Replies.Save(store, player.Guid, signature, reply);
            changes.Commit();
            player?.SendNews();
            return reply;
        }
    }

    /// <summary>Looks something up between two requests.</summary>
    public T Query<T>(Func<Store, T> query)
    {
        lock (requestLock)
            return query(store);
    }

    /// <summary>
    /// Changes something between two requests. Another server with the same accounts waits meanwhile.
    /// </summary>
    public T Update<T>(Func<Store, T> change)
    {
        lock (requestLock)
        {
            using var transaction = store.BeginTransaction();
            var result = change(store);
            transaction.Commit();
            return result;
        }
    }

    string Answer(Envelope envelope, Call call)
    {
        using var savepoint = store.BeginSavepoint();
        try
        {
            if (envelope.Command == null)
                throw Refusal.Impossible($"There is no command '{envelope.Method}'.");
            if (!envelope.Command.Open)
                _ = call.Player;
            var result = Json.Write(new { id = envelope.Id, result = envelope.Command.Execute(call, envelope.Values) });
            call.Save();
            savepoint.Commit();
            return result;
        }
        catch (Refusal error)
        {
            return Reject(error.Code, error.Message);
        }
        catch (Exception error) when (call.Store.IsInTransaction) // or nothing of the request is left
        {
            log.LogError(error, "{Method} failed.", envelope.Method);
            return Reject(Refusal.ServerError, "The server failed.");
        }

        string Reject(string code, string message)
        {
            call.DiscardChanges();
            return Json.Write(new { id = envelope.Id, error = new { code, message } });
        }
    }

    /// <summary>A command as it travels.</summary>
    sealed record Envelope(int Id, string Method, JsonElement[] Values)
    {
        public Command? Command { get; } = CommandTable.Find(Method);

        public static Envelope Parse(JsonElement element)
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
