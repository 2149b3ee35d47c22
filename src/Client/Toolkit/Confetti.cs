using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Paper in bright colours that rains all over the window, each piece swaying and turning at its own pace.
/// </summary>
public sealed class Confetti : Widget
{
    const int Count = 90;
    const float Margin = 40;
    const float Slowest = 70;
    const float Fastest = 190;
    const float Sway = 34;

    static readonly SKColor[] colors =
    [
        Theme.Rgb(0xffd75e),
        Theme.Rgb(0x5ec8ff),
        Theme.Rgb(0xff7ab8),
        SKColors.White,
        Theme.Rgb(0x6fe0b0),
    ];
    static readonly SKPaint paint = new() { IsAntialias = true };

    protected override void Created() => Fit();

    protected override void LateFrame() => Fit();

    protected override void Paint(SKCanvas canvas)
    {
        float time = (float)Clock.UnscaledTime;
        float way = Height + 2 * Margin;
        for (int i = 0; i < Count; i++)
        {
            // Odd steps spread any number of pieces evenly.
            float kind = Share(i * 0.618034f);
            float pace = Slowest + (Fastest - Slowest) * kind;
            float x = Share(0.31f + i * 0.7548777f) * Width + Sway * MathF.Sin(time * (0.8f + kind) + i);
            float y = Share(0.17f + i * 0.5698403f + time * pace / way) * way - Margin;
            paint.Color = colors[i % colors.Length].WithAlpha(Shade.Alpha);

            int saved = canvas.Save();
            canvas.Translate(Box.Left + x, Box.Top + y);
            canvas.RotateDegrees(i * 47 + time * (40 + 90 * kind));
            canvas.Scale(1, MathF.Cos(time * (1.5f + 2 * kind) + i * 1.7f)); // it tumbles
            canvas.DrawRoundRect(-6 - 5 * kind, -5 - 3 * kind, 12 + 10 * kind, 10 + 6 * kind, 3, 3, paint);
            canvas.RestoreToCount(saved);
        }

        static float Share(float value) => value - MathF.Floor(value);
    }

    void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
