using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Orrik.Host;

namespace Velmora;

/// <summary>Reports the size and time of a download to the game server.</summary>
public static class PerformanceLogger
{
    /// <summary>Who sends it; without one nothing is reported.</summary>
    public static IDownloadReporter? Reporter { get; set; }

    /// <summary>The first IPv4 address of this machine's own name, empty when there is none.</summary>
    public static string GetLocalIPAddress()
    {
        try
        {
            return Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork).FirstOrDefault()?.ToString()
                ?? "";
        }
        catch (SocketException)
        {
            return "";
        }
    }

    /// <summary>
    /// The network as reports call it, from the adapters that are up. Whatever isn't a carrier's counts first.
    /// </summary>
    public static string GetNetworkType(IEnumerable<NetworkInterfaceType> adapters)
    {
        NetworkInterfaceType[] connections =
        [
            .. adapters.Where(static kind =>
                kind is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel)
            ),
        ];
        return connections.Length == 0 ? "NONE"
            : Array.TrueForAll(
                connections,
                static kind => kind is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2
            )
                ? "CELLULAR"
            : "WIFI";
    }

    /// <param name="downloadSize">In bytes; what a command can't carry counts as the most it can.</param>
    /// <param name="downloadTime">In milliseconds, on the same terms.</param>
    public static void SendPerformanceLog(string fileName, bool isSecureConn, long downloadSize, long downloadTime)
    {
        if (Reporter != null)
            PatchTaskManager.Instance.AddTask(
                Send(
                    Reporter,
                    fileName,
                    isSecureConn ? "SECURE" : "NORMAL",
                    ClampToInt(downloadSize),
                    ClampToInt(downloadTime)
                )
            );
    }

    static IEnumerator<object?> Send(IDownloadReporter reporter, string fileName, string type, int size, int time)
    {
        // Looking up a name can take seconds.
        var connection = Background.Run(() =>
            (
                Network: GetNetworkType(
                    NetworkInterface
                        .GetAllNetworkInterfaces()
                        .Where(static adapter => adapter.OperationalStatus != OperationalStatus.Down)
                        .Select(static adapter => adapter.NetworkInterfaceType)
                ),
                Address: GetLocalIPAddress()
            )
        );
        yield return connection;
        reporter.SetFileDownLoadTime(connection.Result.Network, type, connection.Result.Address, fileName, size, time);
    }

    static int ClampToInt(long value) => (int)Math.Min(value, int.MaxValue);
}
