/*
 * Paints the night gradient, the glows over it and then the stars, at a size that follows the
 * window in each LateFrame. The layers and the star pattern come from Theme.Sky.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The night sky behind every screen without a background of its own. It always fills the window.</summary>
public sealed class NightSky : CachedDrawing
{
    protected override void Created() => FitToWindow();

    protected override void LateFrame() => FitToWindow();

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

    protected override void Draw(SKCanvas canvas)
    {
        var window = SKRect.Create(PaintBounds.Size);
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        foreach (var layer in (ReadOnlySpan<Gradient>)[Theme.Sky.Night, .. Theme.Sky.Glows])
        {
            using var colors = layer.CreateShader(window);
            paint.Shader = colors;
            canvas.DrawRect(window, paint);
        }
        // Otherwise the stars would be drawn with the last gradient instead of their own colors.
        paint.Shader = null;

        // Repeats the star tile until the window is covered, so a window 1.5 tiles wide gets two
        // columns. Both tile sizes must be positive, or the loops never end.
        for (float left = 0; left < window.Width; left += Theme.Sky.TileWidth)
        for (float top = 0; top < window.Height; top += Theme.Sky.TileHeight)
            foreach (var (x, y, radius, color) in Theme.Sky.Stars)
            {
                paint.Color = color;
                canvas.DrawCircle(left + x, top + y, radius, paint);
            }
    }
}
