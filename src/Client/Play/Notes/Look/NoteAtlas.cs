using SkiaSharp;

namespace Velmora;

/// <summary>
/// A drawing on the sheet: its pixels there, and its box around the middle of a note, in units of the lane, y up.
/// </summary>
public sealed class NoteSprite
{
    public SKRect SourceRect { get; internal set; }
    public SKRect Bounds { get; internal init; }

    /// <summary>Draws it where the canvas stands, which has y down; glows and white shapes take a colour.</summary>
    public void Draw(SKCanvas canvas, SKPaint paint, float size = 1, bool mirrored = false)
    {
        var destination = new SKRect(
            size * Bounds.Left,
            -size * Bounds.Bottom,
            size * Bounds.Right,
            -size * Bounds.Top
        );
        if (mirrored)
            canvas.Scale(-1, 1);
        canvas.DrawImage(NoteAtlas.Image, SourceRect, destination, NoteAtlas.Smooth, paint);
        if (mirrored)
            canvas.Scale(-1, 1);
    }
}

/// <summary>How a part of a note looks: as itself, while kinds are hidden, and once it was let go.</summary>
public sealed record NoteSprites(NoteSprite Normal, NoteSprite ColorLock, NoteSprite? Inactive = null);

/// <summary>All that runs on the lanes, drawn once into one picture. A frame only places parts of it.</summary>
public static partial class NoteAtlas
{
    /// <summary>Pixels of a unit, and those left free around each drawing so that none sees its neighbour.</summary>
    public const float PixelsPerUnit = 256;
    const int Width = 2048;
    const int Gap = 8;

    static SKLattice? softLattice;

    /// <summary>Smaller copies keep far notes calm, and mixing them lets notes grow without a jump.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    public static readonly SKSamplingOptions Plain = new(SKFilterMode.Linear);

    public static SKImage Image => field ??= DrawAll();

    /// <summary>Light around a box, soft on all sides.</summary>
    public static void DrawSoftBox(SKCanvas canvas, SKRect box, SKPaint paint)
    {
        var pixels = Soft.SourceRect;
        softLattice ??= new()
        {
            Bounds = SKRectI.Round(pixels),
            XDivs = [(int)pixels.MidX - 1, (int)pixels.MidX + 1],
            YDivs = [(int)pixels.MidY - 1, (int)pixels.MidY + 1],
        };
        int saved = canvas.Save();
        canvas.Scale(1 / PixelsPerUnit);
        box.Inflate(0.18f, 0.18f);
        canvas.DrawImageLattice(
            Image,
            softLattice.Value,
            new SKRect(
                box.Left * PixelsPerUnit,
                box.Top * PixelsPerUnit,
                box.Right * PixelsPerUnit,
                box.Bottom * PixelsPerUnit
            ),
            SKFilterMode.Linear,
            paint
        );
        canvas.RestoreToCount(saved);
    }

    static NoteSprite AddDrawing(SKRect box, Action<Pen> draw)
    {
        var sprite = new NoteSprite { Bounds = box };
        drawings.Add((sprite, draw));
        return sprite;
    }

    /// <summary>Lays the drawings out in rows, the highest first, and draws them.</summary>
    static SKImage DrawAll()
    {
        float x = Gap;
        float y = Gap;
        float row = 0;
        foreach (var (sprite, _) in drawings.OrderByDescending(static drawing => drawing.Sprite.Bounds.Height))
        {
            float width = MathF.Ceiling(sprite.Bounds.Width * PixelsPerUnit);
            float height = MathF.Ceiling(sprite.Bounds.Height * PixelsPerUnit);
            if (x + width + Gap > Width)
                (x, y, row) = (Gap, y + row + Gap, 0);
            sprite.SourceRect = SKRect.Create(x, y, width, height);
            (x, row) = (x + width + Gap, Math.Max(row, height));
        }

        using var surface = SKSurface.Create(new SKImageInfo(Width, (int)(y + row) + Gap));
        using var pen = new Pen(surface.Canvas);
        foreach (var (sprite, draw) in drawings)
        {
            int saved = surface.Canvas.Save();
            surface.Canvas.ClipRect(sprite.SourceRect);
            surface.Canvas.Translate(
                sprite.SourceRect.Left - sprite.Bounds.Left * PixelsPerUnit,
                sprite.SourceRect.Top + sprite.Bounds.Bottom * PixelsPerUnit
            );
            surface.Canvas.Scale(PixelsPerUnit, -PixelsPerUnit);
            draw(pen);
            surface.Canvas.RestoreToCount(saved);
        }
        return surface.Snapshot();
    }

    /// <summary>Fills shapes in units of the lane.</summary>
    sealed class Pen(SKCanvas canvas) : IDisposable
    {
        readonly SKPaint paint = new()
        {
            IsAntialias = true,
            IsDither = true,
            StrokeJoin = SKStrokeJoin.Round,
        };

        public void Fill(SKPath shape, SKColor color, float down = 0)
        {
            paint.Color = color;
            canvas.Translate(0, -down);
            canvas.DrawPath(shape, paint);
            canvas.Translate(0, down);
        }

        /// <summary>From the upper to the lower edge of the shape.</summary>
        public void Shade(SKPath shape, params (float At, SKColor Color)[] stops)
        {
            var box = shape.Bounds;
            using var shader = SKShader.CreateLinearGradient(
                new(0, box.Bottom),
                new(0, box.Top),
                [.. stops.Select(static stop => stop.Color)],
                [.. stops.Select(static stop => stop.At)],
                SKShaderTileMode.Clamp
            );
            (paint.Shader, paint.Color) = (shader, SKColors.White);
            canvas.DrawPath(shape, paint);
            paint.Shader = null;
        }

        /// <summary>A blurred copy, so much larger.</summary>
        public void Glow(SKPath shape, SKColor color, float blur, float larger = 0)
        {
            using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
            paint.MaskFilter = filter;
            paint.Color = color;
            if (larger > 0)
                (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, 2 * larger);
            canvas.DrawPath(shape, paint);
            (paint.MaskFilter, paint.Style) = (null, SKPaintStyle.Fill);
        }

        /// <summary>A line of this width inside the edge.</summary>
        public void Rim(SKPath shape, SKColor color, float width)
        {
            int saved = canvas.Save();
            canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
            (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 2 * width, color);
            canvas.DrawPath(shape, paint);
            paint.Style = SKPaintStyle.Fill;
            canvas.RestoreToCount(saved);
        }

        /// <summary>Takes away more and more of what is drawn, from the bottom to the top.</summary>
        public void FadeUp(SKRect box)
        {
            using var shader = SKShader.CreateLinearGradient(
                new(0, box.Top),
                new(0, box.Bottom),
                [SKColors.White, SKColors.Transparent],
                SKShaderTileMode.Clamp
            );
            (paint.Shader, paint.Color, paint.BlendMode) = (shader, SKColors.White, SKBlendMode.DstIn);
            canvas.DrawRect(box, paint);
            (paint.Shader, paint.BlendMode) = (null, SKBlendMode.SrcOver);
        }

        public void Dispose() => paint.Dispose();
    }
}
