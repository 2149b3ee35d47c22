using System.Text.RegularExpressions;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Writes down what game and server tell each other, without what would open somebody's account.</summary>
public static partial class WebLog
{
    const string Mask = "***";

    /// <summary>Costs nothing while nobody reads the log.</summary>
    public static void Write(string prefix, string text, IEnumerable<string> secrets)
    {
        if (Log.IsOn)
            Debug.Log(prefix + MaskSecrets(text, secrets));
    }

    public static string MaskSecrets(string text, IEnumerable<string> secrets)
    {
        // Values travel without names, so they are known by themselves.
        foreach (
            var secret in secrets.Append(ClientAuthInfo.Instance.ApiToken).Append(ClientAuthInfo.Instance.SecretKey)
        )
            if (secret.Length > 0)
                text = text.Replace(Json.Write(secret), $"\"{Mask}\"");
        return NamedSecrets.Replace(text, $"$1\"{Mask}\"");
    }

    /// <summary>Addresses may carry a login behind their question mark.</summary>
    public static string RemoveQuery(string address) => address.Split('?')[0];

    [GeneratedRegex(
        """("(?:API_TOKEN|SECRET_KEY|mqtt_password|transfer_code|migration_code)"\s*:\s*)"(?:[^"\\]|\\.)*"?"""
    )]
    private static partial Regex NamedSecrets { get; }
}
