using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// The virtual screen, which measures 1920 x 1080 units. It is scaled to fit into the window and centered in it.
/// </summary>
public static class Screen
{
    public const int Width = 1920;
    public const int Height = 1080;

    static (int Width, int Height)? requestedRenderSize;

    /// <summary>The width of the window in pixels.</summary>
    public static int PixelWidth { get; private set; } = Width;

    /// <summary>The height of the window in pixels.</summary>
    public static int PixelHeight { get; private set; } = Height;

    /// <summary>The width in pixels in which frames are drawn before they are scaled to the window.</summary>
    public static int RenderWidth { get; private set; } = Width;

    /// <summary>The height in pixels in which frames are drawn before they are scaled to the window.</summary>
    public static int RenderHeight { get; private set; } = Height;

    /// <summary>The size of one unit of the virtual screen, in pixels of the window.</summary>
    public static float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The width of the area that the window shows, in units. At least <see cref="Width"/>.</summary>
    public static float VisibleWidth => PixelWidth / PixelsPerUnit;

    /// <summary>The height of the area that the window shows, in units. At least <see cref="Height"/>.</summary>
    public static float VisibleHeight => PixelHeight / PixelsPerUnit;

    /// <summary>Raised after the size of the window or of the drawn frames has changed.</summary>
    public static event Action? Changed;

    /// <summary>Sets the size in pixels in which frames are drawn. Null uses the size of the window.</summary>
    public static void SetRenderSize((int Width, int Height)? size)
    {
        requestedRenderSize = size;
        SetWindowSize(PixelWidth, PixelHeight);
    }

    /// <summary>
    /// Converts a point of the window (in pixels, y down) to the virtual screen (origin at the bottom left, y up).
    /// </summary>
    public static Vector2 FromWindow(float x, float y) =>
        new((x - PixelWidth / 2f) / PixelsPerUnit + Width / 2f, (PixelHeight / 2f - y) / PixelsPerUnit + Height / 2f);

    /// <summary>Sets the size of the window in pixels.</summary>
    internal static void SetWindowSize(int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        var (renderWidth, renderHeight) = requestedRenderSize ?? (width, height);
        if ((width, height, renderWidth, renderHeight) == (PixelWidth, PixelHeight, RenderWidth, RenderHeight))
            return;
        PixelWidth = width;
        PixelHeight = height;
        RenderWidth = renderWidth;
        RenderHeight = renderHeight;
        PixelsPerUnit = Math.Min(width / (float)Width, height / (float)Height);
        Changed?.Invoke();
    }

    internal static void Reset(int width, int height)
    {
        Changed = null;
        requestedRenderSize = null;
        SetWindowSize(width, height);
    }
}
