using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Pink stripes that lean, in a round bar.</summary>
sealed class Stripes : Widget
{
    const float Step = 18;
    const float Lean = 15;

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKColor dark = Theme.Rgb(0xff9bcb);
    static readonly SKColor light = Theme.Rgb(0xffb7d9);

    readonly SKRoundRect edge = new();

    protected override void Paint(SKCanvas canvas)
    {
        if (Width < 1)
            return;
        int saved = canvas.Save();
        edge.SetRect(Box, Height / 2, Height / 2);
        canvas.ClipRoundRect(edge, antialias: true);
        paint.Color = dark.WithAlpha(Shade.Alpha);
        canvas.DrawRect(Box, paint);
        (paint.Color, paint.StrokeWidth, paint.Style) = (light.WithAlpha(Shade.Alpha), Step, SKPaintStyle.Stroke);
        for (float x = Box.Left; x < Box.Right + Lean; x += 2 * Step)
            canvas.DrawLine(x - Lean / 2, Box.Bottom + Step, x + Lean / 2, Box.Top - Step, paint);
        paint.Style = SKPaintStyle.Fill;
        canvas.RestoreToCount(saved);
    }
}
