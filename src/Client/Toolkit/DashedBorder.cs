using SkiaSharp;

namespace Velmora;

/// <summary>The dashed outline of an empty slot.</summary>
static class DashedBorder
{
    const float LineWidth = 6;
    const float DashLength = 18;

    /// <summary>Creates dashes along the inside of a rounded box that is centered on the origin.</summary>
    public static SKPath CreatePath(float width, float height, float radius)
    {
        using var box = new SKPathBuilder();
        box.AddRoundRect(
            new SKRoundRect(
                SKRect.Create((LineWidth - width) / 2, (LineWidth - height) / 2, width - LineWidth, height - LineWidth),
                radius
            )
        );
        using var edge = box.Detach();
        using var dashEffect = SKPathEffect.CreateDash([DashLength, DashLength], 0);
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = LineWidth,
            StrokeCap = SKStrokeCap.Round,
            PathEffect = dashEffect,
        };
        return pen.GetFillPath(edge)!;
    }
}
