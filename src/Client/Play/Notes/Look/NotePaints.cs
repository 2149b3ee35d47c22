using Orrik.Foundation;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Provides paints for the lanes, notes and effects of a play, which are drawn in each frame. To avoid allocations, all
/// methods return the same object with different settings, so use it before the next call.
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

    /// <summary>Returns a paint for drawings that keep their own colors.</summary>
    public static SKPaint ForDrawing(float alpha) => ForColor(SKColors.White, alpha);

    public static SKPaint ForColor(SKColor color, float alpha = 1) =>
        Reset(color.WithAlpha((byte)(color.Alpha * Math.Clamp(alpha, 0, 1) + 0.5f)));

    /// <summary>Returns a paint that tints white drawings.</summary>
    /// <param name="isLight">Whether the color is added to the background, like light.</param>
    public static SKPaint ForTint(SKColor color, float alpha, bool isLight = false)
    {
        ForDrawing(alpha);
        paint.ColorFilter = tints.GetOrAdd(
            color,
            static color => SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate)
        );
        if (isLight)
            paint.BlendMode = SKBlendMode.Plus;
        return paint;
    }

    public static SKPaint ForLine(SKColor color, float width, float alpha = 1)
    {
        ForColor(color, alpha);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        return paint;
    }

    /// <summary>Returns a paint for a gradient or a pattern.</summary>
    /// <param name="isLight">Whether the color is added to the background, like light.</param>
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
        paint.Color = color;
        paint.Style = SKPaintStyle.Fill;
        paint.BlendMode = SKBlendMode.SrcOver;
        paint.Shader = null;
        paint.ColorFilter = null;
        return paint;
    }
}
