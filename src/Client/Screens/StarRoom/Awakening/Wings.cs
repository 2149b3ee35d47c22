using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Two wings that open, each with three rows of feathers along its arm. The longest stand behind.</summary>
sealed class Wings : Widget
{
    const float ShoulderX = 80;
    const float ShoulderY = 500;
    const float EdgeWidth = 3;

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKColor edge = Theme.Rgb(0xff9fd2, 0x80);
    static readonly (SKPath Path, SKMatrix Place, SKShader Colors)[] feathers =
    [
        .. Row(12, 470, 190, 44, (0.2f, Theme.Rgb(0xffe3f2)), (0.75f, Theme.Rgb(0xffb3dc)), (1, Theme.Rgb(0xb78bff))),
        .. Row(11, 310, 120, 38, (0.3f, SKColors.White), (1, Theme.Rgb(0xffd0ea))),
        .. Row(10, 170, 50, 32, (0, SKColors.White), (1, SKColors.White)),
    ];

    public Wings()
    {
        SetSize(1800, 1000);
        Touchable = false;
    }

    /// <summary>From 0, folded, to 1.</summary>
    public float Spread { get; set; }

    protected override void Paint(SKCanvas canvas)
    {
        if (Spread <= 0)
            return;
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            int saved = canvas.Save();
            canvas.Translate(0, Box.Top + ShoulderY);
            canvas.Scale(side, 1);
            canvas.Translate(ShoulderX, 0);
            canvas.RotateDegrees(70 * (1 - Spread));
            canvas.Scale(0.4f + 0.6f * Spread);
            foreach (var (path, place, colors) in feathers)
                Draw(canvas, path, place, colors);
            canvas.RestoreToCount(saved);
        }
    }

    void Draw(SKCanvas canvas, SKPath path, SKMatrix place, SKShader colors)
    {
        int saved = canvas.Save();
        canvas.Concat(place);
        (paint.Style, paint.Shader, paint.Color) = (SKPaintStyle.Fill, colors, SKColors.White.WithAlpha(Shade.Alpha));
        canvas.DrawPath(path, paint);
        (paint.Style, paint.Shader, paint.Color, paint.StrokeWidth) = (SKPaintStyle.Stroke, null, edge, EdgeWidth);
        canvas.DrawPath(path, paint);
        canvas.RestoreToCount(saved);
    }

    /// <summary>Feathers from the wrist to the shoulder, where they are shorter.</summary>
    static IEnumerable<(SKPath, SKMatrix, SKShader)> Row(
        int count,
        float length,
        float shorter,
        float width,
        params (float At, SKColor Color)[] colors
    )
    {
        for (int i = 0; i < count; i++)
        {
            float way = 1 - i / (count - 1f);
            float reach = length - way * shorter;
            var place = SKMatrix
                .CreateTranslation(310 * (1 - way), -230 * (1 - way) - 60 * MathF.Sin(way * MathF.PI))
                .PreConcat(SKMatrix.CreateRotationDegrees(-46 + way * 112));
            yield return (
                Feather(reach, width),
                place,
                SKShader.CreateLinearGradient(
                    new(-10, 0),
                    new(reach, 0),
                    [.. colors.Select(static stop => stop.Color)],
                    [.. colors.Select(static stop => stop.At)],
                    SKShaderTileMode.Clamp
                )
            );
        }
    }

    static SKPath Feather(float length, float width)
    {
        using var feather = new SKPathBuilder();
        feather.MoveTo(-10, 0);
        feather.CubicTo(length * 0.2f, -width, length * 0.94f, -width * 1.15f, length, -width * 0.1f);
        feather.CubicTo(length * 0.92f, width * 0.8f, length * 0.2f, width * 0.8f, -10, 0);
        feather.Close();
        return feather.Detach();
    }
}
