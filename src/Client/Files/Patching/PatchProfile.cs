using Orrik.Host;

namespace Velmora;

/// <summary>
/// Measures an update. Files come side by side, so a stretch counts as download while any of them is on its way.
/// </summary>
sealed class PatchProfile
{
    double startTime;
    double downloadStartTime;
    double downloadSeconds;
    int runningDownloads;

    /// <summary>The bytes that came over the net.</summary>
    public long Size { get; set; }

    public TimeSpan Total => TimeSpan.FromSeconds(Clock.RealTime - startTime);
    public TimeSpan Download => TimeSpan.FromSeconds(downloadSeconds);

    public void Begin() => (startTime, downloadSeconds, Size) = (Clock.RealTime, 0, 0);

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
