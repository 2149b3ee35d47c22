/*
 * Paints sky gradients, stars and a crowd over the whole window, with later layers covering
 * earlier ones. The variant only adds gradients on top of the two sky layers; these keep their own
 * colors, while sky and fans take their hue from StageColors.Current at the time of drawing.
 * FitToWindow keeps the size equal to the visible screen, and Draw takes its dimensions from that
 * size.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The night sky above the stage and the audience below it, as one image that fills the window.</summary>
public sealed class StageBackdrop(StageBackdrop.Variant variant) : CachedDrawing
{
    /// <summary>Golden is shown from grade A on, Leader while the leader's skill is active.</summary>
    public enum Variant
    {
        Night,
        Golden,
        Leader,
    }

    static readonly Gradient dawn = new(
        0,
        (0, Theme.Rgb(0xff8ac0, 0x90)),
        (0.45f, Theme.Rgb(0xc04fd0, 0x50)),
        (1, Theme.Rgb(0x7a3fe0, 0))
    )
    {
        Around = (0.5f, 0.02f, 1250, 620),
    };
    static readonly Gradient gold = new(
        0,
        (0, Theme.Rgb(0xffd98a, 0xa0)),
        (0.5f, Theme.Rgb(0xff9a5a, 0x38)),
        (1, Theme.Rgb(0xff7a5a, 0))
    )
    {
        Around = (0.5f, 0, 700, 330),
    };
    static readonly Gradient blaze = new(
        0,
        (0, Theme.Rgb(0xff4f9a, 0xc0)),
        (0.5f, Theme.Rgb(0xb52fe0, 0x80)),
        (1, Theme.Rgb(0x5a2ff0, 0x30))
    )
    {
        Around = (0.5f, 0.12f, 1400, 900),
    };
    static readonly Gradient halo = new(
        0,
        (0, Theme.Rgb(0xfff0fa, 0xb0)),
        (0.4f, Theme.Rgb(0xff9fd8, 0x48)),
        (1, Theme.Rgb(0xff6fd0, 0))
    )
    {
        Around = (0.5f, 0.1f, 620, 420),
    };

    /// <summary>
    /// Indexed by the numeric value of Variant, so the rows must stay in the order of the enum.
    /// Night adds nothing.
    /// </summary>
    static readonly Gradient[][] variantGradients =
    [
        [],
        [dawn, gold],
        [blaze, halo],
    ];

    protected override void Created()
    {
        Depth = PlayDepth.Stage;
        IsTouchable = false;
        FitToWindow();
    }

    /// <summary>
    /// Repeats the sizing so that the image follows a window whose visible size changes.
    /// </summary>
    protected override void LateFrame() => FitToWindow();

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

    protected override void Draw(SKCanvas canvas)
    {
        var window = SKRect.Create(PaintBounds.Size);
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        // Golden, for example, gives four layers from back to front: night, glow, dawn and gold.
        foreach (
            var layer in (ReadOnlySpan<Gradient>)
                [Tint(Theme.Sky.Night), Tint(Theme.Sky.Glows[1]), .. variantGradients[(int)variant]]
        )
        {
            using var colors = layer.CreateShader(window);
            paint.Shader = colors;
            canvas.DrawRect(window, paint);
        }
        // A shader left on the paint would replace the plain colors that the stars and fans set.
        paint.Shader = null;
        // Stars and fans are placed relative to the center of the window, so this must come after
        // the full-window rectangles.
        canvas.Translate(window.MidX, window.MidY);
        DrawStars(canvas, paint, window);
        foreach (var fan in Crowd.Fans)
            DrawFan(canvas, paint, fan);
    }

    /// <summary>
    /// Works on a copy, so the shared theme gradient stays unchanged. Positions, luminance and
    /// alpha of the stops are kept, and only the hue changes.
    /// </summary>
    static Gradient Tint(Gradient gradient) =>
        gradient with
        {
            Stops =
            [
                .. gradient.Stops.Select(stop => (stop.At, StageColors.Tint(stop.Color, StageColors.Current.Sky))),
            ],
        };

    static void DrawStars(SKCanvas canvas, SKPaint paint, SKRect window)
    {
        // Repeats the star tile from the left edge until the window is covered; the last tile may
        // run past the right edge.
        for (float left = -window.MidX; left < window.MidX; left += Theme.Sky.TileWidth)
            foreach (var (x, y, radius, color) in Theme.Sky.Stars)
            {
                paint.Color = color;
                canvas.DrawCircle(left + x, y - window.MidY, radius, paint);
            }
    }

    /// <summary>Draws a person as a head above a body. Nearer people are darker.</summary>
    static void DrawFan(SKCanvas canvas, SKPaint paint, Crowd.Fan fan)
    {
        int saved = canvas.Save();
        // Fan positions have y pointing up, while the canvas has it pointing down.
        canvas.Translate(fan.Position.X, -fan.Position.Y);
        canvas.Scale(fan.Scale);
        paint.Color = GetColor(0);
        canvas.DrawRoundRect(-0.4f, 0.11f, 0.8f, 1.3f, 0.24f, 0.24f, paint);
        paint.Color = GetColor(5);
        // The head reaches down to 0.17 and the body starts at 0.11, so they overlap without a
        // gap.
        canvas.DrawCircle(0, -0.02f, 0.19f, paint);
        canvas.RestoreToCount(saved);

        // Before tinting, a body is (46, 28, 104) at Near 0 and (22, 12, 54) at Near 1. The head's
        // light of 5 adds (5, 4, 9), which sets it off from the body.
        SKColor GetColor(float light) =>
            StageColors.Tint(
                new(
                    (byte)(46 - 24 * fan.Near + light),
                    (byte)(28 - 16 * fan.Near + light * 0.8f),
                    (byte)(104 - 50 * fan.Near + light * 1.8f)
                ),
                StageColors.Current.Sky
            );
    }
}
