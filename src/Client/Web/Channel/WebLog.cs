using System.Text.RegularExpressions;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Logs the requests to the game server and its replies. Passwords, keys and codes that give access to an account are
/// masked.
/// </summary>
public static partial class WebLog
{
    const string Mask = "***";

    /// <summary>Logs a text with masked secrets. Does nothing if the log is off.</summary>
    public static void Write(string prefix, string text, IEnumerable<string> secrets)
    {
        if (Log.IsOn)
            Debug.Log(prefix + MaskSecrets(text, secrets));
    }

    /// <summary>Replaces all secrets in a JSON text.</summary>
    /// <param name="secrets">The secret values of the request. The keys of the current login are always masked.</param>
    public static string MaskSecrets(string text, IEnumerable<string> secrets)
    {
        // Requests contain values without names, so search for the values themselves.
        var session = ClientAuthInfo.Instance;
        foreach (var secret in secrets.Append(session.ApiToken).Append(session.SecretKey))
        {
            if (secret.Length > 0)
                text = text.Replace(Json.Write(secret), $"\"{Mask}\"");
        }
        return NamedSecrets.Replace(text, $"$1\"{Mask}\"");
    }

    /// <summary>Removes the query from a URL, because it may contain login data.</summary>
    public static string RemoveQuery(string address) => address.Split('?')[0];

    [GeneratedRegex(
        """("(?:API_TOKEN|SECRET_KEY|mqtt_password|transfer_code|migration_code)"\s*:\s*)"(?:[^"\\]|\\.)*"?"""
    )]
    private static partial Regex NamedSecrets { get; }
}
