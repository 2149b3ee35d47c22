using SkiaSharp;

namespace Orrik.Host;

/// <summary>Caches the blur filters of paints.</summary>
static class BlurFilters
{
    static readonly Dictionary<float, SKMaskFilter> cache = [];

    /// <summary>Returns the filter for a blur radius, or null if nothing is blurred.</summary>
    public static SKMaskFilter? Get(float radius)
    {
        if (radius <= 0)
            return null;
        if (cache.TryGetValue(radius, out var filter))
            return filter;
        // Skia expects the standard deviation, which is half the radius.
        filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius / 2);
        cache[radius] = filter;
        return filter;
    }
}
