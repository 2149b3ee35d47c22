namespace Velmora;

/// <summary>Sends the size and the duration of downloads to the game server.</summary>
public interface IDownloadReporter
{
    /// <param name="network">"WIFI", "CELLULAR" or "NONE"</param>
    /// <param name="type">"SECURE" or "NORMAL"</param>
    /// <param name="fileSize">Number of downloaded bytes.</param>
    void SetFileDownLoadTime(string network, string type, string ip, string fileName, int fileSize, int milliseconds);
}
