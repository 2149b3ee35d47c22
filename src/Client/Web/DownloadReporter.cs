namespace Velmora;

/// <summary>Tells the game server how downloads went.</summary>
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
