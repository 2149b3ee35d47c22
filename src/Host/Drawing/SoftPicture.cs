using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A blurred shape, painted once and then drawn as a picture: blurring it again in every frame would cost more than all
/// else on the screen. One picture serves all boxes with such corners, since its middle can be stretched.
/// </summary>
sealed class SoftPicture
{
    /// <summary>
    /// How far the blur reaches (its sigma) in pixels of the picture, however large it is shown: what is soft needs
    /// few.
    /// </summary>
    const float Sigma = 4;
    const int Margin = 3 * (int)Sigma;
    const int MostKept = 256;

    static readonly Dictionary<(int Width, int Height, int Radius), SoftPicture> boxes = [];
    static readonly SKMaskFilter filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Sigma, respectCTM: false);
    static readonly SKPaint paint = new();

    readonly SKImage image;
    readonly SKRectI middle;

    SoftPicture(int width, int height, Action<SKCanvas, SKPaint> draw)
    {
        using var surface = SKSurface.Create(
            new SKImageInfo(width + 2 * Margin, height + 2 * Margin, SKColorType.Alpha8)
        );
        using var soft = new SKPaint { IsAntialias = true, MaskFilter = filter };
        surface.Canvas.Translate(Margin, Margin);
        draw(surface.Canvas, soft);
        image = surface.Snapshot();
        middle = SKRectI.Create(image.Width / 2, image.Height / 2, 1, 1);
    }

    /// <summary>Draws the blur of a box with round corners.</summary>
    public static void DrawBox(SKCanvas canvas, SKRect box, float radius, float blur, SKColor color, SKBlendMode mode)
    {
        float detail = Sigma * 2 / blur; // pixels for a unit
        int corner = (int)MathF.Round(radius * detail * 4);
        int longest = corner / 2 + 2 * Margin + 4; // beyond that a side only has more of the same in its middle
        var key = (Width: Pixels(box.Width), Height: Pixels(box.Height), corner);
        if (!boxes.TryGetValue(key, out var picture))
        {
            if (boxes.Count >= MostKept)
                boxes.Clear();
            picture = boxes[key] = new(
                key.Width,
                key.Height,
                (sheet, soft) => sheet.DrawRoundRect(0, 0, key.Width, key.Height, corner / 4f, corner / 4f, soft)
            );
        }
        picture.Draw(canvas, box, new SKPoint(Scale(key.Width, box.Width), Scale(key.Height, box.Height)), color, mode);

        int Pixels(float units) => Math.Clamp((int)MathF.Round(units * detail), 1, longest);
        float Scale(int pixels, float units) => pixels < longest ? pixels / units : detail;
    }

    /// <summary>The blur of anything else, to be drawn in its own size.</summary>
    public static SoftPicture Of(SKRect bounds, float blur, Action<SKCanvas, SKPaint> draw)
    {
        float detail = Sigma * 2 / blur;
        int width = (int)MathF.Ceiling(bounds.Width * detail);
        int height = (int)MathF.Ceiling(bounds.Height * detail);
        return new(
            width,
            height,
            (sheet, soft) =>
            {
                sheet.Scale(width / bounds.Width, height / bounds.Height);
                sheet.Translate(-bounds.Left, -bounds.Top);
                draw(sheet, soft);
            }
        );
    }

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
        (paint.Color, paint.BlendMode) = (color, mode);
        int saved = canvas.Save();
        canvas.Translate(bounds.Left, bounds.Top);
        canvas.Scale(1 / scale.X, 1 / scale.Y);
        var place = SKRect.Create(
            -Margin,
            -Margin,
            bounds.Width * scale.X + 2 * Margin,
            bounds.Height * scale.Y + 2 * Margin
        );
        canvas.DrawImageNinePatch(image, middle, place, SKFilterMode.Linear, paint);
        canvas.RestoreToCount(saved);
    }
}
