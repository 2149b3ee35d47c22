using System.Reflection;
using System.Text.Json;
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Calls the method that applies the result of one command. Depending on its parameters, the method gets the record
/// that was sent, the result as a record, or both.
/// </summary>
sealed class ReplyHandler(MethodInfo method)
{
    const BindingFlags PrivateMethods =
        BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    readonly ParameterInfo[] parameters = method.GetParameters();

    /// <summary>
    /// Returns the handler of a command, or null if the class has no method of that name. A method that is missing for
    /// a command of the server is logged.
    /// </summary>
    public static ReplyHandler? Find(Type owner, WebProtocol command)
    {
        if (owner.GetMethod(command.ToString(), PrivateMethods) is { } handler)
            return new(handler);
        if (ProtocolTable.GetMethod(command).Length > 0)
            Debug.LogWarning($"There is no response method for {command}");
        return null;
    }

    /// <summary>Applies a result.</summary>
    /// <param name="owner">The object on which the method is called.</param>
    /// <param name="request">The command to which the result belongs, or null if it is unknown.</param>
    public void Run(object owner, JsonRequest? request, JsonElement result)
    {
        var arguments = parameters.Select(parameter => GetArgument(parameter, request, result)).ToArray();
        method.Invoke(owner, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
    }

    /// <summary>
    /// Returns the value for a parameter of the method. If there is none, the value is null for an optional parameter.
    /// </summary>
    /// <exception cref="InvalidDataException">There is no value for a required parameter.</exception>
    object? GetArgument(ParameterInfo parameter, JsonRequest? request, JsonElement result)
    {
        bool isRequest = parameter.ParameterType.IsAssignableTo(typeof(Request));
        var value = isRequest ? request?.OriginalRequest : Json.Read(parameter.ParameterType, result);
        if (value == null && !parameter.IsOptional)
            throw new InvalidDataException(
                $"The reply to '{method.Name}' can't be applied, because there is no {parameter.ParameterType.Name}."
            );
        return value;
    }
}
