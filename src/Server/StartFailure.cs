using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;

namespace Velmora.Server;

/// <summary>Explains why the server can't start.</summary>
static class StartFailure
{
    /// <summary>Returns one line that names the problem and its solution.</summary>
    public static string Explain(Exception error, ServerSettings settings) =>
        error switch
        {
            InvalidDataException or DamagedStoreException or AddressInUseException => error.Message,
            IOException { InnerException: AddressInUseException } =>
                $"The port {settings.Port} is in use. End the program that has it, or choose another one with '--Port'.",
            SocketException or ArgumentOutOfRangeException { ParamName: "port" } =>
                $"The port {settings.Port} can't be used. Choose another one with '--Port'.",
            IOException or UnauthorizedAccessException or SqliteException =>
                $"The accounts in '{settings.Data}' can't be saved: {error.Message.TrimEnd('.')}. Make room on the disk, allow writing there, or choose another folder with '--Data'.",
            _ => $"The local server can't start: {error.Message}",
        };
}
