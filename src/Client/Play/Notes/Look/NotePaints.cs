using SkiaSharp;

namespace Velmora;

/// <summary>
/// Paints for what a play draws in every frame; they are set up anew at each use, and never made anew.
/// </summary>
public static class NotePaints
{
    static readonly SKPaint paint = new()
    {
        IsAntialias = true,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };
    static readonly Dictionary<SKColor, SKColorFilter> tints = [];

    /// <summary>For drawings in their own colours.</summary>
    public static SKPaint ForDrawing(float alpha) => ForColor(SKColors.White, alpha);

    public static SKPaint ForColor(SKColor color, float alpha = 1) =>
        Reset(color.WithAlpha((byte)(color.Alpha * Math.Clamp(alpha, 0, 1) + 0.5f)));

    /// <summary>For white drawings in another colour. Light adds to what lies below.</summary>
    public static SKPaint ForTint(SKColor color, float alpha, bool isLight = false)
    {
        ForDrawing(alpha);
        if (!tints.TryGetValue(color, out var tint))
            tints[color] = tint = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
        paint.ColorFilter = tint;
        if (isLight)
            paint.BlendMode = SKBlendMode.Plus;
        return paint;
    }

    public static SKPaint ForLine(SKColor color, float width, float alpha = 1)
    {
        ForColor(color, alpha);
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, width);
        return paint;
    }

    /// <summary>For what has colours along its way.</summary>
    public static SKPaint ForShader(SKShader shader, float alpha = 1, bool isLight = false)
    {
        ForDrawing(alpha);
        paint.Shader = shader;
        if (isLight)
            paint.BlendMode = SKBlendMode.Plus;
        return paint;
    }

    static SKPaint Reset(SKColor color)
    {
        (paint.Color, paint.Style, paint.BlendMode, paint.Shader, paint.ColorFilter) = (
            color,
            SKPaintStyle.Fill,
            SKBlendMode.SrcOver,
            null,
            null
        );
        return paint;
    }
}
