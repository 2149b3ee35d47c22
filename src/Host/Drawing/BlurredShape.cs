using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A blurred shape, cached as an image. Blurring it again in every frame would take longer than everything else on the
/// screen. One image serves boxes of different sizes, because its center can be stretched.
/// </summary>
sealed class BlurredShape
{
    /// <summary>
    /// The standard deviation of the blur in pixels of the image. It is the same for every size on the screen, because
    /// soft shapes need few pixels.
    /// </summary>
    const float Sigma = 4;

    /// <summary>The space that the blur needs on each side.</summary>
    const int Margin = 3 * (int)Sigma;

    const int MaxCachedBoxes = 256;

    static readonly Dictionary<(int Width, int Height, int Radius), BlurredShape> boxes = [];
    static readonly SKMaskFilter filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Sigma, respectCTM: false);
    static readonly SKPaint paint = new();

    readonly SKImage image;
    readonly SKRectI stretchablePixel;

    BlurredShape(int width, int height, Action<SKCanvas, SKPaint> draw)
    {
        using var surface = SKSurface.Create(
            new SKImageInfo(width + 2 * Margin, height + 2 * Margin, SKColorType.Alpha8)
        );
        using var blurPaint = new SKPaint { IsAntialias = true, MaskFilter = filter };
        surface.Canvas.Translate(Margin, Margin);
        draw(surface.Canvas, blurPaint);
        image = surface.Snapshot();
        stretchablePixel = SKRectI.Create(image.Width / 2, image.Height / 2, 1, 1);
    }

    /// <summary>Draws a blurred box with round corners.</summary>
    public static void DrawBox(SKCanvas canvas, SKRect box, float radius, float blur, SKColor color, SKBlendMode mode)
    {
        float pixelsPerUnit = Sigma * 2 / blur;
        int radiusInQuarters = (int)MathF.Round(radius * pixelsPerUnit * 4); // In quarters of a pixel.
        // Longer sides only add identical pixels in the center, which can be stretched instead.
        int maxLength = radiusInQuarters / 2 + 2 * Margin + 4;
        var key = (Width: ToPixels(box.Width), Height: ToPixels(box.Height), radiusInQuarters);
        if (!boxes.TryGetValue(key, out var shape))
        {
            if (boxes.Count >= MaxCachedBoxes)
                boxes.Clear();
            shape = boxes[key] = new(
                key.Width,
                key.Height,
                (target, blurPaint) =>
                    target.DrawRoundRect(
                        0,
                        0,
                        key.Width,
                        key.Height,
                        radiusInQuarters / 4f,
                        radiusInQuarters / 4f,
                        blurPaint
                    )
            );
        }
        shape.Draw(
            canvas,
            box,
            new SKPoint(GetScale(key.Width, box.Width), GetScale(key.Height, box.Height)),
            color,
            mode
        );

        int ToPixels(float units) => Math.Clamp((int)MathF.Round(units * pixelsPerUnit), 1, maxLength);
        float GetScale(int pixels, float units) => pixels < maxLength ? pixels / units : pixelsPerUnit;
    }

    /// <summary>Creates a blurred shape. Unlike the boxes, it is neither cached nor stretched.</summary>
    /// <param name="draw">Draws the shape with the given paint.</param>
    public static BlurredShape Create(SKRect bounds, float blur, Action<SKCanvas, SKPaint> draw)
    {
        float pixelsPerUnit = Sigma * 2 / blur;
        int width = (int)MathF.Ceiling(bounds.Width * pixelsPerUnit);
        int height = (int)MathF.Ceiling(bounds.Height * pixelsPerUnit);
        return new(
            width,
            height,
            (target, blurPaint) =>
            {
                target.Scale(width / bounds.Width, height / bounds.Height);
                target.Translate(-bounds.Left, -bounds.Top);
                draw(target, blurPaint);
            }
        );
    }

    /// <summary>Draws the shape. The blur extends beyond the bounds.</summary>
    public void Draw(SKCanvas canvas, SKRect bounds, SKColor color, SKBlendMode mode) =>
        Draw(
            canvas,
            bounds,
            new SKPoint((image.Width - 2 * Margin) / bounds.Width, (image.Height - 2 * Margin) / bounds.Height),
            color,
            mode
        );

    void Draw(SKCanvas canvas, SKRect bounds, SKPoint scale, SKColor color, SKBlendMode mode)
    {
        paint.Color = color;
        paint.BlendMode = mode;
        int saved = canvas.Save();
        canvas.Translate(bounds.Left, bounds.Top);
        canvas.Scale(1 / scale.X, 1 / scale.Y);
        var area = SKRect.Create(
            -Margin,
            -Margin,
            bounds.Width * scale.X + 2 * Margin,
            bounds.Height * scale.Y + 2 * Margin
        );
        canvas.DrawImageNinePatch(image, stretchablePixel, area, SKFilterMode.Linear, paint);
        canvas.RestoreToCount(saved);
    }
}
