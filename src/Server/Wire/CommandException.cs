using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The error response to a command. The code is one of <see cref="ErrorCodes"/>; the message is for testers.
/// </summary>
public sealed class CommandException(string code, string message) : Exception(message)
{
    public string Code => code;

    /// <summary>Creates the error for a request that an unmodified game never sends.</summary>
    public static CommandException InvalidRequest(string message) => new(ErrorCodes.InvalidValues, message);
}
