using Orrik.Host;

namespace Velmora;

/// <summary>
/// Measures the time and the size of an update. Files are downloaded in parallel, so the download time is the time
/// during which at least one download is running.
/// </summary>
sealed class PatchProfile
{
    double startTime;
    double downloadStartTime;
    double downloadSeconds;
    int runningDownloads;

    /// <summary>Number of downloaded bytes.</summary>
    public long Size { get; set; }

    public TimeSpan Total => TimeSpan.FromSeconds(Clock.RealTime - startTime);
    public TimeSpan Download => TimeSpan.FromSeconds(downloadSeconds);

    public void Begin()
    {
        startTime = Clock.RealTime;
        downloadSeconds = 0;
        Size = 0;
    }

    public void BeginDownload()
    {
        if (runningDownloads++ == 0)
            downloadStartTime = Clock.RealTime;
    }

    public void EndDownload()
    {
        if (--runningDownloads == 0)
            downloadSeconds += Clock.RealTime - downloadStartTime;
    }
}
