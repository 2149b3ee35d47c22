using System.Reflection;
using System.Text.Json;
using System.Text.RegularExpressions;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Checks that the game reads each reply into the class that the server returns.</summary>
public sealed partial class ReplyClassTests
{
    const BindingFlags StaticMethods = BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public;

    [Fact]
    public void The_game_reads_each_reply_into_the_class_that_the_server_returns()
    {
        var sentClasses = typeof(Server.CommandAttribute)
            .Assembly.GetTypes()
            .SelectMany(static type => type.GetMethods(StaticMethods))
            .Where(static method => method.IsDefined(typeof(Server.CommandAttribute)))
            .ToDictionary(
                static method => method.GetCustomAttribute<Server.CommandAttribute>()!.Method,
                static method => method.ReturnType
            );

        Assert.DoesNotContain(typeof(object), sentClasses.Values);
        Assert.Empty(
            from read in FindReadClasses()
            let sent = sentClasses.GetValueOrDefault(ProtocolTable.GetMethod(read.Command))
            where sent != null && !sent.IsAssignableTo(read.Class) && !IsReadForStatus(sent, read.Class)
            select $"{read.Command}: the game reads {read.Class.Name}, the server returns {sent.Name}"
        );
    }

    /// <summary>Replies that are the same for all players are stored as JSON on the server.</summary>
    [Fact]
    public void Fixed_replies_have_the_members_of_the_class_into_which_the_game_reads_them()
    {
        var replies = Json.Read<Dictionary<string, JsonElement>>(
            File.ReadAllText(Repository.File("src/Server/Wire/StubReplies.json"))
        )!;

        Assert.Empty(
            from read in FindReadClasses()
            where replies.ContainsKey(ProtocolTable.GetMethod(read.Command))
            let reply = replies[ProtocolTable.GetMethod(read.Command)]
            where reply.ValueKind == JsonValueKind.Object
            where !JsonElement.DeepEquals(reply, Json.Read<JsonElement>(Json.Write(Json.Read(read.Class, reply))))
            select $"{read.Command}: {reply}"
        );
    }

    /// <summary>A caller that only needs to know the status may read any reply that has one.</summary>
    static bool IsReadForStatus(Type sent, Type read) =>
        read == typeof(StatusResponse) && sent.GetProperty(nameof(StatusResponse.Status)) != null;

    /// <summary>
    /// Returns the classes into which the game reads replies: those of the methods that apply them, and those that
    /// callers name in the source code.
    /// </summary>
    static IEnumerable<(WebProtocol Command, Type Class)> FindReadClasses()
    {
        foreach (var command in Enum.GetValues<WebProtocol>().Where(static id => ProtocolTable.GetMethod(id) != ""))
        foreach (var parameter in typeof(WebResponseProcessor).GetMethod($"{command}", StaticMethods)!.GetParameters())
            if (!parameter.ParameterType.IsAssignableTo(typeof(Request)))
                yield return (command, parameter.ParameterType);

        foreach (
            var path in Directory.EnumerateFiles(Repository.File("src/Client"), "*.cs", SearchOption.AllDirectories)
        )
        foreach (var match in ReadReply().Matches(File.ReadAllText(path)).Where(static match => match.Success))
            if (Enum.TryParse(match.Groups["command"].Value, out WebProtocol command))
                yield return (command, FindClass(match.Groups["class"].Value));
    }

    /// <summary>Returns a class by its name. Callers that don't name one only read the status.</summary>
    static Type FindClass(string name) =>
        name == "" ? typeof(StatusResponse) : typeof(StatusResponse).Assembly.GetType($"Velmora.Data.{name}", true)!;

    [GeneratedRegex(
        """
            new\ WebRequest2\(\)\s*\.(?<command>\w+)\([^;]*?\.SendWithReply(<(?<class>\w+)>)?\(
            |FindResult<(?<class>\w+)>\(\s*WebProtocol\.(?<command>\w+)
            """,
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex ReadReply();
}
