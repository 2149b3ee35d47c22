using SkiaSharp;

namespace Orrik.Host;

/// <summary>The rounded corners of a box. The others are square.</summary>
[Flags]
public enum Corners
{
    None = 0,
    TopLeft = 1,
    TopRight = 2,
    BottomRight = 4,
    BottomLeft = 8,
    Top = TopLeft | TopRight,
    Bottom = BottomRight | BottomLeft,
    All = Top | Bottom,
}

/// <summary>Extends <see cref="SKRoundRect"/>.</summary>
public static class RoundRectExtensions
{
    /// <summary>Sets a box of which only some corners are rounded.</summary>
    public static void SetRect(this SKRoundRect roundRect, SKRect box, float radius, Corners roundedCorners)
    {
        if (roundedCorners == Corners.All)
        {
            roundRect.SetRect(box, radius, radius);
            return;
        }
        Span<SKPoint> radii = stackalloc SKPoint[4]; // Clockwise from the top left, like the flags.
        for (int i = 0; i < radii.Length; i++)
            if (((int)roundedCorners >> i & 1) != 0)
                radii[i] = new(radius, radius);
        roundRect.SetRectRadii(box, radii);
    }
}
