using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Stars that twinkle all over the window, the large ones with four points, each at its own pace.</summary>
public sealed class Sparkles : Widget
{
    const int Count = 60;

    /// <summary>Has four points, which reach 1 from its middle.</summary>
    static readonly SKPath star = SKPath.ParseSvgPathData(
        "M0 -1 C0.07 -0.3 0.3 -0.07 1 0 C0.3 0.07 0.07 0.3 0 1 C-0.07 0.3 -0.3 0.07 -1 0 C-0.3 -0.07 -0.07 -0.3 0 -1 Z"
    );

    static readonly SKPaint paint = new() { IsAntialias = true };

    /// <summary>How many have four points.</summary>
    public int Large { get; init; } = 11;

    /// <summary>One of those, for who wants to place it.</summary>
    public static Shape One(float size) => new(size, size, SKColors.White) { Path = star, PathBox = new(-1, -1, 1, 1) };

    protected override void Created() => Fit();

    protected override void LateFrame() => Fit();

    protected override void Paint(SKCanvas canvas)
    {
        for (int i = 0; i < Count; i++)
        {
            // Two odd steps spread any number of points evenly.
            float x = Share(0.31f + i * 0.7548777f);
            float y = Share(0.17f + i * 0.5698403f);
            float pace = 0.5f + Share(i * 0.618034f);
            float light = 0.55f + 0.45f * MathF.Sin((float)Clock.UnscaledTime * 3 * pace + i * 2.4f);
            paint.Color = Shade.WithAlpha((byte)(Shade.Alpha * (i < Large ? 0.35f + 0.65f * light : 0.75f * light)));
            float size = i < Large ? (12 + 24 * Share(i * 0.37f)) * (0.8f + 0.2f * light) : 1.5f + 2 * pace;
            int saved = canvas.Save();
            canvas.Translate(Box.Left + x * Width, Box.Top + y * Height);
            if (i < Large)
            {
                canvas.Scale(size);
                canvas.DrawPath(star, paint);
            }
            else
                canvas.DrawCircle(0, 0, size, paint);
            canvas.RestoreToCount(saved);
        }

        static float Share(float value) => value - MathF.Floor(value);
    }

    void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
