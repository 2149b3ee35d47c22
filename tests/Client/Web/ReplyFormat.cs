using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Tests;

/// <summary>Compares what the server sends with what the game reads: both must name the same things.</summary>
static class ReplyFormat
{
    const BindingFlags HandlerFlags =
        BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>Keys that stand in some replies only.</summary>
    static readonly string[] optionalMembers =
    [
        "type",
        "end_date",
        "local_public_key",
        "character_value",
        "staff_value",
    ];

    public static void Check(string text)
    {
        foreach (var reply in JsonDocument.Parse(text).RootElement.EnumerateArray())
            if (
                reply.TryGetProperty("result", out var result)
                && FindRecord((WebProtocol)reply.GetProperty("id").GetInt32()) is { } record
            )
                Compare(result, record, ((WebProtocol)reply.GetProperty("id").GetInt32()).ToString());
    }

    /// <summary>The record of the command's name, or the one that its handler reads; null when there is none.</summary>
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
            // A handler may need no more than the status, while whoever asked reads the rest.
            if (type == typeof(StatusResponse) && sentNames.Contains("status"))
                return;
            Assert.True(
                membersByName.Keys.Except(optionalMembers).ToHashSet().SetEquals(sentNames.Except(optionalMembers)),
                $"{path}: the game reads {string.Join(' ', membersByName.Keys.Except(sentNames))}, and the server sends {string.Join(' ', sentNames.Except(membersByName.Keys))}"
            );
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
