namespace Velmora;

/// <summary>Reports the duration of each download to the game server.</summary>
public sealed class DownloadReporter : IDownloadReporter
{
    public void SetFileDownLoadTime(
        string network,
        string type,
        string ip,
        string fileName,
        int fileSize,
        int milliseconds
    ) => new WebRequest2().setFileDownLoadTime(network, type, ip, fileName, fileSize, milliseconds).SendInBackground();
}
