using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The sky behind every screen that brings no background of its own. It fills the window, however wide or tall.</summary>
public sealed class NightSky : KeptDrawing
{
    protected override void Created() => Fit();
    protected override void LateFrame() => Fit();

    void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

    protected override void Draw(SKCanvas canvas)
    {
        var size = Box.Size;
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };

        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        (float sin, float cos) = MathF.SinCos(Theme.Sky.Night.Angle * MathF.PI / 180);
        float reach = (Math.Abs(size.Width * sin) + Math.Abs(size.Height * cos)) / 2;
        var way = new SKPoint(sin * reach, -cos * reach);
        Fill(SKShader.CreateLinearGradient(middle - way, middle + way, Colors(Theme.Sky.Night.Stops), Places(Theme.Sky.Night.Stops), SKShaderTileMode.Clamp));

        foreach (var glow in Theme.Sky.Glows)
        {
            var place = SKMatrix.CreateScaleTranslation(glow.Width, glow.Height, glow.X * size.Width, glow.Y * size.Height);
            Fill(SKShader.CreateRadialGradient(default, 1, Colors(glow.Stops), Places(glow.Stops), SKShaderTileMode.Clamp, place));
        }

        for (float left = 0; left < size.Width; left += Theme.Sky.TileWidth)
            for (float top = 0; top < size.Height; top += Theme.Sky.TileHeight)
                foreach (var (x, y, radius, color) in Theme.Sky.Stars)
                {
                    paint.Color = color;
                    canvas.DrawCircle(left + x, top + y, radius, paint);
                }

        void Fill(SKShader shader)
        {
            using (shader) paint.Shader = shader;
            canvas.DrawPaint(paint);
            paint.Shader = null;
        }
    }

    static SKColor[] Colors((float At, SKColor Color)[] stops) => [.. stops.Select(static stop => stop.Color)];
    static float[] Places((float At, SKColor Color)[] stops) => [.. stops.Select(static stop => stop.At)];
}
