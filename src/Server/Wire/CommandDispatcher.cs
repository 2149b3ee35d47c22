using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Executes the commands of a request in one database transaction. Requests run one at a time. A command that fails is
/// rolled back alone; the other commands of the request still take effect.
/// </summary>
sealed class CommandDispatcher(GameServer server, Store store, ILogger log)
{
    readonly Lock requestLock = new();

    /// <summary>
    /// Executes one command (a JSON object) or several (an array) and returns the reply as JSON. A repeated request
    /// gets the stored reply and changes nothing.
    /// </summary>
    /// <exception cref="JsonException">
    /// The request does not consist of valid commands. None of them was executed.
    /// </exception>
    public string Execute(JsonElement commands, Signature signature)
    {
        var envelopes = commands.ValueKind switch
        {
            JsonValueKind.Object => [Envelope.Parse(commands)],
            JsonValueKind.Array => commands.EnumerateArray().Select(Envelope.Parse).ToArray(),
            _ => throw new JsonException("The request is neither a command nor an array of commands."),
        };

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
            var replies = envelopes.Select(envelope => Execute(envelope, call)).ToArray();
            var reply = commands.ValueKind == JsonValueKind.Array ? $"[{string.Join(',', replies)}]" : replies[0];

            // A login creates new keys each time, so its reply is never stored and repeated.
            bool isRepeatable =
                signature.Nonce != ""
                && envelopes.All(static envelope => envelope.Command is not { AllowsAnonymous: true });
            if (player != null && isRepeatable && changes.HasChanges)
                Replies.Save(store, player.Guid, signature, reply);
            changes.Commit();
            player?.SendNews();
            return reply;
        }
    }

    /// <summary>Reads from the database while no request is running.</summary>
    public T Query<T>(Func<Store, T> query)
    {
        lock (requestLock)
            return query(store);
    }

    /// <summary>
    /// Changes the database in a transaction of its own while no request is running. The transaction also blocks other
    /// servers that use the same database file.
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

    string Execute(Envelope envelope, Call call)
    {
        using var savepoint = store.BeginSavepoint();
        try
        {
            if (envelope.Command == null)
                throw CommandException.InvalidRequest($"The command '{envelope.Method}' doesn't exist.");
            if (!envelope.Command.AllowsAnonymous)
                _ = call.Player; // Throws if nobody is logged in.
            var result = Json.Write(new { id = envelope.Id, result = envelope.Command.Execute(call, envelope.Values) });
            call.Save();
            savepoint.Commit();
            return result;
        }
        catch (CommandException error)
        {
            return Reject(error.Code, error.Message);
        }
        // If the database has ended the transaction, for example because the disk is full, the whole request fails.
        catch (Exception error) when (call.Store.IsInTransaction)
        {
            log.LogError(error, "The command {Method} failed.", envelope.Method);
            return Reject(ErrorCodes.ServerError, "The server failed.");
        }

        string Reject(string code, string message)
        {
            call.DiscardChanges();
            return Json.Write(new { id = envelope.Id, error = new { code, message } });
        }
    }

    /// <summary>A command as it was received: its name, its values and an ID that the reply repeats.</summary>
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
            throw new JsonException("A command needs an 'id', a 'method' and an array of 'params'.");
        }
    }
}
