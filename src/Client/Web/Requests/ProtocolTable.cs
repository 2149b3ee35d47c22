using Velmora.Data;

namespace Velmora;

/// <summary>The names by which the server knows the commands, and whether requests are encrypted.</summary>
public static class ProtocolTable
{
    /// <summary>Whether requests are encrypted. The server decides this at login and again with each reply.</summary>
    public static bool UseEncryption { get; set; }

    /// <summary>
    /// Returns the name by which the server knows a command, or an empty text if the server doesn't have it.
    /// </summary>
    public static string GetMethod(WebProtocol command) => TableTexts<WebProtocol>.Format(command);

    /// <summary>
    /// Whether a command is sent without encryption if it is the only one of its request. The service information is
    /// loaded before the game knows whether the server uses encryption.
    /// </summary>
    public static bool IsNotEncryptedProtocol(WebProtocol command) => command == WebProtocol.getServiceInfo;
}
