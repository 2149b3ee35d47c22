using System.Reflection;
using System.Text.Json;
using Orrik.Foundation;

namespace Velmora;

/// <summary>Calls the method that applies one command's result, with the arguments that it asks for.</summary>
sealed class ReplyHandler(MethodInfo method)
{
    const BindingFlags Own = BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    readonly Type[] wanted = [.. method.GetParameters().Select(static parameter => parameter.ParameterType)];

    public static ReplyHandler? Find(Type owner, WebProtocol command)
    {
        if (owner.GetMethod(command.ToString(), Own) is { } method) return new(method);
        if (ProtocolTable.GetMethod(command).Length > 0) Debug.LogWarning($"There is no response method for {command}");
        return null;
    }

    public void Run(object owner, JsonRequest? sent, JsonElement result) =>
        method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, [.. wanted.Select(type => Argument(type, sent, result))], null);

    object Argument(Type type, JsonRequest? sent, JsonElement result) =>
        (type.IsAssignableTo(typeof(Request)) ? sent?.OriginalRequest : Json.Read(type, result))
        ?? throw new InvalidDataException($"The reply to {method.Name} came without what belongs to it.");
}
