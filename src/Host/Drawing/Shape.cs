using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Draws a box with round corners, an ellipse or a path, with a fill, a line along its edge, and shadows.
/// <see cref="Widget.Color"/> tints the fill, or the line if there is no fill. Its alpha applies to everything.
/// </summary>
public partial class Shape : Widget
{
    /// <summary>A radius that is always reduced to half the shorter side, which makes the ends semicircular.</summary>
    public const float Round = 10000;

    public Shape() { }

    public Shape(float width, float height, Gradient? fill, float radius = 0)
    {
        SetSize(width, height);
        Fill = fill;
        Radius = radius;
    }

    /// <summary>The fill. Null draws none.</summary>
    public Gradient? Fill { get; set; } = SKColors.White;

    /// <summary>The radius of the rounded corners, in units.</summary>
    public float Radius { get; set; }

    /// <summary>Which corners are rounded. Blurred shadows always have four rounded corners.</summary>
    public Corners RoundedCorners { get; set; } = Corners.All;

    /// <summary>Whether to draw an ellipse instead of a box.</summary>
    public bool IsEllipse { get; set; }

    /// <summary>The line along the edge. A width of 0 draws none.</summary>
    public Stroke Stroke { get; set; }

    /// <summary>The shadows. The first one is on top.</summary>
    public Shadow[] Shadows { get; set; } = [];

    /// <summary>Whether the colors are added to those below instead of covering them.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>The path to draw instead of a box, y down. Don't change the path after it has been set.</summary>
    public SKPath? Path { get; set; }

    /// <summary>
    /// The box around the path that is fitted into the widget. If it is empty, the path is drawn in its own size, with
    /// the pivot as origin.
    /// </summary>
    public SKRect PathBox { get; set; }

    /// <summary>Creates a line through points, relative to the pivot (y down), with round ends.</summary>
    public static Shape Line(Stroke stroke, params ReadOnlySpan<SKPoint> points)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(points, close: false);
        return new()
        {
            Fill = null,
            Stroke = stroke,
            Path = builder.Detach(),
        };
    }
}
