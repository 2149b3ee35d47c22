/*
 * Sends each download's figures in a WebRequest2 of its own through Report, and gives the caller
 * no result back.
 */
namespace Velmora;

/// <summary>Tells the game server how downloads went.</summary>
public sealed class DownloadReport : IDownloadReport
{
    public void SetFileDownLoadTime(
        string network,
        string type,
        string ip,
        string fileName,
        int fileSize,
        int milliseconds
    ) => new WebRequest2().setFileDownLoadTime(network, type, ip, fileName, fileSize, milliseconds).Report();
}
