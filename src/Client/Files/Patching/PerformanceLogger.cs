using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Orrik.Host;

namespace Velmora;

/// <summary>Reports the size and the duration of downloads to the game server.</summary>
public static class PerformanceLogger
{
    /// <summary>Sends the reports. If it is null, nothing is reported.</summary>
    public static IDownloadReporter? Reporter { get; set; }

    /// <summary>
    /// Returns the first IPv4 address of this computer's host name, or an empty string if there is none.
    /// </summary>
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
    /// Returns the type of the network for reports: "CELLULAR" if all connections are cellular, "WIFI" for any others,
    /// and "NONE" without a connection.
    /// </summary>
    /// <param name="adapters">Types of the network adapters that are not switched off.</param>
    public static string GetNetworkType(IEnumerable<NetworkInterfaceType> adapters)
    {
        NetworkInterfaceType[] connections =
        [
            .. adapters.Where(static kind =>
                kind is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel)
            ),
        ];
        if (connections.Length == 0)
            return "NONE";
        bool isCellular = Array.TrueForAll(
            connections,
            static kind => kind is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2
        );
        return isCellular ? "CELLULAR" : "WIFI";
    }

    /// <param name="downloadSize">
    /// Size in bytes. Values beyond the range of <see cref="int"/> are reported as its maximum.
    /// </param>
    /// <param name="downloadTime">Duration in milliseconds, limited in the same way.</param>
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
        // Looking up the host name can take seconds.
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
