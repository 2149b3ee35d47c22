using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A flame that burns the higher and the faster, the likelier a super boost is.</summary>
sealed class BoostFlame : Widget
{
    const int Tongues = 5;
    const float Slowest = 2, Faster = 7;

    /// <summary>One unit wide and high, from its foot.</summary>
    static readonly SKPath tongue = SKPath.ParseSvgPathData("M-0.5 0 C-0.55 -0.4 -0.12 -0.55 0 -1 C0.12 -0.55 0.55 -0.4 0.5 0 Z");
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKColor[] colors = [Theme.Rgb(0xff4f9a), Theme.Rgb(0xff8a2a), Theme.Rgb(0xffd75e)];

    public BoostFlame(float width, float height)
    {
        SetSize(width, height);
        Touchable = false;
    }

    /// <summary>From 0, without a flame, to 1.</summary>
    public float Rate { get; set => field = Math.Clamp(value, 0, 1); }

    protected override void Paint(SKCanvas canvas)
    {
        if (Rate <= 0) return;
        float time = (float)Clock.UnscaledTime * (Slowest + Faster * Rate), step = Width / Tongues;
        for (int layer = 0; layer < colors.Length; layer++)
        {
            paint.Color = colors[layer].WithAlpha((byte)(Shade.Alpha * 0.5f));
            for (int i = 0; i < Tongues; i++)
            {
                float middle = 1 - 1.1f * Math.Abs(i - (Tongues - 1) / 2f) / Tongues, flicker = 0.82f + 0.18f * MathF.Sin(time + i * 1.9f + layer * 2.3f);
                int saved = canvas.Save();
                canvas.Translate(Box.Left + (i + 0.5f) * step, Box.Bottom);
                canvas.Scale(step * 2.4f, Height * (0.45f + 0.55f * Rate) * middle * flicker * (1 - layer * 0.22f));
                canvas.DrawPath(tongue, paint);
                canvas.RestoreToCount(saved);
            }
        }
    }
}
