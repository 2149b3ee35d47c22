using Orrik.Host;

namespace Velmora;

/// <summary>
/// Measures an update. Files come side by side, so a stretch counts as download while any of them is on its way.
/// </summary>
sealed class PatchProfile
{
    double begun;
    double downloadBegun;
    double downloading;
    int onTheirWay;

    /// <summary>The bytes that came over the net.</summary>
    public long Size { get; set; }

    public TimeSpan Total => TimeSpan.FromSeconds(Clock.RealTime - begun);
    public TimeSpan Download => TimeSpan.FromSeconds(downloading);

    public void Begin() => (begun, downloading, Size) = (Clock.RealTime, 0, 0);

    public void BeginDownload()
    {
        if (onTheirWay++ == 0)
            downloadBegun = Clock.RealTime;
    }

    public void EndDownload()
    {
        if (--onTheirWay == 0)
            downloading += Clock.RealTime - downloadBegun;
    }
}
