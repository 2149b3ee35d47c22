namespace Orrik.Host;

/// <summary>The virtual screen: a field of 1920 x 1080 that always fits into the middle of the window.</summary>
public static class Screen
{
    public const int Width = 1920;
    public const int Height = 1080;

    /// <summary>The window's size in pixels.</summary>
    public static int PixelWidth { get; private set; } = Width;
    public static int PixelHeight { get; private set; } = Height;

    /// <summary>The size in which the picture is drawn before it is scaled to the window.</summary>
    public static int RenderWidth { get; private set; } = Width;
    public static int RenderHeight { get; private set; } = Height;

    /// <summary>Window pixels for one unit of the field.</summary>
    public static float PixelsPerUnit { get; private set; } = 1;

    /// <summary>What the window shows, in units of the field: never less than the field itself.</summary>
    public static float VisibleWidth => PixelWidth / PixelsPerUnit;
    public static float VisibleHeight => PixelHeight / PixelsPerUnit;

    /// <summary>Told after the window or the drawing size changed.</summary>
    public static event Action? Changed;

    static (int Width, int Height)? requestedRenderSize;

    /// <summary>Draws in another size than the window's; null draws pixel for pixel.</summary>
    public static void SetRenderSize((int Width, int Height)? size)
    {
        requestedRenderSize = size;
        SetWindowSize(PixelWidth, PixelHeight);
    }

    /// <summary>A point of the window (pixels, y down) on the field (origin bottom left, y up).</summary>
    public static System.Numerics.Vector2 FromWindow(float x, float y) =>
        new((x - PixelWidth / 2f) / PixelsPerUnit + Width / 2f, (PixelHeight / 2f - y) / PixelsPerUnit + Height / 2f);

    internal static void SetWindowSize(int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        var (renderWidth, renderHeight) = requestedRenderSize ?? (width, height);
        if ((width, height, renderWidth, renderHeight) == (PixelWidth, PixelHeight, RenderWidth, RenderHeight))
            return;
        (PixelWidth, PixelHeight, RenderWidth, RenderHeight) = (width, height, renderWidth, renderHeight);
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
