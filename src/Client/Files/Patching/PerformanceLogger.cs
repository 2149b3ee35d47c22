using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Orrik.Host;

namespace Velmora;

/// <summary>Reports the size and time of a download to the game server.</summary>
public static class PerformanceLogger
{
    /// <summary>Who sends it; without one nothing is reported.</summary>
    public static IDownloadReport? Report { get; set; }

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
    public static string NetworkOf(IEnumerable<NetworkInterfaceType> adapters)
    {
        NetworkInterfaceType[] ways =
        [
            .. adapters.Where(static kind =>
                kind is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel)
            ),
        ];
        return ways.Length == 0 ? "NONE"
            : Array.TrueForAll(ways, static kind => kind is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2)
                ? "CELLULAR"
            : "WIFI";
    }

    /// <param name="downloadSize">In bytes; what a command can't carry counts as the most it can.</param>
    /// <param name="downloadTime">In milliseconds, on the same terms.</param>
    public static void SendPerformanceLog(string fileName, bool isSecureConn, long downloadSize, long downloadTime)
    {
        if (Report != null)
            PatchTaskManager.Instance.AddTask(
                Send(Report, fileName, isSecureConn ? "SECURE" : "NORMAL", Whole(downloadSize), Whole(downloadTime))
            );
    }

    static IEnumerator<object?> Send(IDownloadReport report, string fileName, string type, int size, int time)
    {
        // Looking up a name can take seconds.
        var machine = Background.Run(() =>
            (
                Network: NetworkOf(
                    NetworkInterface
                        .GetAllNetworkInterfaces()
                        .Where(static adapter => adapter.OperationalStatus != OperationalStatus.Down)
                        .Select(static adapter => adapter.NetworkInterfaceType)
                ),
                Address: GetLocalIPAddress()
            )
        );
        yield return machine;
        report.SetFileDownLoadTime(machine.Result.Network, type, machine.Result.Address, fileName, size, time);
    }

    static int Whole(long value) => (int)Math.Min(value, int.MaxValue);
}
