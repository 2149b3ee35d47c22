using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// Draws frames, on the window or into an image.
partial class GameHost
{
    SKSurface? snapshotSurface;

    /// <summary>The color of the parts of the window where nothing is drawn.</summary>
    public SKColor Background { get; set; } = SKColors.Black;

    /// <summary>
    /// Draws the current state of the scene into an image, in the size of the window unless another one is given.
    /// Returns null before the first frame. To get exactly what the player sees, call it at the end of the frame (see
    /// <see cref="Wait.EndOfFrame"/>).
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

    /// <summary>Creates the root of the user interface with its camera.</summary>
    SceneObject CreateUiRoot()
    {
        var uiRoot = new SceneObject("UI Root") { SurvivesRestart = true, Parent = null };
        // Drawn above the images of all other cameras.
        uiRoot.Add<Camera>().Order = 100;
        return uiRoot;
    }

    /// <summary>
    /// The number and the total size in bytes of the textures that the window keeps in graphics memory. Both are 0
    /// without a window.
    /// </summary>
    public (int Count, long Bytes) TextureMemory => window?.TextureMemory ?? default;

    /// <summary>
    /// Removes the textures from graphics memory that have not been drawn for a while. They are copied there again when
    /// they are drawn.
    /// </summary>
    public void ReleaseUnusedTextureMemory() => window?.ReleaseUnusedTextureMemory();

    void Draw() => window?.Draw(this);

    /// <summary>
    /// Draws a frame in a given size. The virtual screen fills as much as possible and is centered; the rest shows what
    /// lies beyond its edges.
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
    /// Creates a surface of a given size, unless the existing one has that size. If there is a window, the surface is
    /// in graphics memory.
    /// </summary>
    internal void EnsureSurface([NotNull] ref SKSurface? surface, SKImageInfo info)
    {
        if (surface != null && surface.Canvas.DeviceClipBounds.Size == info.Size)
            return;
        surface?.Dispose();
        surface = window == null ? SKSurface.Create(info) : window.CreateSurface(info);
        if (surface == null)
            throw new InvalidOperationException(
                $"There is not enough memory to draw {info.Width} x {info.Height} pixels."
            );
    }
}
