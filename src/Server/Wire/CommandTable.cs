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
    public bool Open { get; init; }
}

/// <summary>The values of this record travel one by one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SplicedAttribute : Attribute;

/// <summary>All commands by the names under which they are called.</summary>
public static class CommandTable
{
    const BindingFlags Handlers =
        BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<string, Command> commands = Collect();

    internal static Command? Find(string method) => commands.GetValueOrDefault(method);

    static Dictionary<string, Command> Collect()
    {
        var found = new Dictionary<string, Command>();
        foreach (var type in typeof(CommandTable).Assembly.GetTypes())
        foreach (var handler in type.GetMethods(Handlers))
            if (handler.GetCustomAttribute<CommandAttribute>() is { } command)
                found.Add(command.Method, new(command.Open, new Binding(handler).Run));
        // What has rules no longer rests, so a name that comes twice is an error.
        foreach (var (method, answer) in Resting.Answers)
            found.Add(method, Resting.CommandFor(method, answer));
        return found;
    }

    /// <summary>Hands the values to the handler. Those that don't fit are refused before it runs.</summary>
    sealed class Binding(MethodInfo handler)
    {
        readonly ParameterInfo[] parameters = handler.GetParameters();

        public object? Run(Call call, JsonElement[] values)
        {
            var rest = new Queue<JsonElement>(values);
            object?[] arguments;
            try
            {
                arguments = [.. parameters.Select(parameter => Take(parameter.ParameterType, call, rest))];
            }
            catch (Exception error) when (error is JsonException or InvalidOperationException)
            {
                throw Refusal.Impossible("The values don't fit the command.");
            }
            if (rest.Count > 0)
                throw Refusal.Impossible("The command has too many values.");
            return handler.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }

        static object? Take(Type type, Call call, Queue<JsonElement> values)
        {
            if (type == typeof(Call))
                return call;
            if (type.IsDefined(typeof(SplicedAttribute)))
                return Activator.CreateInstance(
                    type,
                    [
                        .. type.GetConstructors()[0]
                            .GetParameters()
                            .Select(member => Take(member.ParameterType, call, values)),
                    ]
                );
            var value = values.Dequeue();
            return type == typeof(Player)
                ? call.Check(value)
                : Json.Read(type, value) ?? (type == typeof(string) ? "" : throw new JsonException());
        }
    }
}

/// <summary>What answers a command, and whether it needs a login.</summary>
sealed record Command(bool Open, Func<Call, JsonElement[], object?> Run);
