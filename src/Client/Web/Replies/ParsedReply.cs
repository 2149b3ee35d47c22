using System.Text.Json;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The answers in a reply's text. Many ask for the same text, and it is read once.</summary>
static class ParsedReply
{
    static string? lastText;
    static JsonResponse?[] lastResponses = [];

    /// <summary>A text that is no list of answers is a <see cref="JsonException"/>.</summary>
    public static JsonResponse?[] Read(string text)
    {
        if (ReferenceEquals(text, lastText))
            return lastResponses;
        lastResponses = Json.Read<JsonResponse?[]>(text) ?? throw new JsonException("There is no list of answers.");
        lastText = text;
        return lastResponses;
    }
}
