using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Colorful paper confetti that falls all over the window. Each piece sways and turns at its own speed.
/// </summary>
public sealed class Confetti : Widget
{
    const int Count = 90;
    const float Margin = 40;

    // Speeds in units per second.
    const float MinSpeed = 70;
    const float MaxSpeed = 190;
    const float MaxSway = 34;
    const float CornerRadius = 3;

    static readonly SKColor[] colors =
    [
        Theme.Rgb(0xffd75e),
        Theme.Rgb(0x5ec8ff),
        Theme.Rgb(0xff7ab8),
        SKColors.White,
        Theme.Rgb(0x6fe0b0),
    ];
    static readonly SKPaint paint = new() { IsAntialias = true };

    protected override void Created() => FitToWindow();

    protected override void LateFrame() => FitToWindow();

    protected override void Paint(SKCanvas canvas)
    {
        float time = (float)Clock.UnscaledTime;
        float fallHeight = Height + 2 * Margin;
        for (int i = 0; i < Count; i++)
        {
            // Multiples of these numbers distribute any number of pieces evenly (a low-discrepancy sequence).
            float variation = GetFraction(i * 0.618034f);
            float speed = MinSpeed + (MaxSpeed - MinSpeed) * variation;
            float x = GetFraction(0.31f + i * 0.7548777f) * Width + MaxSway * MathF.Sin(time * (0.8f + variation) + i);
            float y = GetFraction(0.17f + i * 0.5698403f + time * speed / fallHeight) * fallHeight - Margin;
            paint.Color = colors[i % colors.Length].WithAlpha(PaintColor.Alpha);

            int saved = canvas.Save();
            canvas.Translate(PaintBounds.Left + x, PaintBounds.Top + y);
            canvas.RotateDegrees(i * 47 + time * (40 + 90 * variation));
            // Changing the height makes the piece look as if it tumbled.
            canvas.Scale(1, MathF.Cos(time * (1.5f + 2 * variation) + i * 1.7f));
            float halfWidth = 6 + 5 * variation;
            float halfHeight = 5 + 3 * variation;
            canvas.DrawRoundRect(
                new SKRect(-halfWidth, -halfHeight, halfWidth, halfHeight),
                CornerRadius,
                CornerRadius,
                paint
            );
            canvas.RestoreToCount(saved);
        }

        static float GetFraction(float value) => value - MathF.Floor(value);
    }

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
