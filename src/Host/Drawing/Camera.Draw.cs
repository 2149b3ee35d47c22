using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

partial class Camera
{
    SKSurface? targetSurface;

    /// <summary>Draws the contents into <see cref="Target"/> now, even if the camera is off.</summary>
    public void Render()
    {
        if (Target is not { IsAlive: true } target || GameHost.Current is not { } host)
            return;
        host.EnsureSurface(ref targetSurface, new(target.Width, target.Height));
        targetSurface.Canvas.ResetMatrix();
        targetSurface.Canvas.Clear();
        var halfSize = new Vector2(target.Width, target.Height) / 2;
        drawList.Fill();
        drawList.Paint(targetSurface.Canvas, halfSize, halfScreenSize * (halfSize.Y / HalfHeight));
        target.ReplaceImage(targetSurface.Snapshot());
    }

    /// <summary>Draws the contents on a canvas.</summary>
    /// <param name="centerOfScreen">The center of the virtual screen on the canvas.</param>
    /// <param name="halfSizeOfScreen">Half the size of the virtual screen on the canvas.</param>
    internal void Draw(SKCanvas canvas, Vector2 centerOfScreen, Vector2 halfSizeOfScreen)
    {
        if (Target != null)
        {
            Render();
            return;
        }
        var scale = halfSizeOfScreen / halfScreenSize;
        var area = ImageArea;
        var center = centerOfScreen + (area.Center - halfScreenSize) * scale;
        int saved = canvas.Save();
        if (Viewport != fullViewport)
        {
            var corner = centerOfScreen - halfSizeOfScreen;
            canvas.ResetMatrix();
            canvas.ClipRect(
                SKRect.Create(
                    corner.X + Viewport.Left * 2 * halfSizeOfScreen.X,
                    corner.Y + Viewport.Top * 2 * halfSizeOfScreen.Y,
                    Viewport.Width * 2 * halfSizeOfScreen.X,
                    Viewport.Height * 2 * halfSizeOfScreen.Y
                )
            );
        }
        drawList.Fill();
        drawList.Paint(canvas, center, area.HalfSize * scale);
        canvas.RestoreToCount(saved);
    }
}
