using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Bar with round ends and slanted pink stripes.</summary>
sealed class Stripes : Widget
{
    const float StripeWidth = 18;
    const float Slant = 15;

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKColor dark = Theme.Rgb(0xff9bcb);
    static readonly SKColor light = Theme.Rgb(0xffb7d9);

    readonly SKRoundRect outline = new();

    protected override void Paint(SKCanvas canvas)
    {
        if (Width < 1)
            return;
        int savedState = canvas.Save();
        outline.SetRect(PaintBounds, Height / 2, Height / 2);
        canvas.ClipRoundRect(outline, antialias: true);
        paint.Color = dark.WithAlpha(PaintColor.Alpha);
        canvas.DrawRect(PaintBounds, paint);
        paint.Color = light.WithAlpha(PaintColor.Alpha);
        paint.StrokeWidth = StripeWidth;
        paint.Style = SKPaintStyle.Stroke;
        float bottom = PaintBounds.Bottom + StripeWidth;
        float top = PaintBounds.Top - StripeWidth;
        for (float x = PaintBounds.Left; x < PaintBounds.Right + Slant; x += 2 * StripeWidth)
            canvas.DrawLine(x - Slant / 2, bottom, x + Slant / 2, top, paint);
        paint.Style = SKPaintStyle.Fill;
        canvas.RestoreToCount(savedState);
    }
}
