using System.Reflection;
using System.Text.Json;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// Marks the static method that executes a command. Its parameters receive the values of the command in their order,
/// and its result is the reply. A <see cref="Player"/> receives the account ID in the command, which has to be that of
/// the player who is logged in. A leading <see cref="Call"/> receives no value.
/// </summary>
/// <example><code>
/// [Command("user.sendStaminaUser")]
/// static StatusResponse SendStaminaUser(Player player, int friendId) =>
///     new() { Status = player.GiveStamina(friendId) };
/// </code></example>
/// <param name="method">Name of the command.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute(string method) : Attribute
{
    public string Method => method;

    /// <summary>Whether the command can be executed without a login.</summary>
    public bool AllowsAnonymous { get; init; }
}

/// <summary>Marks a record whose members are separate values of the command.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FlattenedAttribute : Attribute;

/// <summary>Finds commands by their names.</summary>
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
        // Throws if a command has both a method and a stub reply.
        foreach (var (method, reply) in StubReplies.ByCommand)
            commandsByName.Add(method, StubReplies.CreateCommand(method, reply));
        return commandsByName;
    }

    /// <summary>
    /// Passes the values of a command to its method. Values that don't match the parameters are rejected before the
    /// method runs.
    /// </summary>
    sealed class Binding(MethodInfo handler)
    {
        readonly ParameterInfo[] parameters = handler.GetParameters();

        public object Execute(Call call, JsonElement[] values)
        {
            var remainingValues = new Queue<JsonElement>(values);
            object?[] arguments = [.. parameters.Select(parameter => TakeArgument(parameter, call, remainingValues))];
            if (remainingValues.Count > 0)
                throw CommandException.InvalidRequest(
                    $"The command has {values.Length} values instead of {values.Length - remainingValues.Count}."
                );
            var reply = handler.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
            return reply ?? new { }; // The method returns nothing, but the game needs a result.
        }

        /// <summary>
        /// Returns the argument for a parameter, and removes the values that it consists of from the queue.
        /// </summary>
        /// <exception cref="CommandException">A value is missing or doesn't match the parameter.</exception>
        static object? TakeArgument(ParameterInfo parameter, Call call, Queue<JsonElement> values)
        {
            var type = parameter.ParameterType;
            if (type == typeof(Call))
                return call;
            if (type.IsDefined(typeof(FlattenedAttribute)))
                return Activator.CreateInstance(
                    type,
                    [.. type.GetConstructors()[0].GetParameters().Select(member => TakeArgument(member, call, values))]
                );
            if (!values.TryDequeue(out var value))
                throw CommandException.InvalidRequest($"The value '{parameter.Name}' is missing.");
            if (type == typeof(Player))
                return call.RequirePlayer(value);
            try
            {
                return Json.Read(type, value) ?? (type == typeof(string) ? "" : throw new JsonException());
            }
            catch (JsonException)
            {
                throw CommandException.InvalidRequest($"The value '{parameter.Name}' is not a valid {type.Name}.");
            }
        }
    }
}

/// <summary>A command that can be executed.</summary>
/// <param name="AllowsAnonymous">Whether the command can be executed without a login.</param>
/// <param name="Execute">Executes the command with the received values and returns its result.</param>
sealed record Command(bool AllowsAnonymous, Func<Call, JsonElement[], object> Execute);
