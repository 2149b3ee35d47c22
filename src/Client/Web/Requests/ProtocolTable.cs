using Velmora.Data;

namespace Velmora;

/// <summary>How commands travel: their names, and whether bodies are enciphered at present.</summary>
public static class ProtocolTable
{
    /// <summary>The server says so at login, and again with each reply.</summary>
    public static bool UseEncryption { get; set; }

    /// <summary>Empty for a command that the server doesn't have.</summary>
    public static string GetMethod(WebProtocol command) => TableTexts<WebProtocol>.Format(command);

    /// <summary>Whoever asks where the server is can't know yet how to speak to it.</summary>
    public static bool IsNotEncryptedProtocol(WebProtocol command) => command == WebProtocol.getServiceInfo;
}
