using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A blurred shape, painted once and then drawn as a picture: blurring it again in every frame would cost more than all else on the screen.
/// One picture serves all boxes with the same corners, since its middle can be stretched.
/// </summary>
sealed class SoftPicture
{
    const int MostKept = 256;

    static readonly Dictionary<(int Width, int Height, int Radius, int Blur), SoftPicture> boxes = [];
    static readonly SKPaint paint = new();

    readonly SKImage image;
    readonly SKRectI middle;
    readonly SKPoint scale; // pixels for a unit: few, where it is very soft
    readonly int margin;

    /// <summary>Of a shape with these bounds; the middle of the picture is what stretches.</summary>
    SoftPicture(SKRect bounds, float sigma, Action<SKCanvas, SKPaint> draw)
    {
        // The edges have to lie between two pixels: Skia moves a blur there.
        float detail = Math.Min(1, 4 / sigma);
        var size = new SKSizeI((int)MathF.Ceiling(bounds.Width * detail), (int)MathF.Ceiling(bounds.Height * detail));
        scale = new(size.Width / bounds.Width, size.Height / bounds.Height);
        margin = (int)MathF.Ceiling(sigma * 3 * detail);

        using var surface = SKSurface.Create(new SKImageInfo(size.Width + 2 * margin, size.Height + 2 * margin, SKColorType.Alpha8));
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, sigma);
        using var soft = new SKPaint { IsAntialias = true, MaskFilter = filter };
        var canvas = surface.Canvas;
        canvas.Translate(margin, margin);
        canvas.Scale(scale.X, scale.Y);
        canvas.Translate(-bounds.Left, -bounds.Top);
        draw(canvas, soft);
        image = surface.Snapshot();
        middle = SKRectI.Create(image.Width / 2, image.Height / 2, 1, 1);
    }

    /// <summary>For a box with round corners, of any size.</summary>
    public static SoftPicture OfBox(SKSize size, float radius, float blur)
    {
        // Beyond this length a side only has more of the same in its middle.
        int longest = (int)MathF.Ceiling(2 * (radius + blur * 1.5f)) + 2;
        var key = ((int)MathF.Round(Math.Min(size.Width, longest)), (int)MathF.Round(Math.Min(size.Height, longest)), (int)MathF.Round(radius), (int)MathF.Round(blur));
        if (boxes.TryGetValue(key, out var known)) return known;

        if (boxes.Count >= MostKept) boxes.Clear();
        var box = SKRect.Create(key.Item1, key.Item2);
        return boxes[key] = new(box, blur / 2, (canvas, soft) => canvas.DrawRoundRect(box, key.Item3, key.Item3, soft));
    }

    /// <summary>For anything else, to be drawn in its own size.</summary>
    public static SoftPicture Of(SKRect bounds, float blur, Action<SKCanvas, SKPaint> draw) => new(bounds, blur / 2, draw);

    /// <summary>Draws the blur of a shape that has these bounds now.</summary>
    public void Draw(SKCanvas canvas, SKRect bounds, SKColor color, SKBlendMode mode)
    {
        (paint.Color, paint.BlendMode) = (color, mode);
        int saved = canvas.Save();
        canvas.Translate(bounds.Left, bounds.Top);
        canvas.Scale(1 / scale.X, 1 / scale.Y);
        var place = SKRect.Create(bounds.Width * scale.X, bounds.Height * scale.Y);
        place.Inflate(margin, margin);
        canvas.DrawImageNinePatch(image, middle, place, SKFilterMode.Linear, paint);
        canvas.RestoreToCount(saved);
    }
}
