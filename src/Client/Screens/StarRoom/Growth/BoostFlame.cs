using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Draws a flame whose height and speed show how likely a super boost is to succeed.</summary>
sealed class BoostFlame : Widget
{
    const float MinSpeed = 4;
    const float AdditionalSpeed = 10;
    const float MinHeightFraction = 0.45f;
    const float Sway = 0.1f;

    /// <summary>
    /// Outline of the flame, about one unit wide and high. The origin is the center of its lower edge.
    /// </summary>
    static readonly SKPath flame = SKPath.ParseSvgPathData(
        "M0 0 C-0.38 0 -0.56 -0.22 -0.46 -0.46 C-0.41 -0.58 -0.36 -0.62 -0.38 -0.76 "
            + "C-0.26 -0.72 -0.2 -0.64 -0.17 -0.56 C-0.13 -0.72 -0.06 -0.88 0.08 -1 "
            + "C0.06 -0.84 0.16 -0.74 0.24 -0.62 C0.28 -0.68 0.3 -0.74 0.29 -0.82 "
            + "C0.4 -0.7 0.46 -0.56 0.48 -0.42 C0.54 -0.2 0.38 0 0 0 Z"
    );
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKColor[] colors = [Theme.Rgb(0xff4f9a), Theme.Rgb(0xff8a2a), Theme.Rgb(0xffd75e)];

    public BoostFlame(float width, float height)
    {
        SetSize(width, height);
        IsTouchable = false;
    }

    /// <summary>Strength of the flame, from 0 (invisible) to 1.</summary>
    public float Strength
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    }

    protected override void Paint(SKCanvas canvas)
    {
        if (Strength <= 0)
            return;
        float time = (float)Clock.UnscaledTime * (MinSpeed + AdditionalSpeed * Strength);
        float height = Height * (MinHeightFraction + (1 - MinHeightFraction) * Strength);
        for (int layer = 0; layer < colors.Length; layer++)
        {
            float size = 1 - layer * 0.27f;
            paint.Color = colors[layer].WithAlpha((byte)(PaintColor.Alpha * 0.75f));
            int canvasState = canvas.Save();
            canvas.Translate((PaintBounds.Left + PaintBounds.Right) / 2, PaintBounds.Bottom);
            canvas.Skew(Sway * MathF.Sin(time + layer * 1.7f), 0);
            canvas.Scale(Width * size, height * size * (0.94f + 0.06f * MathF.Sin(time * 1.6f + layer)));
            canvas.DrawPath(flame, paint);
            canvas.RestoreToCount(canvasState);
        }
    }
}
