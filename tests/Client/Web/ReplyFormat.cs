using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Tests;

/// <summary>
/// Compares the replies of the server with the records into which the game reads them. Both must have the same members.
/// </summary>
static class ReplyFormat
{
    const BindingFlags HandlerFlags =
        BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>Members that only some replies contain.</summary>
    static readonly string[] optionalMembers =
    [
        "type",
        "end_date",
        "local_public_key",
        "character_value",
        "staff_value",
    ];

    /// <summary>Fails if a result in a reply has other members than its record.</summary>
    public static void Check(string text)
    {
        foreach (var reply in JsonDocument.Parse(text).RootElement.EnumerateArray())
        {
            var command = (WebProtocol)reply.GetProperty("id").GetInt32();
            if (reply.TryGetProperty("result", out var result) && FindRecord(command) is { } record)
                Compare(result, record, command.ToString());
        }
    }

    /// <summary>
    /// Returns the record that is named after a command, or the one that its handler reads, or null if there is
    /// neither.
    /// </summary>
    static Type? FindRecord(WebProtocol command) =>
        typeof(WebResponseProcessor).Assembly.GetType(
            $"Velmora.{command}Response",
            throwOnError: false,
            ignoreCase: true
        )
        ?? typeof(WebResponseProcessor)
            .GetMethod(command.ToString(), HandlerFlags)
            ?.GetParameters()
            .Select(static parameter => parameter.ParameterType)
            .FirstOrDefault(static type => !type.IsAssignableTo(typeof(Request)));

    static void Compare(JsonElement value, Type type, string path)
    {
        if (value.ValueKind == JsonValueKind.Array && type.IsGenericType)
        {
            foreach (var item in value.EnumerateArray())
                Compare(item, type.GetGenericArguments()[0], path);
        }
        else if (value.ValueKind == JsonValueKind.Object && !type.IsAssignableTo(typeof(IEnumerable)))
        {
            var membersByName = type.GetProperties()
                .Where(static property =>
                    property.SetMethod?.IsPublic == true && !property.IsDefined(typeof(JsonIgnoreAttribute))
                )
                .ToDictionary(GetJsonName);
            var sentNames = value.EnumerateObject().Select(static property => property.Name).ToList();
            // The handler may only need the status, while the caller of the command reads the other members.
            if (type == typeof(StatusResponse) && sentNames.Contains("status"))
                return;
            string missing = string.Join(' ', membersByName.Keys.Except(sentNames).Except(optionalMembers));
            Assert.True(missing == "", $"{path}: the server doesn't send '{missing}'.");
            string unknown = string.Join(' ', sentNames.Except(membersByName.Keys).Except(optionalMembers));
            Assert.True(unknown == "", $"{path}: the game doesn't read '{unknown}'.");
            foreach (var property in value.EnumerateObject())
                Compare(property.Value, membersByName[property.Name].PropertyType, $"{path}.{property.Name}");
        }
    }

    static string GetJsonName(PropertyInfo property) =>
        property.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name
        ?? (
            property.DeclaringType!.IsDefined(typeof(SnakeCaseAttribute), false)
                ? JsonNamingPolicy.SnakeCaseLower.ConvertName(property.Name)
                : property.Name
        );
}
