using SkiaSharp;

namespace Orrik.Host;

/// <summary>The blurs that paints use, one for each radius.</summary>
static class BlurFilters
{
    static readonly Dictionary<float, SKMaskFilter> cache = [];

    /// <summary>Null where nothing is to be blurred.</summary>
    public static SKMaskFilter? Get(float radius)
    {
        if (radius <= 0)
            return null;
        return cache.TryGetValue(radius, out var filter)
            ? filter
            : cache[radius] = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius / 2);
    }
}
