using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>A rectangle in a single color.</summary>
sealed class Block : Widget
{
    static readonly SKPaint paint = new();

    public Block()
        : this(100, 100, SKColors.White) { }

    public Block(float width, float height, SKColor color, int depth = 0)
    {
        SetSize(width, height);
        Color = color;
        Depth = depth;
    }

    protected internal override void Paint(SKCanvas canvas)
    {
        paint.Color = PaintColor;
        canvas.DrawRect(PaintBounds, paint);
    }
}

/// <summary>
/// Runs a game without a window and reads the colors of its frames. All positions are in units from the center of the
/// window, y up.
/// </summary>
sealed class DrawnGame(int width = Screen.Width, int height = Screen.Height) : IDisposable
{
    public GameHost Host { get; } = GameHost.CreateForTests(width: width, height: height);

    public void Dispose() => Host.Dispose();

    /// <summary>Adds a component to the user interface.</summary>
    public T Add<T>(T component)
        where T : Component
    {
        component.Object.Parent = Host.UiRoot;
        return component;
    }

    /// <summary>Runs one frame and returns its image.</summary>
    public SKBitmap Capture()
    {
        Host.Step();
        using var image = Host.Snapshot()!;
        return SKBitmap.FromImage(image);
    }

    /// <summary>Runs one frame and returns the colors at the given positions.</summary>
    public SKColor[] ReadColors(params (float X, float Y)[] points)
    {
        using var image = Capture();
        return
        [
            .. points.Select(point =>
                image.GetPixel(
                    (int)(width / 2f + point.X * Screen.PixelsPerUnit),
                    (int)(height / 2f - point.Y * Screen.PixelsPerUnit)
                )
            ),
        ];
    }

    /// <summary>Runs one frame and returns the color at a position.</summary>
    public SKColor ReadColor(float x, float y) => ReadColors((x, y))[0];
}
