using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>A plain rectangle in its colour.</summary>
sealed class Block : Widget
{
    static readonly SKPaint paint = new();

    public Block()
        : this(100, 100, SKColors.White) { }

    public Block(float width, float height, SKColor color, int depth = 0)
    {
        SetSize(width, height);
        (Color, Depth) = (color, depth);
    }

    protected internal override void Paint(SKCanvas canvas)
    {
        paint.Color = Shade;
        canvas.DrawRect(Box, paint);
    }
}

/// <summary>
/// A host whose pictures are looked at: every point is told in units from the middle of the window, y up.
/// </summary>
sealed class Drawn(int width = Screen.Width, int height = Screen.Height) : IDisposable
{
    public GameHost Host { get; } = GameHost.ForTests(width: width, height: height);

    public void Dispose() => Host.Dispose();

    public T Add<T>(T component)
        where T : Component
    {
        component.Object.Parent = Host.Ui;
        return component;
    }

    public SKBitmap Shot()
    {
        Host.Step();
        using var image = Host.Snapshot()!;
        return SKBitmap.FromImage(image);
    }

    /// <summary>The colours at these points of one frame.</summary>
    public SKColor[] At(params (float X, float Y)[] points)
    {
        using var shot = Shot();
        return
        [
            .. points.Select(point =>
                shot.GetPixel(
                    (int)(width / 2f + point.X * Screen.PixelsPerUnit),
                    (int)(height / 2f - point.Y * Screen.PixelsPerUnit)
                )
            ),
        ];
    }

    public SKColor At(float x, float y) => At((x, y))[0];
}
