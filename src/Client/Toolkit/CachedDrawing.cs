using System.Diagnostics.CodeAnalysis;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Something costly to draw that stays as it is: drawn once, as sharp as the window needs it, and kept as a picture.
/// </summary>
public abstract class CachedDrawing : Widget
{
    static readonly SKPaint paint = new();

    SKImage? image;
    (SKSize Size, float Sharpness) imageState;

    /// <summary>Draws all of it. The canvas stands on the top left corner of its box.</summary>
    protected abstract void Draw(SKCanvas canvas);

    protected override void Disabled() => ReleaseImage();

    /// <summary>Draws it now, so that showing it later takes no time.</summary>
    [MemberNotNull(nameof(image))]
    public void Prepare()
    {
        var requiredState = RequiredState;
        if (requiredState != imageState)
            ReleaseImage();
        imageState = requiredState;
        image ??= RenderImage(requiredState.Size, requiredState.Sharpness);
    }

    /// <summary>The same beside the frames, for loading screens. It may be hidden meanwhile.</summary>
    public Routine PrepareInBackground() => Routine.Start(RenderInBackground());

    IEnumerator<object?> RenderInBackground()
    {
        var requiredState = RequiredState;
        var drawing = Background.Run(() => RenderImage(requiredState.Size, requiredState.Sharpness));
        yield return drawing;
        ReleaseImage();
        if (IsAlive)
            (image, imageState) = (drawing.Result, requiredState);
        else
            drawing.Result.Dispose();
    }

    (SKSize Size, float Sharpness) RequiredState => (PaintBounds.Size, Screen.PixelsPerUnit * Object.WorldScale.X);

    protected sealed override void Paint(SKCanvas canvas)
    {
        Prepare();
        paint.Color = PaintColor;
        canvas.DrawImage(image, PaintBounds, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    SKImage RenderImage(SKSize size, float sharpness)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Pixels(size.Width), Pixels(size.Height)));
        surface.Canvas.Scale(sharpness);
        Draw(surface.Canvas);
        return surface.Snapshot();

        int Pixels(float units) => Math.Clamp((int)MathF.Ceiling(units * sharpness), 1, Texture.MaxSize);
    }

    void ReleaseImage()
    {
        image?.Dispose();
        image = null;
    }
}
