/*
 * Draws a white gradient, tinted by PaintColor, that fades out from each side of the window toward
 * its center. Paint stretches a unit square over the window's height and mirrors it for the second
 * side.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Light at the left and the right edge of the window.</summary>
public sealed class StageEdgeLight : Widget
{
    const float LightWidth = 620;

    static readonly SKShader gradient = SKShader.CreateLinearGradient(
        new(0, 0),
        new(1, 0),
        [Theme.White(0xc0), Theme.White(0x40), Theme.White(0)],
        [0, 0.4f, 1],
        SKShaderTileMode.Clamp
    );

    public StageEdgeLight()
    {
        Depth = PlayDepth.Panels;
        IsTouchable = false;
    }

    protected override void Paint(SKCanvas canvas)
    {
        float halfWidth = Screen.VisibleWidth / 2;
        float height = Screen.VisibleHeight;
        for (int side = -1; side <= 1; side += 2)
        {
            int saved = canvas.Save();
            canvas.Scale(side, 1);
            canvas.Translate(-halfWidth, -height / 2);
            // With a half width of 960, the square covers x from -960 to -340, or from 960 to 340
            // when mirrored.
            canvas.Scale(LightWidth, height);
            var paint = NotePaints.ForTint(PaintColor.WithAlpha(255), PaintColor.Alpha / 255f, isLight: true);
            paint.Shader = gradient;
            canvas.DrawRect(0, 0, 1, 1, paint);
            canvas.RestoreToCount(saved);
        }
    }
}
