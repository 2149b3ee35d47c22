using SkiaSharp;

namespace Orrik.Host;

/// <summary>Sets up a paint with a widget's tint; what Skia needs for that is kept while nothing changes.</summary>
struct PaintCache
{
    Gradient? gradient;
    SKRect box;
    SKShader? shader;
    SKColor tint;
    SKColorFilter? filter;

    /// <summary>For a fill that covers this box.</summary>
    public void Apply(SKPaint paint, Gradient fill, SKRect area, SKColor color)
    {
        if (fill.IsPlain)
        {
            ApplyColor(paint, Multiply(fill.Stops[0].Color, color));
            return;
        }
        if (!ReferenceEquals(fill, gradient) || box != area)
        {
            shader?.Dispose();
            (gradient, box, shader) = (fill, area, fill.CreateShader(area));
        }
        Apply(paint, color);
        paint.Shader = shader;
    }

    /// <summary>For pixels that bring their own colours.</summary>
    public void Apply(SKPaint paint, SKColor color)
    {
        var opaqueColor = color.WithAlpha(255);
        if (opaqueColor != SKColors.White && opaqueColor != tint)
        {
            filter?.Dispose();
            (tint, filter) = (opaqueColor, SKColorFilter.CreateBlendMode(opaqueColor, SKBlendMode.Modulate));
        }
        paint.Shader = null;
        paint.ColorFilter = opaqueColor == SKColors.White ? null : filter;
        paint.Color = SKColors.White.WithAlpha(color.Alpha);
    }

    public static void ApplyColor(SKPaint paint, SKColor color) =>
        (paint.Shader, paint.ColorFilter, paint.Color) = (null, null, color);

    public static SKColor Multiply(SKColor a, SKColor b) =>
        b == SKColors.White
            ? a
            : new(
                Multiply(a.Red, b.Red),
                Multiply(a.Green, b.Green),
                Multiply(a.Blue, b.Blue),
                Multiply(a.Alpha, b.Alpha)
            );

    static byte Multiply(byte a, byte b) => (byte)((a * b + 127) / 255);
}
