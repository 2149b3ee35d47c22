using System.Text.Json;

namespace Velmora.Server;

/// <summary>
/// Fixed replies for commands without rules. A reply is complete but empty, as for an account in which nothing of the
/// kind has happened yet. Where the game would take even an empty reply for a success, the command fails instead.
/// </summary>
static class StubReplies
{
    /// <summary>The replies by command: an object, or the code of an error as a string.</summary>
    public static IReadOnlyDictionary<string, JsonElement> ByCommand { get; } = Load();

    /// <summary>Commands whose first value is not the account ID of the player who sends them.</summary>
    static readonly string[] commandsAboutOthers = ["game.getGameAssetByPuid"];

    public static Command CreateCommand(string method, JsonElement reply) =>
        new(
            AllowsAnonymous: false,
            (call, values) =>
            {
                if (values is [var first, ..] && !commandsAboutOthers.Contains(method))
                    call.RequirePlayer(first);
                return reply.ValueKind == JsonValueKind.Object
                    ? reply
                    : throw new CommandException(
                        reply.GetString()!,
                        $"The server doesn't support the command '{method}'."
                    );
            }
        );

    static Dictionary<string, JsonElement> Load()
    {
        using var file = typeof(StubReplies).Assembly.GetManifestResourceStream("StubReplies.json")!;
        return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(
            file,
            new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip }
        )!;
    }
}
