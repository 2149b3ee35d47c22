using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A ring that closes from 0 to 1, with the share in its middle.</summary>
public sealed class CircleGauge : Widget
{
    const float LineShare = 0.116f, MarginShare = 0.032f, TextShare = 0.25f;

    static readonly SKPaint pen = new() { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };

    readonly SKColor color;
    readonly Label label = new() { Color = Theme.Ink };
    float value;

    public CircleGauge(float size, SKColor color)
    {
        this.color = color;
        label.Size = size * TextShare;
        SetSize(size, size);
        this.With(label);
        Value = 0;
    }

    public float Value
    {
        get => value;
        set
        {
            this.value = float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0;
            label.Text = $"{MathF.Floor(this.value * 100 + 0.001f)}%"; // never full too early
        }
    }

    protected override void Paint(SKCanvas canvas)
    {
        pen.StrokeWidth = Width * LineShare;
        var ring = SKRect.Inflate(Box, -Width * (MarginShare + LineShare / 2), -Height * (MarginShare + LineShare / 2));
        pen.Color = Faded(Theme.Marks.Track);
        canvas.DrawOval(ring, pen);
        pen.Color = Faded(color);
        if (value > 0) canvas.DrawArc(ring, -90, 360 * value, false, pen);
    }

    SKColor Faded(SKColor full) => full.WithAlpha((byte)(full.Alpha * Shade.Alpha / 255));
}
