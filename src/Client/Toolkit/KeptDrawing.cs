using System.Diagnostics.CodeAnalysis;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Something costly to draw that stays as it is: drawn once, as sharp as the window needs it, and kept as a picture.</summary>
public abstract class KeptDrawing : Widget
{
    static readonly SKPaint paint = new();

    SKImage? image;
    (SKSize Size, float Sharpness) kept;

    /// <summary>Draws all of it. The canvas stands on the top left corner of its box.</summary>
    protected abstract void Draw(SKCanvas canvas);

    protected override void Disabled() => Forget();

    /// <summary>Draws it now, so that showing it later takes no time.</summary>
    [MemberNotNull(nameof(image))]
    public void Prepare()
    {
        var wanted = (Box.Size, Screen.PixelsPerUnit * Object.WorldScale.X);
        if (wanted != kept) Forget();
        kept = wanted;
        image ??= Keep();
    }

    protected sealed override void Paint(SKCanvas canvas)
    {
        Prepare();
        paint.Color = Shade;
        canvas.DrawImage(image, Box, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    SKImage Keep()
    {
        var (size, sharpness) = kept;
        using var surface = SKSurface.Create(new SKImageInfo(Pixels(size.Width), Pixels(size.Height)));
        surface.Canvas.Scale(sharpness);
        Draw(surface.Canvas);
        return surface.Snapshot();

        int Pixels(float units) => Math.Clamp((int)MathF.Ceiling(units * sharpness), 1, Picture.LargestSide);
    }

    void Forget()
    {
        image?.Dispose();
        image = null;
    }
}
