using System.Diagnostics.CodeAnalysis;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Base class of widgets that are expensive to draw but do not change. They are drawn once into an image, in the
/// resolution of the window.
/// </summary>
public abstract class CachedDrawing : Widget
{
    static readonly SKPaint paint = new();

    SKImage? image;

    /// <summary>Size of the widget, and the number of pixels per unit, for which the image was drawn.</summary>
    (SKSize Size, float Sharpness) imageState;

    /// <summary>Draws the whole widget. The origin of the canvas is the upper left corner of the widget.</summary>
    protected abstract void Draw(SKCanvas canvas);

    protected override void Disabled() => ReleaseImage();

    /// <summary>Creates the image now, so that the first frame that shows the widget is not delayed.</summary>
    [MemberNotNull(nameof(image))]
    public void Prepare()
    {
        var requiredState = RequiredState;
        if (requiredState != imageState)
            ReleaseImage();
        imageState = requiredState;
        image ??= RenderImage(requiredState.Size, requiredState.Sharpness);
    }

    /// <summary>
    /// Creates the image on a background thread, for example during a loading screen. The widget may be hidden
    /// meanwhile.
    /// </summary>
    public Routine PrepareInBackground() => Routine.Start(RenderInBackground());

    IEnumerator<object?> RenderInBackground()
    {
        var requiredState = RequiredState;
        var drawing = Background.Run(() => RenderImage(requiredState.Size, requiredState.Sharpness));
        yield return drawing;
        ReleaseImage();
        if (IsAlive)
        {
            image = drawing.Result;
            imageState = requiredState;
        }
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
