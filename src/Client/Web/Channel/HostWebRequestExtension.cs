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
    public static HttpReply SendWebRequest_Host(this HttpRequest request) =>
        Machine.Http.Send(
            VL2Settings.ServerType != GameDefine.ServerType.DEV && VL2Settings.ServerKeys.Count > 0
                ? request with
                {
                    TrustsCertificate = validateCertificate,
                }
                : request
        );

    public static bool ValidateCertificate(byte[] certificate)
    {
        using var read = X509CertificateLoader.LoadCertificate(certificate);
        return VL2Settings.ServerKeys.Contains(read.GetPublicKeyString(), StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>No reply came.</summary>
    public static bool IsNetworkError(this HttpReply reply) => reply.Error != null;

    /// <summary>No reply came, or one with any status but 200.</summary>
    public static bool IsExtError(this HttpReply reply) => reply.IsNetworkError() || reply.Status != 200;

    public static string GetExtErrorString(this HttpReply reply) =>
        reply.Error ?? (reply.Status == 200 ? "NO ERROR" : $"{reply.Status} {(HttpStatusCode)reply.Status}");
}
