using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// Drawing a frame, into the window or a picture.
partial class GameHost
{
    SKSurface? snapshotSurface;

    /// <summary>What the window shows where nothing is drawn.</summary>
    public SKColor Background { get; set; } = SKColors.Black;

    /// <summary>
    /// The whole window's picture as the scene stands now, in its own or another size; null before the first drawing.
    /// It is drawn for this call alone: who never asks pays nothing. Whoever wants what the player sees waits for the
    /// end of the frame.
    /// </summary>
    public SKImage? Snapshot(int width = 0, int height = 0)
    {
        if (Clock.FrameCount == 0)
            return null;
        var info = new SKImageInfo(
            width > 0 ? width : Screen.RenderWidth,
            height > 0 ? height : Screen.RenderHeight,
            SKColorType.Rgba8888,
            SKAlphaType.Premul
        );
        EnsureSurface(ref snapshotSurface, info);
        Draw(snapshotSurface.Canvas, info.Width, info.Height);
        if (window == null)
            return snapshotSurface.Snapshot();
        using var gpuImage = snapshotSurface.Snapshot();
        return gpuImage.ToRasterImage(ensurePixelData: true);
    }

    SceneObject CreateUiRoot()
    {
        var uiRoot = new SceneObject("UI Root") { SurvivesRestart = true, Parent = null };
        uiRoot.Add<Camera>().Order = 100; // over all that the game looks at in other ways
        return uiRoot;
    }

    /// <summary>
    /// How many pictures the graphics card holds for the window, and their bytes; none without a window.
    /// </summary>
    public (int Count, long Bytes) TextureMemory => window?.TextureMemory ?? default;

    void Draw() => window?.Draw(this);

    /// <summary>
    /// Draws the window's picture in this size: the whole field in its middle, and around it what the window shows
    /// more.
    /// </summary>
    internal void Draw(SKCanvas canvas, int width, int height)
    {
        canvas.ResetMatrix();
        canvas.Clear(Background);
        var center = new Vector2(width, height) / 2;
        var halfSize = center * new Vector2(Screen.Width / Screen.VisibleWidth, Screen.Height / Screen.VisibleHeight);
        for (int i = 0; i < Camera.All.Count; i++)
            Camera.All[i].Draw(canvas, center, halfSize);
    }

    /// <summary>
    /// Makes a sheet of this size to draw on, unless there is one already; on the graphics card where the window has
    /// one.
    /// </summary>
    internal void EnsureSurface([NotNull] ref SKSurface? surface, SKImageInfo info)
    {
        if (surface != null && surface.Canvas.DeviceClipBounds.Size == info.Size)
            return;
        surface?.Dispose();
        surface =
            (window == null ? SKSurface.Create(info) : window.CreateSurface(info))
            ?? throw new InvalidOperationException(
                $"There is no memory for a picture of {info.Width} x {info.Height}."
            );
    }
}
