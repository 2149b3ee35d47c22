using System.Text.Json;

namespace Velmora.Server;

/// <summary>
/// What commands answer as long as nothing of their kind has ever happened: whole records, only empty.
/// Where even an empty one would be taken for a success, the command is refused.
/// </summary>
static class Resting
{
    public static IReadOnlyDictionary<string, JsonElement> Answers { get; } = Read();

    /// <summary>Commands whose first value isn't the number of whoever asks.</summary>
    static readonly string[] others = ["game.getGameAssetByPuid"];

    public static Command CommandFor(string method, JsonElement answer) =>
        new(
            Open: false,
            (call, values) =>
            {
                if (values is [var first, ..] && !others.Contains(method))
                    call.Check(first);
                return answer.ValueKind == JsonValueKind.Object
                    ? answer
                    : throw new Refusal(answer.GetString()!, "There are no rules for this yet.");
            }
        );

    static Dictionary<string, JsonElement> Read()
    {
        using var file = typeof(Resting).Assembly.GetManifestResourceStream("resting.json")!;
        return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(
            file,
            new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip }
        )!;
    }
}
