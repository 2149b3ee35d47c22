using SkiaSharp;

namespace Orrik.Host;

partial class Image
{
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);
    static readonly SKSamplingOptions shrunk = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    static readonly SKRoundRect edge = new();
    static readonly SKRect whole = SKRect.Create(1, 1);

    Ink ink;
    Sprite? latticeFor;
    SKLattice lattice;
    SKShader? shader;
    (Picture, SKRect, SKRect, (float, float)?) shaderFor;

    protected internal override void Paint(SKCanvas canvas)
    {
        if (Sprite is not { Picture.Alive: true } sprite || Filled <= 0)
            return;
        var box = Box;
        if (Halo is { } halo)
            PaintHalo(canvas, sprite, box, halo);
        ink.Set(paint, Shade);
        if (Saturation != 1)
            paint.ColorFilter = Greyed(paint.ColorFilter);
        paint.BlendMode = Added ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        PaintCut(canvas, sprite, box);
    }

    /// <summary>As much of it as there is to see.</summary>
    void PaintCut(SKCanvas canvas, Sprite sprite, SKRect box)
    {
        if (Filled >= 1 && Radius <= 0 && !MirroredSideways && !MirroredUpright)
        {
            PaintSprite(canvas, sprite, box);
            return;
        }
        int saved = canvas.Save();
        if (Filled < 1)
            CutToFilled(canvas, box);
        if (Radius > 0)
        {
            edge.SetRect(box, Math.Min(Radius, Math.Min(box.Width, box.Height) / 2), Rounded);
            canvas.ClipRoundRect(edge, SKClipOperation.Intersect, antialias: true);
        }
        canvas.Scale(MirroredSideways ? -1 : 1, MirroredUpright ? -1 : 1, box.MidX, box.MidY);
        PaintSprite(canvas, sprite, box);
        canvas.RestoreToCount(saved);
    }

    void PaintSprite(SKCanvas canvas, Sprite sprite, SKRect box)
    {
        if (Fade != null || !whole.Contains(Part))
        {
            paint.Shader = ShaderOf(sprite.Picture, box);
            canvas.DrawRect(box, paint);
            paint.Shader = null;
        }
        else if (sprite.Border != default)
        {
            if (latticeFor != sprite)
                (latticeFor, lattice) = (sprite, LatticeOf(sprite));
            canvas.DrawImageLattice(sprite.Picture.Image, lattice, box, SKFilterMode.Linear, paint);
        }
        else
        {
            var area = sprite.Area;
            var from = SKRect.Create(
                area.Left + Part.Left * area.Width,
                area.Top + Part.Top * area.Height,
                Part.Width * area.Width,
                Part.Height * area.Height
            );
            bool isSmall = box.Width * Sharpness < from.Width / 2; // then smaller copies of the picture keep it calm
            canvas.DrawImage(
                sprite.Picture.Image,
                from,
                box,
                isSmall ? shrunk
                    : Dotted ? SKSamplingOptions.Default
                    : smooth,
                paint
            );
        }
    }

    void CutToFilled(SKCanvas canvas, SKRect box)
    {
        if (FillWay is FillWay.Clockwise or FillWay.Counterclockwise)
        {
            float reach = box.Width + box.Height;
            using var builder = new SKPathBuilder();
            builder.MoveTo(box.MidX, box.MidY);
            builder.ArcTo(
                SKRect.Create(box.MidX - reach, box.MidY - reach, 2 * reach, 2 * reach),
                -90,
                (FillWay == FillWay.Clockwise ? 360 : -360) * Filled,
                forceMoveTo: false
            );
            builder.Close();
            using var wedge = builder.Detach();
            canvas.ClipPath(wedge, SKClipOperation.Intersect, antialias: true);
            return;
        }
        switch (FillWay)
        {
            case FillWay.Right:
                box.Right = box.Left + Filled * box.Width;
                break;
            case FillWay.Left:
                box.Left = box.Right - Filled * box.Width;
                break;
            case FillWay.Up:
                box.Top = box.Bottom - Filled * box.Height;
                break;
            case FillWay.Down:
                box.Bottom = box.Top + Filled * box.Height;
                break;
        }
        canvas.ClipRect(box, SKClipOperation.Intersect, antialias: true);
    }

    /// <summary>The picture as a pattern: it repeats, and may fade along the plane.</summary>
    SKShader ShaderOf(Picture picture, SKRect box)
    {
        if (shader != null && shaderFor == (picture, box, Part, Fade))
            return shader;
        shader?.Dispose();
        shaderFor = (picture, box, Part, Fade);

        float across = box.Width / (Part.Width * picture.Width);
        float down = box.Height / (Part.Height * picture.Height);
        var place = SKMatrix.CreateScaleTranslation(
            across,
            down,
            box.Left - Part.Left * picture.Width * across,
            box.Top - Part.Top * picture.Height * down
        );
        var pattern = picture.Image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, smooth, place);
        if (Fade is not var (from, to))
            return shader = pattern;

        using (pattern)
        using (
            var fade = SKShader.CreateLinearGradient(
                new(0, -from),
                new(0, -to),
                [SKColors.White, SKColors.Transparent],
                SKShaderTileMode.Clamp
            )
        )
            return shader = SKShader.CreateCompose(fade, pattern, SKBlendMode.SrcIn);
    }

    static SKLattice LatticeOf(Sprite sprite)
    {
        var (area, border) = (sprite.Area, sprite.Border);
        return new()
        {
            Bounds = area,
            XDivs = [area.Left + border.Left, area.Right - border.Right],
            YDivs = [area.Top + border.Top, area.Bottom - border.Bottom],
        };
    }
}
