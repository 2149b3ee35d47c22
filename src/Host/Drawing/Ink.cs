using SkiaSharp;

namespace Orrik.Host;

/// <summary>Sets up a paint with a widget's tint; what Skia needs for that is kept while nothing changes.</summary>
struct Ink
{
    Gradient? gradient;
    SKRect box;
    SKShader? shader;
    SKColor tint;
    SKColorFilter? filter;

    /// <summary>For a fill that covers this box.</summary>
    public void Set(SKPaint paint, Gradient fill, SKRect over, SKColor shade)
    {
        if (fill.IsPlain)
        {
            SetPlain(paint, Mix(fill.Stops[0].Color, shade));
            return;
        }
        if (!ReferenceEquals(fill, gradient) || box != over)
        {
            shader?.Dispose();
            (gradient, box, shader) = (fill, over, fill.Over(over));
        }
        Set(paint, shade);
        paint.Shader = shader;
    }

    /// <summary>For pixels that bring their own colours.</summary>
    public void Set(SKPaint paint, SKColor shade)
    {
        var pure = shade.WithAlpha(255);
        if (pure != SKColors.White && pure != tint)
        {
            filter?.Dispose();
            (tint, filter) = (pure, SKColorFilter.CreateBlendMode(pure, SKBlendMode.Modulate));
        }
        paint.Shader = null;
        paint.ColorFilter = pure == SKColors.White ? null : filter;
        paint.Color = SKColors.White.WithAlpha(shade.Alpha);
    }

    public static void SetPlain(SKPaint paint, SKColor color) =>
        (paint.Shader, paint.ColorFilter, paint.Color) = (null, null, color);

    public static SKColor Mix(SKColor a, SKColor b) =>
        b == SKColors.White
            ? a
            : new(Mix(a.Red, b.Red), Mix(a.Green, b.Green), Mix(a.Blue, b.Blue), Mix(a.Alpha, b.Alpha));

    static byte Mix(byte a, byte b) => (byte)((a * b + 127) / 255);
}
