using System.Net;
using Orrik.Host;

namespace Velmora;

/// <summary>How the game sends its requests, and how it tells what went wrong.</summary>
public static partial class HostWebRequestExtension
{
    public static HttpReply SendWebRequest_Host(this HttpRequest request) => Machine.Http.Send(request);

    /// <summary>No reply came.</summary>
    public static bool IsNetworkError(this HttpReply reply) => reply.Error != null;

    /// <summary>No reply came, or one with any status but 200.</summary>
    public static bool IsExtError(this HttpReply reply) => reply.IsNetworkError() || reply.Status != 200;

    public static string GetExtErrorString(this HttpReply reply) =>
        reply.Error ?? (reply.Status == 200 ? "NO ERROR" : $"{reply.Status} {(HttpStatusCode)reply.Status}");
}
