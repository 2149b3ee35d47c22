/*
 * Checks by reflection that JSON replies and the game's records have the same member names. Check
 * takes the text of a reply to several commands, finds the record for each result and passes both
 * to Compare, which descends through objects and lists and fails the test at the first difference.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Tests;

/// <summary>Compares what the server sends with what the game reads: both must name the same things.</summary>
static class Shapes
{
    /// <summary>
    /// Used when no type is named after the command. Handlers must be non-public, declared in
    /// WebResponseProcessor itself and spelled exactly like the command, while the search for a
    /// type ignores case.
    /// </summary>
    const BindingFlags Handlers =
        BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>Keys that stand in some replies only.</summary>
    static readonly string[] optional = ["type", "end_date", "local_public_key", "character_value", "staff_value"];

    public static void Check(string text)
    {
        // The text must be a JSON array. Answers without a result, such as errors, and commands
        // without a record are skipped.
        foreach (var answer in JsonDocument.Parse(text).RootElement.EnumerateArray())
            if (
                answer.TryGetProperty("result", out var result)
                && RecordOf((WebProtocol)answer.GetProperty("id").GetInt32()) is { } record
            )
                Compare(result, record, ((WebProtocol)answer.GetProperty("id").GetInt32()).ToString());
    }

    /// <summary>The record of the command's name, or the one that its handler reads; null when there is none.</summary>
    static Type? RecordOf(WebProtocol command) =>
        typeof(WebResponseProcessor).Assembly.GetType(
            $"Velmora.{command}Response",
            throwOnError: false,
            ignoreCase: true
        )
        ?? typeof(WebResponseProcessor)
            .GetMethod(command.ToString(), Handlers)
            ?.GetParameters()
            .Select(static parameter => parameter.ParameterType)
            .FirstOrDefault(static type => !type.IsAssignableTo(typeof(Request)));

    /// <summary>
    /// Numbers, strings and nulls end the recursion, and so do objects read into collections, whose
    /// keys are data. An empty array checks nothing.
    /// </summary>
    static void Compare(JsonElement value, Type type, string place)
    {
        if (value.ValueKind == JsonValueKind.Array && type.IsGenericType)
        {
            foreach (var item in value.EnumerateArray())
                Compare(item, type.GetGenericArguments()[0], place);
        }
        else if (value.ValueKind == JsonValueKind.Object && !type.IsAssignableTo(typeof(IEnumerable)))
        {
            // Properties without a public setter are left out. Two properties with the same JSON
            // name would make ToDictionary throw.
            var read = type.GetProperties()
                .Where(static property =>
                    property.SetMethod?.IsPublic == true && !property.IsDefined(typeof(JsonIgnoreAttribute))
                )
                .ToDictionary(NameOf);
            var sent = value.EnumerateObject().Select(static property => property.Name).ToList();
            // A handler may need no more than the status, while whoever asked reads the rest.
            if (type == typeof(StatusResponse) && sent.Contains("status"))
                return;
            // Optional names are dropped from both sides: a record with "id" and "type" matches a
            // reply with just "id". The message is built from the full lists, so it can name
            // optional keys too.
            Assert.True(
                read.Keys.Except(optional).ToHashSet().SetEquals(sent.Except(optional)),
                $"{place}: the game reads {string.Join(' ', read.Keys.Except(sent))}, and the server sends {string.Join(' ', sent.Except(read.Keys))}"
            );
            foreach (var property in value.EnumerateObject())
                Compare(property.Value, read[property.Name].PropertyType, $"{place}.{property.Name}");
        }
    }

    /// <summary>
    /// An explicit name wins. Otherwise the class that declares the property decides: with
    /// SnakeCase, LikeCount becomes like_count.
    /// </summary>
    static string NameOf(PropertyInfo property) =>
        property.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name
        ?? (
            property.DeclaringType!.IsDefined(typeof(SnakeCaseAttribute), false)
                ? JsonNamingPolicy.SnakeCaseLower.ConvertName(property.Name)
                : property.Name
        );
}
