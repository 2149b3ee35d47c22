/*
 * Draws a white glow, tinted by Shade, that fades inward from the left and right window edges.
 * Paint fits one static gradient, defined on a unit square, to whatever size the window has.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Light that comes in from both sides of the window.</summary>
public sealed class StageEdge : Widget
{
    const float Reach = 620;

    static readonly SKShader inwards = SKShader.CreateLinearGradient(
        new(0, 0),
        new(1, 0),
        [Theme.White(0xc0), Theme.White(0x40), Theme.White(0)],
        [0, 0.4f, 1],
        SKShaderTileMode.Clamp
    );

    public StageEdge() => (Depth, Touchable) = (PlayDepth.Panels, false);

    protected override void Paint(SKCanvas canvas)
    {
        float half = Screen.VisibleWidth / 2;
        float height = Screen.VisibleHeight;
        for (int side = -1; side <= 1; side += 2)
        {
            int saved = canvas.Save();
            // For a side of -1 this mirrors x, so the placement below, written for the left edge,
            // lands on the right edge.
            canvas.Scale(side, 1);
            canvas.Translate(-half, -height / 2);
            canvas.Scale(Reach, height);
            var paint = NoteInk.Tinted(Shade.WithAlpha(255), Shade.Alpha / 255f, isLight: true);
            paint.Shader = inwards;
            canvas.DrawRect(0, 0, 1, 1, paint);
            canvas.RestoreToCount(saved);
        }
    }
}
