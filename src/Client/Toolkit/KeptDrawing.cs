using System.Diagnostics.CodeAnalysis;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Something costly to draw that stays as it is: drawn once, as sharp as the window needs it, and kept as a picture.
/// </summary>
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
        var wanted = Wanted;
        if (wanted != kept)
            Forget();
        kept = wanted;
        image ??= Keep(wanted.Size, wanted.Sharpness);
    }

    /// <summary>The same beside the frames, for loading screens. It may be hidden meanwhile.</summary>
    public Routine PrepareSoon() => Routine.Start(DrawBesideFrames());

    IEnumerator<object?> DrawBesideFrames()
    {
        var wanted = Wanted;
        var drawing = Background.Run(() => Keep(wanted.Size, wanted.Sharpness));
        yield return drawing;
        Forget();
        if (Alive)
            (image, kept) = (drawing.Result, wanted);
        else
            drawing.Result.Dispose();
    }

    (SKSize Size, float Sharpness) Wanted => (Box.Size, Screen.PixelsPerUnit * Object.WorldScale.X);

    protected sealed override void Paint(SKCanvas canvas)
    {
        Prepare();
        paint.Color = Shade;
        canvas.DrawImage(image, Box, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    SKImage Keep(SKSize size, float sharpness)
    {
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
