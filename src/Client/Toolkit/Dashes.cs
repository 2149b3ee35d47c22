using SkiaSharp;

namespace Velmora;

/// <summary>A dashed line around a place that is still empty.</summary>
static class Dashes
{
    const float Width = 6;
    const float Length = 18;

    /// <summary>Along the inside of a box whose middle is the origin.</summary>
    public static SKPath Around(float width, float height, float radius)
    {
        using var box = new SKPathBuilder();
        box.AddRoundRect(
            new SKRoundRect(
                SKRect.Create((Width - width) / 2, (Width - height) / 2, width - Width, height - Width),
                radius
            )
        );
        using var edge = box.Detach();
        using var dash = SKPathEffect.CreateDash([Length, Length], 0);
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = Width,
            StrokeCap = SKStrokeCap.Round,
            PathEffect = dash,
        };
        return pen.GetFillPath(edge)!;
    }
}
