using System.Reflection;
using System.Text.Json;
using Orrik.Foundation;

namespace Velmora;

/// <summary>Calls the method that applies one command's result, with the arguments that it asks for.</summary>
sealed class ReplyHandler(MethodInfo method)
{
    const BindingFlags PrivateMethods =
        BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    readonly ParameterInfo[] parameters = method.GetParameters();

    public static ReplyHandler? Find(Type owner, WebProtocol command)
    {
        if (owner.GetMethod(command.ToString(), PrivateMethods) is { } method)
            return new(method);
        if (ProtocolTable.GetMethod(command).Length > 0)
            Debug.LogWarning($"There is no response method for {command}");
        return null;
    }

    public void Run(object owner, JsonRequest? request, JsonElement result) =>
        method.Invoke(
            owner,
            BindingFlags.DoNotWrapExceptions,
            null,
            [.. parameters.Select(parameter => GetArgument(parameter, request, result))],
            null
        );

    /// <summary>Only handlers that ask for nothing better go without a request.</summary>
    object? GetArgument(ParameterInfo parameter, JsonRequest? request, JsonElement result) =>
        (
            parameter.ParameterType.IsAssignableTo(typeof(Request))
                ? request?.OriginalRequest
                : Json.Read(parameter.ParameterType, result)
        )
        ?? (
            parameter.IsOptional
                ? null
                : throw new InvalidDataException($"The reply to {method.Name} came without what belongs to it.")
        );
}
