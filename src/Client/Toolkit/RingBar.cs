using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A progress bar in the shape of a ring, optionally with the percentage in its center.</summary>
public sealed class RingBar : Bar
{
    const float LineWidthFraction = 0.116f;
    const float MarginFraction = 0.032f;
    const float FontSizeFraction = 0.25f;

    static readonly SKPaint pen = new() { IsAntialias = true, IsStroke = true };

    readonly bool isStandalone;

    /// <param name="isStandalone">
    /// Whether to draw the track and the percentage, too. Otherwise the ring can be drawn over another one.
    /// </param>
    public RingBar(float size, SKColor color, bool isStandalone = true)
    {
        LineColor = color;
        this.isStandalone = isStandalone;
        SetSize(size, size);
        if (!isStandalone)
            return;
        var label = Text("0%", size * FontSizeFraction);
        this.With(label);
        // Round down, so that 100% is only shown at the end. The small addition absorbs rounding errors.
        Changed.Add(() => label.Text = $"{MathF.Floor(Fraction * 100 + 0.001f)}%");
    }

    public SKColor LineColor { get; set; }

    /// <summary>Whether the ends are straight instead of round, as needed for the segments of a larger ring.</summary>
    public bool HasStraightEnds { get; set; }

    float Fraction => float.IsFinite(Value) ? Math.Clamp(Value, 0, 1) : 0;

    protected override void Paint(SKCanvas canvas)
    {
        pen.StrokeWidth = Width * LineWidthFraction;
        pen.StrokeCap = HasStraightEnds ? SKStrokeCap.Butt : SKStrokeCap.Round;
        const float inset = MarginFraction + LineWidthFraction / 2;
        var ring = SKRect.Inflate(PaintBounds, -Width * inset, -Height * inset);
        if (isStandalone)
        {
            pen.Color = ApplyPaintAlpha(Theme.BadgeStyles.TrackColor);
            canvas.DrawOval(ring, pen);
        }
        if (Fraction > 0)
        {
            pen.Color = ApplyPaintAlpha(LineColor);
            canvas.DrawArc(ring, -90, 360 * Fraction, useCenter: false, pen);
        }
    }
}
