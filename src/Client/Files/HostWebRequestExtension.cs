using System.Net;
using System.Security.Cryptography.X509Certificates;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Sends HTTP requests to the game server and describes their errors.</summary>
public static class HostWebRequestExtension
{
    // This must always be the same delegate, because only requests with the same validator share connections.
    static readonly Func<byte[], bool> validateCertificate = ValidateCertificate;

    /// <summary>
    /// Sends a request. If the settings contain keys of servers, only these servers are trusted, except in development.
    /// </summary>
    public static HttpResponse SendWebRequest_Host(this HttpRequest request)
    {
        bool trustsOnlyKnownKeys =
            VL2Settings.ServerType != GameDefine.ServerType.DEV && VL2Settings.ServerKeys.Count > 0;
        if (trustsOnlyKnownKeys)
            request = request with { CertificateValidator = validateCertificate };
        return Platform.Http.Send(request);
    }

    /// <summary>Returns whether a certificate has one of the public keys from the settings.</summary>
    public static bool ValidateCertificate(byte[] certificate)
    {
        using var parsed = X509CertificateLoader.LoadCertificate(certificate);
        return VL2Settings.ServerKeys.Contains(parsed.GetPublicKeyString(), StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>Returns whether no reply was received.</summary>
    public static bool IsNetworkError(this HttpResponse reply) => reply.Error != null;

    /// <summary>Returns whether no reply was received or its status is not 200.</summary>
    public static bool IsExtError(this HttpResponse reply) => reply.IsNetworkError() || reply.Status != 200;

    /// <summary>Returns the error of a reply, or its status if it is not 200.</summary>
    public static string GetExtErrorString(this HttpResponse reply)
    {
        if (reply.Error != null)
            return reply.Error;
        return reply.Status == 200 ? "NO ERROR" : $"{reply.Status} {(HttpStatusCode)reply.Status}";
    }
}
