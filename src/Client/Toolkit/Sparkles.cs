using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Stars that twinkle all over the window, each at its own speed. The large ones have four points.</summary>
public sealed class Sparkles : Widget
{
    const int Count = 60;

    /// <summary>A star whose four points are at a distance of 1 from its center.</summary>
    static readonly SKPath star = SKPath.ParseSvgPathData(
        "M0 -1 C0.07 -0.3 0.3 -0.07 1 0 C0.3 0.07 0.07 0.3 0 1 C-0.07 0.3 -0.3 0.07 -1 0 C-0.3 -0.07 -0.07 -0.3 0 -1 Z"
    );

    static readonly SKPaint paint = new() { IsAntialias = true };

    /// <summary>Number of large stars.</summary>
    public int LargeCount { get; init; } = 11;

    /// <summary>Creates a single large star for use in another widget.</summary>
    public static Shape CreateStar(float size) =>
        new(size, size, SKColors.White) { Path = star, PathBox = new(-1, -1, 1, 1) };

    protected override void Created() => FitToWindow();

    protected override void LateFrame() => FitToWindow();

    protected override void Paint(SKCanvas canvas)
    {
        for (int i = 0; i < Count; i++)
        {
            // Multiples of these numbers distribute any number of stars evenly (a low-discrepancy sequence). The
            // offsets keep the large ones away from the titles of screens.
            float x = GetFraction(0.31f + i * 0.7548777f);
            float y = GetFraction(0.07f + i * 0.5698403f);
            float speed = 0.5f + GetFraction(i * 0.618034f);
            float brightness = 0.55f + 0.45f * MathF.Sin((float)Clock.UnscaledTime * 3 * speed + i * 2.4f);
            bool isLarge = i < LargeCount;
            float alpha = isLarge ? 0.35f + 0.65f * brightness : 0.75f * brightness;
            paint.Color = PaintColor.WithAlpha((byte)(PaintColor.Alpha * alpha));
            int saved = canvas.Save();
            canvas.Translate(PaintBounds.Left + x * Width, PaintBounds.Top + y * Height);
            if (isLarge)
            {
                canvas.Scale((12 + 24 * GetFraction(i * 0.37f)) * (0.8f + 0.2f * brightness));
                canvas.DrawPath(star, paint);
            }
            else
                canvas.DrawCircle(0, 0, 1.5f + 2 * speed, paint);
            canvas.RestoreToCount(saved);
        }

        static float GetFraction(float value) => value - MathF.Floor(value);
    }

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
