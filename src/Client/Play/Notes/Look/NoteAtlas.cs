using SkiaSharp;

namespace Velmora;

/// <summary>
/// A drawing in the atlas. <see cref="SourceRect"/> is its area in the atlas in pixels. <see cref="Bounds"/> is its
/// area around the center of a note, in units of the lanes with y up.
/// </summary>
public sealed class NoteSprite
{
    public SKRect SourceRect { get; internal set; }
    public SKRect Bounds { get; internal init; }

    /// <summary>
    /// Draws the sprite at the origin of a canvas with y down. Glows and white shapes take the color of the paint.
    /// </summary>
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

/// <summary>
/// The sprites for a part of a note: in the color of its type, while effects hide the types, and after the note was
/// released or missed.
/// </summary>
public sealed record NoteSprites(NoteSprite Normal, NoteSprite ColorLock, NoteSprite? Inactive = null);

/// <summary>An atlas with all drawings on the lanes. It is created once; frames only draw parts of it.</summary>
public static partial class NoteAtlas
{
    /// <summary>Resolution of the atlas in pixels per unit of the lanes.</summary>
    public const float PixelsPerUnit = 256;
    const int Width = 2048;

    /// <summary>Empty pixels around each drawing, so that filtering does not mix it with its neighbors.</summary>
    const int Gap = 8;

    static SKLattice? softLattice;

    /// <summary>
    /// Uses mipmaps, so that distant notes do not flicker. Linear filtering lets notes grow smoothly.
    /// </summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    public static readonly SKSamplingOptions Plain = new(SKFilterMode.Linear);

    /// <summary>The atlas. It is drawn on the first access, which takes a while.</summary>
    public static SKImage Image => field ??= DrawAll();

    /// <summary>Draws a glow with soft edges around a rectangle.</summary>
    public static void DrawSoftBox(SKCanvas canvas, SKRect box, SKPaint paint)
    {
        // Only the middle of the drawing is stretched, so the soft edges always have the same width.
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

    /// <summary>Arranges the drawings in rows, the highest first, and draws them.</summary>
    static SKImage DrawAll()
    {
        float x = Gap;
        float y = Gap;
        float rowHeight = 0;
        foreach (var (sprite, _) in drawings.OrderByDescending(static drawing => drawing.Sprite.Bounds.Height))
        {
            float width = MathF.Ceiling(sprite.Bounds.Width * PixelsPerUnit);
            float height = MathF.Ceiling(sprite.Bounds.Height * PixelsPerUnit);
            if (x + width + Gap > Width)
            {
                x = Gap;
                y = y + rowHeight + Gap;
                rowHeight = 0;
            }
            sprite.SourceRect = SKRect.Create(x, y, width, height);
            x = x + width + Gap;
            rowHeight = Math.Max(rowHeight, height);
        }

        using var surface = SKSurface.Create(new SKImageInfo(Width, (int)(y + rowHeight) + Gap));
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

    /// <summary>Draws shapes on the atlas, in units of the lanes.</summary>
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

        /// <summary>Fills a shape with a gradient from its upper to its lower edge.</summary>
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
            paint.Shader = shader;
            paint.Color = SKColors.White;
            canvas.DrawPath(shape, paint);
            paint.Shader = null;
        }

        /// <summary>Draws a blurred copy of a shape, enlarged on all sides by <paramref name="larger"/>.</summary>
        public void Glow(SKPath shape, SKColor color, float blur, float larger = 0)
        {
            using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
            paint.MaskFilter = filter;
            paint.Color = color;
            if (larger > 0)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                paint.StrokeWidth = 2 * larger;
            }
            canvas.DrawPath(shape, paint);
            paint.MaskFilter = null;
            paint.Style = SKPaintStyle.Fill;
        }

        /// <summary>Draws a line along the inner side of the edge.</summary>
        public void Rim(SKPath shape, SKColor color, float width)
        {
            int saved = canvas.Save();
            canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 2 * width;
            paint.Color = color;
            canvas.DrawPath(shape, paint);
            paint.Style = SKPaintStyle.Fill;
            canvas.RestoreToCount(saved);
        }

        /// <summary>Fades out the existing drawing from the bottom to the top of a rectangle.</summary>
        public void FadeUp(SKRect box)
        {
            using var shader = SKShader.CreateLinearGradient(
                new(0, box.Top),
                new(0, box.Bottom),
                [SKColors.White, SKColors.Transparent],
                SKShaderTileMode.Clamp
            );
            paint.Shader = shader;
            paint.Color = SKColors.White;
            paint.BlendMode = SKBlendMode.DstIn;
            canvas.DrawRect(box, paint);
            paint.Shader = null;
            paint.BlendMode = SKBlendMode.SrcOver;
        }

        public void Dispose() => paint.Dispose();
    }
}
