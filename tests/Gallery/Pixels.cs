using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// An image of a frame. Positions are those of the virtual screen: the origin is in its middle, and y points up.
/// </summary>
public sealed class Pixels(SKBitmap bitmap) : IDisposable
{
    readonly float pixelsPerUnit = Math.Min(bitmap.Width / (float)Screen.Width, bitmap.Height / (float)Screen.Height);

    public SKBitmap Bitmap => bitmap;

    public SKColor this[float x, float y] =>
        bitmap.GetPixel((int)(bitmap.Width / 2f + x * pixelsPerUnit), (int)(bitmap.Height / 2f - y * pixelsPerUnit));

    /// <summary>
    /// Returns the smallest rectangle that contains all matching pixels, with y pointing up. Returns an empty rectangle
    /// if there are none.
    /// </summary>
    public SKRect FindBounds(Predicate<SKColor> isMatch)
    {
        var pixels = bitmap.Pixels;
        int left = int.MaxValue;
        int top = int.MaxValue;
        int right = -1;
        int bottom = -1;
        for (int i = 0; i < pixels.Length; i++)
        {
            if (!isMatch(pixels[i]))
                continue;
            var (y, x) = Math.DivRem(i, bitmap.Width);
            left = Math.Min(left, x);
            right = Math.Max(right, x + 1);
            top = Math.Min(top, y);
            bottom = Math.Max(bottom, y + 1);
        }
        return right < 0
            ? SKRect.Empty
            : new(
                (left - bitmap.Width / 2f) / pixelsPerUnit,
                (bitmap.Height / 2f - bottom) / pixelsPerUnit,
                (right - bitmap.Width / 2f) / pixelsPerUnit,
                (bitmap.Height / 2f - top) / pixelsPerUnit
            );
    }

    public void Dispose() => bitmap.Dispose();
}
