using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A bar bent to a ring that closes from 0 to 1, with the share in its middle.</summary>
public sealed class CircleGauge : Bar
{
    const float LineShare = 0.116f;
    const float MarginShare = 0.032f;
    const float TextShare = 0.25f;

    static readonly SKPaint pen = new() { IsAntialias = true, IsStroke = true };

    readonly bool isAlone;

    /// <param name="isAlone">Otherwise it is the mere ring, to lie over another one.</param>
    public CircleGauge(float size, SKColor color, bool isAlone = true)
    {
        (LineColor, this.isAlone) = (color, isAlone);
        SetSize(size, size);
        if (!isAlone)
            return;
        var label = Text("0%", size * TextShare);
        this.With(label);
        Changed.Add(() => label.Text = $"{MathF.Floor(Share * 100 + 0.001f)}%"); // never full too early
    }

    public SKColor LineColor { get; set; }

    /// <summary>A ring that is part of a larger one has straight ends.</summary>
    public bool HasStraightEnds { get; set; }

    float Share => float.IsFinite(Value) ? Math.Clamp(Value, 0, 1) : 0;

    protected override void Paint(SKCanvas canvas)
    {
        pen.StrokeWidth = Width * LineShare;
        pen.StrokeCap = HasStraightEnds ? SKStrokeCap.Butt : SKStrokeCap.Round;
        var ring = SKRect.Inflate(Box, -Width * (MarginShare + LineShare / 2), -Height * (MarginShare + LineShare / 2));
        pen.Color = Faded(Theme.Marks.Track);
        if (isAlone)
            canvas.DrawOval(ring, pen);
        pen.Color = Faded(LineColor);
        if (Share > 0)
            canvas.DrawArc(ring, -90, 360 * Share, false, pen);
    }

    SKColor Faded(SKColor full) => full.WithAlpha((byte)(full.Alpha * Shade.Alpha / 255));
}
