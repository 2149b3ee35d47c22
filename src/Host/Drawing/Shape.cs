using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A box with round corners, an ellipse or a path, with a fill, a line along its edge, and shadows.
/// <see cref="Widget.Color"/> tints the fill (or a line without one); its alpha fades all.
/// </summary>
public partial class Shape : Widget
{
    /// <summary>A radius that makes pills and circles.</summary>
    public const float Round = 10000;

    public Shape() { }

    public Shape(float width, float height, Gradient? fill, float radius = 0)
    {
        SetSize(width, height);
        (Fill, Radius) = (fill, radius);
    }

    /// <summary>Null leaves it empty.</summary>
    public Gradient? Fill { get; set; } = SKColors.White;

    public float Radius { get; set; }

    /// <summary>Soft shadows are round at all of them.</summary>
    public Corners RoundedCorners { get; set; } = Corners.All;

    /// <summary>An ellipse in place of a box.</summary>
    public bool IsEllipse { get; set; }

    public Stroke Stroke { get; set; }

    /// <summary>The first one lies on top.</summary>
    public Shadow[] Shadows { get; set; } = [];

    /// <summary>Brightens what lies below in place of covering it.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>Drawn in place of the box, y down. Don't change a path that has been set.</summary>
    public SKPath? Path { get; set; }

    /// <summary>
    /// The path's own sheet, which is fitted into the widget. Without one, the path starts at the pivot and keeps its
    /// size.
    /// </summary>
    public SKRect PathBox { get; set; }

    /// <summary>A line through these points (from the pivot, y down), with round ends.</summary>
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
