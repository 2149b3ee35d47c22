using System.Net;
using System.Security.Cryptography.X509Certificates;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>How the game sends its requests, and how it tells what went wrong.</summary>
public static class HostWebRequestExtension
{
    // Always the same object: connections are kept apart by the check that let them in.
    static readonly Func<byte[], bool> validateCertificate = ValidateCertificate;

    /// <summary>Outside of development only servers with a known key are spoken to.</summary>
    public static HttpResponse SendWebRequest_Host(this HttpRequest request) =>
        Platform.Http.Send(
            VL2Settings.ServerType != GameDefine.ServerType.DEV && VL2Settings.ServerKeys.Count > 0
                ? request with
                {
                    CertificateValidator = validateCertificate,
                }
                : request
        );

    public static bool ValidateCertificate(byte[] certificate)
    {
        using var parsed = X509CertificateLoader.LoadCertificate(certificate);
        return VL2Settings.ServerKeys.Contains(parsed.GetPublicKeyString(), StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>No reply came.</summary>
    public static bool IsNetworkError(this HttpResponse reply) => reply.Error != null;

    /// <summary>No reply came, or one with any status but 200.</summary>
    public static bool IsExtError(this HttpResponse reply) => reply.IsNetworkError() || reply.Status != 200;

    public static string GetExtErrorString(this HttpResponse reply) =>
        reply.Error ?? (reply.Status == 200 ? "NO ERROR" : $"{reply.Status} {(HttpStatusCode)reply.Status}");
}
