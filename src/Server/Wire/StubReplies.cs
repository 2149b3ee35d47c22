using System.Text.Json;

namespace Velmora.Server;

/// <summary>
/// What commands answer as long as nothing of their kind has ever happened: whole records, only empty.
/// Where even an empty one would be taken for a success, the command is refused.
/// </summary>
static class StubReplies
{
    public static IReadOnlyDictionary<string, JsonElement> ByCommand { get; } = Load();

    /// <summary>Commands whose first value isn't the number of whoever asks.</summary>
    static readonly string[] commandsAboutOthers = ["game.getGameAssetByPuid"];

    public static Command CreateCommand(string method, JsonElement reply) =>
        new(
            Open: false,
            (call, values) =>
            {
                if (values is [var first, ..] && !commandsAboutOthers.Contains(method))
                    call.RequirePlayer(first);
                return reply.ValueKind == JsonValueKind.Object
                    ? reply
                    : throw new Refusal(reply.GetString()!, "There are no rules for this yet.");
            }
        );

    static Dictionary<string, JsonElement> Load()
    {
        using var file = typeof(StubReplies).Assembly.GetManifestResourceStream("resting.json")!;
        return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(
            file,
            new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip }
        )!;
    }
}
