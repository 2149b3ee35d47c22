using SkiaSharp;

namespace Orrik.Host;

// Applies the saturation and draws the halo. The filter and the blurred shape for them are cached until the properties
// on which they depend change.
partial class Image
{
    (SKColorFilter? Tint, float Saturation) saturationFilterKey;
    SKColorFilter? saturationFilter;
    (Sprite Sprite, SKRect Box, SKRect SourceRect, float FillAmount, float Blur) haloKey;
    BlurredShape? haloShape;

    /// <summary>Returns a filter that reduces the saturation before it applies the tint.</summary>
    SKColorFilter GetSaturationFilter(SKColorFilter? tint)
    {
        if (saturationFilter != null && saturationFilterKey == (tint, Saturation))
            return saturationFilter;
        saturationFilterKey = (tint, Saturation);
        saturationFilter?.Dispose();

        float saturation = Saturation;
        // These weights keep the perceived brightness.
        float red = 0.213f * (1 - saturation);
        float green = 0.715f * (1 - saturation);
        float blue = 0.072f * (1 - saturation);
        // csharpier-ignore
        var saturationMatrix = SKColorFilter.CreateColorMatrix(
        [
            red + saturation, green, blue, 0, 0,
            red, green + saturation, blue, 0, 0,
            red, green, blue + saturation, 0, 0,
            0, 0, 0, 1, 0,
        ]);
        if (tint == null)
            return saturationFilter = saturationMatrix;
        using (saturationMatrix)
            return saturationFilter = SKColorFilter.CreateCompose(tint, saturationMatrix);
    }

    /// <summary>Draws a blurred copy of the visible part in a single color behind the image.</summary>
    void PaintHalo(SKCanvas canvas, Sprite sprite, SKRect box, in Shadow halo)
    {
        if (halo.Blur <= 0)
            return;
        if (haloShape == null || haloKey != (sprite, box, SourceRect, FillAmount, halo.Blur))
        {
            haloKey = (sprite, box, SourceRect, FillAmount, halo.Blur);
            float sigma = halo.Blur / 2;
            haloShape = BlurredShape.Create(
                box,
                halo.Blur,
                (target, _) =>
                {
                    // The given paint would only blur the edges of the box. This filter also blurs the edges of shapes
                    // inside the image.
                    using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(sigma, sigma) };
                    PaintCache.ApplyColor(paint, SKColors.White);
                    paint.BlendMode = SKBlendMode.SrcOver;
                    target.SaveLayer(blur);
                    PaintVisiblePart(target, sprite, box);
                    target.Restore();
                }
            );
        }
        int saved = canvas.Save();
        canvas.Translate(halo.Right, halo.Down);
        haloShape.Draw(
            canvas,
            box,
            PaintCache.Multiply(halo.Color, SKColors.White.WithAlpha(PaintColor.Alpha)),
            IsAdditive ? SKBlendMode.Plus : SKBlendMode.SrcOver
        );
        canvas.RestoreToCount(saved);
    }
}
