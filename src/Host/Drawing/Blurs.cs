using SkiaSharp;

namespace Orrik.Host;

/// <summary>The blurs that paints use, one for each radius.</summary>
static class Blurs
{
    static readonly Dictionary<float, SKMaskFilter> known = [];

    /// <summary>Null where nothing is to be blurred.</summary>
    public static SKMaskFilter? Of(float radius)
    {
        if (radius <= 0)
            return null;
        return known.TryGetValue(radius, out var blur)
            ? blur
            : known[radius] = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius / 2);
    }
}
