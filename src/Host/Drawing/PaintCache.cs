using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Prepares a paint for a widget with its tint. The shader and the color filter are cached until something changes.
/// </summary>
struct PaintCache
{
    Gradient? gradient;
    SKRect box;
    SKShader? shader;
    SKColor tint;
    SKColorFilter? filter;

    /// <summary>Prepares a paint for a fill.</summary>
    /// <param name="area">The box that the fill covers.</param>
    /// <param name="color">The tint of the widget.</param>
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
            gradient = fill;
            box = area;
            shader = fill.CreateShader(area);
        }
        Apply(paint, color);
        paint.Shader = shader;
    }

    /// <summary>Prepares a paint for contents that have colors of their own, such as images.</summary>
    /// <param name="color">The tint of the widget.</param>
    public void Apply(SKPaint paint, SKColor color)
    {
        var opaqueColor = color.WithAlpha(255);
        if (opaqueColor != SKColors.White && opaqueColor != tint)
        {
            filter?.Dispose();
            tint = opaqueColor;
            filter = SKColorFilter.CreateBlendMode(opaqueColor, SKBlendMode.Modulate);
        }
        paint.Shader = null;
        paint.ColorFilter = opaqueColor == SKColors.White ? null : filter;
        paint.Color = SKColors.White.WithAlpha(color.Alpha);
    }

    /// <summary>Prepares a paint for a single color.</summary>
    public static void ApplyColor(SKPaint paint, SKColor color)
    {
        paint.Shader = null;
        paint.ColorFilter = null;
        paint.Color = color;
    }

    /// <summary>Multiplies two colors.</summary>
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
