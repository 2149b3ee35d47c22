using System.Text.Json;
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Parses the text of a reply. Several callers usually read the same text, so the last result is cached.
/// </summary>
static class ParsedReply
{
    static string? lastText;
    static JsonResponse?[] lastResponses = [];

    /// <summary>Returns the replies to the individual commands.</summary>
    /// <exception cref="JsonException">The text is not a JSON array of replies.</exception>
    public static JsonResponse?[] Read(string text)
    {
        if (ReferenceEquals(text, lastText))
            return lastResponses;
        lastResponses = Json.Read<JsonResponse?[]>(text) ?? throw new JsonException("The reply is not a JSON array.");
        lastText = text;
        return lastResponses;
    }
}
