using System.Reflection;
using System.Text.Json;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// A method that does what a command asks for. Its parameters are the values that the command sends, in their order;
/// a <see cref="Player"/> stands where the account's number travels. A leading <see cref="Call"/> takes no value.
/// </summary>
/// <example><code>
/// [Command("game.setRegion")]
/// static object SetRegion(Player player, int regionId) => new { status = player.MoveTo(regionId) };
/// </code></example>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute(string method) : Attribute
{
    public string Method => method;

    /// <summary>Can be asked without a login.</summary>
    public bool AllowsAnonymous { get; init; }
}

/// <summary>The values of this record travel one by one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FlattenedAttribute : Attribute;

/// <summary>All commands by the names under which they are called.</summary>
public static class CommandTable
{
    const BindingFlags HandlerFlags =
        BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<string, Command> commands = CollectCommands();

    internal static Command? Find(string method) => commands.GetValueOrDefault(method);

    static Dictionary<string, Command> CollectCommands()
    {
        var commandsByName = new Dictionary<string, Command>();
        foreach (var type in typeof(CommandTable).Assembly.GetTypes())
        foreach (var handler in type.GetMethods(HandlerFlags))
            if (handler.GetCustomAttribute<CommandAttribute>() is { } command)
                commandsByName.Add(command.Method, new(command.AllowsAnonymous, new Binding(handler).Execute));
        // What has rules no longer rests, so a name that comes twice is an error.
        foreach (var (method, reply) in StubReplies.ByCommand)
            commandsByName.Add(method, StubReplies.CreateCommand(method, reply));
        return commandsByName;
    }

    /// <summary>Hands the values to the handler. Those that don't fit are refused before it runs.</summary>
    sealed class Binding(MethodInfo handler)
    {
        readonly ParameterInfo[] parameters = handler.GetParameters();

        public object? Execute(Call call, JsonElement[] values)
        {
            var remainingValues = new Queue<JsonElement>(values);
            object?[] arguments;
            try
            {
                arguments =
                [
                    .. parameters.Select(parameter => TakeArgument(parameter.ParameterType, call, remainingValues)),
                ];
            }
            catch (Exception error) when (error is JsonException or InvalidOperationException)
            {
                throw Refusal.Impossible("The values don't fit the command.");
            }
            if (remainingValues.Count > 0)
                throw Refusal.Impossible("The command has too many values.");
            return handler.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }

        static object? TakeArgument(Type type, Call call, Queue<JsonElement> values)
        {
            if (type == typeof(Call))
                return call;
            if (type.IsDefined(typeof(FlattenedAttribute)))
                return Activator.CreateInstance(
                    type,
                    [
                        .. type.GetConstructors()[0]
                            .GetParameters()
                            .Select(member => TakeArgument(member.ParameterType, call, values)),
                    ]
                );
            var value = values.Dequeue();
            return type == typeof(Player)
                ? call.RequirePlayer(value)
                : Json.Read(type, value) ?? (type == typeof(string) ? "" : throw new JsonException());
        }
    }
}

/// <summary>What answers a command, and whether it needs a login.</summary>
sealed record Command(bool Open, Func<Call, JsonElement[], object?> Execute);
