using SkiaSharp;

namespace Orrik.Host;

/// <summary>Which corners of a box are round; the others are square.</summary>
[Flags]
public enum Corners
{
    TopLeft = 1,
    TopRight = 2,
    BottomRight = 4,
    BottomLeft = 8,
    Top = TopLeft | TopRight,
    Bottom = BottomRight | BottomLeft,
    All = Top | Bottom,
}

/// <summary>Gives a box its round corners.</summary>
public static class RoundBox
{
    public static void SetRect(this SKRoundRect into, SKRect box, float radius, Corners round)
    {
        if (round == Corners.All)
        {
            into.SetRect(box, radius, radius);
            return;
        }
        Span<SKPoint> radii = stackalloc SKPoint[4]; // clockwise from the top left, as the flags
        for (int i = 0; i < radii.Length; i++)
            if (((int)round >> i & 1) != 0)
                radii[i] = new(radius, radius);
        into.SetRectRadii(box, radii);
    }
}
