/*
 * Paints four peaks and a ground gradient in the coordinates of the virtual screen, and adapts
 * them to the real window. The size is compared with the window in each LateFrame, and Draw uses
 * the difference from the virtual screen to align everything with the lower edge and the sides.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Mountains along the lower edge of the window, in front of the night sky. Each has a dark body, a lit side and a
/// snowcap.
/// </summary>
public sealed class Mountains : CachedDrawing
{
    // Below the lower edge of the virtual screen.
    const float Foot = 1100;

    /// <summary>
    /// Painted in this order, so the two lower peaks at the end stand in front of the higher ones.
    /// </summary>
    static readonly (float X, float Top, float HalfWidth, SKColor DarkColor, SKColor LitColor)[] peaks =
    [
        (170, 560, 420, Theme.Rgb(0x5a34b8), Theme.Rgb(0x8a5ce0)),
        (1770, 520, 460, Theme.Rgb(0x5a34b8), Theme.Rgb(0x8a5ce0)),
        (520, 690, 330, Theme.Rgb(0x6a3ac0), Theme.Rgb(0xa56ae6)),
        (1430, 680, 340, Theme.Rgb(0x6a3ac0), Theme.Rgb(0xa56ae6)),
    ];

    static readonly Gradient ground = new(
        180,
        (0, Theme.Rgb(0x1a0a45, 0)),
        (0.5f, Theme.Rgb(0x1a0a45, 0xdb)),
        (1, Theme.Rgb(0x1a0a45))
    );

    protected override void Created() => FitToWindow();

    protected override void LateFrame() => FitToWindow();

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

    protected override void Draw(SKCanvas canvas)
    {
        // Puts the lower edge of the virtual screen onto that of the widget. If the window is 100
        // units higher, everything moves down by 100.
        canvas.Translate(0, Height - Screen.Height);
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (originalX, top, halfWidth, darkColor, litColor) in peaks)
        {
            // Keep the distance from the nearer side of the window.
            float x = originalX < Screen.Width / 2 ? originalX : originalX + Width - Screen.Width;
            float height = Foot - top;
            Fill(darkColor, (x, top), (x + halfWidth, Foot), (x - halfWidth, Foot));
            Fill(
                litColor,
                (x, top),
                (x - halfWidth, Foot),
                (x - halfWidth * 0.2f, Foot),
                (x + halfWidth * 0.06f, top + halfWidth * 0.55f),
                (x - halfWidth * 0.07f, top + halfWidth * 0.36f)
            );
            // The outer corners lie exactly on the slopes of the body, because 0.19 is used for
            // both the half width and the height. For the first peak, they are 79.8 units from the
            // center and 102.6 below the top.
            Fill(
                Theme.Rgb(0xffe9f5),
                (x, top),
                (x + halfWidth * 0.19f, top + height * 0.19f),
                (x + halfWidth * 0.09f, top + height * 0.16f),
                (x + halfWidth * 0.02f, top + height * 0.23f),
                (x - halfWidth * 0.07f, top + height * 0.17f),
                (x - halfWidth * 0.19f, top + height * 0.19f)
            );
        }

        var groundArea = new SKRect(0, 800, Width, Screen.Height);
        using var colors = ground.CreateShader(groundArea);
        // Set only after the peaks are painted, because a shader replaces the color that Fill
        // assigns. The gradient then covers their feet.
        paint.Shader = colors;
        canvas.DrawRect(groundArea, paint);

        // Needs at least one corner. The path isn't closed explicitly, since filling connects the
        // last corner to the first.
        void Fill(SKColor color, params ReadOnlySpan<(float X, float Y)> corners)
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(corners[0].X, corners[0].Y);
            foreach (var (x, y) in corners[1..])
                builder.LineTo(x, y);
            paint.Color = color;
            canvas.DrawPath(builder.Detach(), paint);
        }
    }
}
