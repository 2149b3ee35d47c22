using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Draws two wings that can open. Each has three rows of feathers, of which the longest is in the background.
/// </summary>
sealed class Wings : Widget
{
    const float ShoulderX = 80;
    const float ShoulderY = 500;
    const float EdgeWidth = 3;

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKColor edgeColor = Theme.Rgb(0xff9fd2, 0x80);
    static readonly (SKPath Path, SKMatrix Transform, SKShader Gradient)[] feathers =
    [
        .. CreateFeatherRow(
            count: 12,
            length: 470,
            lengthDifference: 190,
            width: 44,
            (0.2f, Theme.Rgb(0xffe3f2)),
            (0.75f, Theme.Rgb(0xffb3dc)),
            (1, Theme.Rgb(0xb78bff))
        ),
        .. CreateFeatherRow(
            count: 11,
            length: 310,
            lengthDifference: 120,
            width: 38,
            (0.3f, SKColors.White),
            (1, Theme.Rgb(0xffd0ea))
        ),
        .. CreateFeatherRow(
            count: 10,
            length: 170,
            lengthDifference: 50,
            width: 32,
            (0, SKColors.White),
            (1, SKColors.White)
        ),
    ];

    public Wings()
    {
        SetSize(1800, 1000);
        IsTouchable = false;
    }

    /// <summary>How far the wings are open, from 0 (invisible) to 1.</summary>
    public float Spread { get; set; }

    protected override void Paint(SKCanvas canvas)
    {
        if (Spread <= 0)
            return;
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            int canvasState = canvas.Save();
            canvas.Translate(0, PaintBounds.Top + ShoulderY);
            canvas.Scale(side, 1);
            canvas.Translate(ShoulderX, 0);
            canvas.RotateDegrees(70 * (1 - Spread));
            canvas.Scale(0.4f + 0.6f * Spread);
            foreach (var (path, transform, gradient) in feathers)
                Draw(canvas, path, transform, gradient);
            canvas.RestoreToCount(canvasState);
        }
    }

    void Draw(SKCanvas canvas, SKPath path, SKMatrix transform, SKShader gradient)
    {
        int canvasState = canvas.Save();
        canvas.Concat(transform);
        paint.Style = SKPaintStyle.Fill;
        paint.Shader = gradient;
        paint.Color = SKColors.White.WithAlpha(PaintColor.Alpha);
        canvas.DrawPath(path, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.Shader = null;
        paint.Color = edgeColor;
        paint.StrokeWidth = EdgeWidth;
        canvas.DrawPath(path, paint);
        canvas.RestoreToCount(canvasState);
    }

    /// <summary>Creates a row of feathers from the shoulder to the wrist.</summary>
    /// <param name="length">Length of the feather at the wrist.</param>
    /// <param name="lengthDifference">How much shorter the feather at the shoulder is.</param>
    /// <param name="colors">Gradient along each feather.</param>
    static IEnumerable<(SKPath, SKMatrix, SKShader)> CreateFeatherRow(
        int count,
        float length,
        float lengthDifference,
        float width,
        params (float At, SKColor Color)[] colors
    )
    {
        for (int i = 0; i < count; i++)
        {
            float distanceToWrist = 1 - i / (count - 1f); // 1 at the shoulder.
            float featherLength = length - distanceToWrist * lengthDifference;
            float x = 310 * (1 - distanceToWrist);
            float y = -230 * (1 - distanceToWrist) - 60 * MathF.Sin(distanceToWrist * MathF.PI);
            var rotation = SKMatrix.CreateRotationDegrees(-46 + distanceToWrist * 112);
            var gradient = SKShader.CreateLinearGradient(
                new(-10, 0),
                new(featherLength, 0),
                [.. colors.Select(static stop => stop.Color)],
                [.. colors.Select(static stop => stop.At)],
                SKShaderTileMode.Clamp
            );
            yield return (
                CreateFeather(featherLength, width),
                SKMatrix.CreateTranslation(x, y).PreConcat(rotation),
                gradient
            );
        }
    }

    static SKPath CreateFeather(float length, float width)
    {
        using var feather = new SKPathBuilder();
        feather.MoveTo(-10, 0);
        feather.CubicTo(length * 0.2f, -width, length * 0.94f, -width * 1.15f, length, -width * 0.1f);
        feather.CubicTo(length * 0.92f, width * 0.8f, length * 0.2f, width * 0.8f, -10, 0);
        feather.Close();
        return feather.Detach();
    }
}
