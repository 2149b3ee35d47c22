namespace Velmora;

/// <summary>Tells the game server how large a download was and how long it took.</summary>
public interface IDownloadReporter
{
    /// <param name="network">"WIFI", "CELLULAR" or "NONE"</param>
    /// <param name="type">"SECURE" or "NORMAL"</param>
    void SetFileDownLoadTime(string network, string type, string ip, string fileName, int fileSize, int milliseconds);
}
