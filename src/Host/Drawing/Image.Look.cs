using SkiaSharp;

namespace Orrik.Host;

// What is done to a picture's colours, and what lies behind it. Both are kept while nothing changes.
partial class Image
{
    (SKColorFilter? Tint, float Saturation) greyedFor;
    SKColorFilter? greyed;
    (Sprite, SKRect, SKRect, float, float) softFor;
    SoftPicture? soft;

    /// <summary>Takes colour away before the tint gives its own.</summary>
    SKColorFilter Greyed(SKColorFilter? tint)
    {
        if (greyed != null && greyedFor == (tint, Saturation))
            return greyed;
        greyedFor = (tint, Saturation);
        greyed?.Dispose();

        float s = Saturation;
        float red = 0.213f * (1 - s);
        float green = 0.715f * (1 - s);
        float blue = 0.072f * (1 - s); // as bright as each looks
        // csharpier-ignore
        var colors = SKColorFilter.CreateColorMatrix(
        [
            red + s, green, blue, 0, 0,
            red, green + s, blue, 0, 0,
            red, green, blue + s, 0, 0,
            0, 0, 0, 1, 0,
        ]);
        if (tint == null)
            return greyed = colors;
        using (colors)
            return greyed = SKColorFilter.CreateCompose(tint, colors);
    }

    void PaintHalo(SKCanvas canvas, Sprite sprite, SKRect box, in Shadow halo)
    {
        if (halo.Blur <= 0)
            return;
        if (soft == null || softFor != (sprite, box, Part, Filled, halo.Blur))
        {
            softFor = (sprite, box, Part, Filled, halo.Blur);
            float sigma = halo.Blur / 2;
            soft = SoftPicture.Of(
                box,
                halo.Blur,
                (sheet, _) =>
                {
                    using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(sigma, sigma) };
                    Ink.SetPlain(paint, SKColors.White);
                    paint.BlendMode = SKBlendMode.SrcOver;
                    sheet.SaveLayer(blur);
                    PaintCut(sheet, sprite, box);
                    sheet.Restore();
                }
            );
        }
        int saved = canvas.Save();
        canvas.Translate(halo.Right, halo.Down);
        soft.Draw(
            canvas,
            box,
            Ink.Mix(halo.Color, SKColors.White.WithAlpha(Shade.Alpha)),
            Added ? SKBlendMode.Plus : SKBlendMode.SrcOver
        );
        canvas.RestoreToCount(saved);
    }
}
